namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class RoguelikeModule(ProjectManager owner) : EmptyWritableModule(owner, "Roguelike", static () => SettingHub.I.roguelike.saveDataDefinition)
    {
        /// <summary>Those who fight, with the health that they have left.</summary>
        public IReadOnlyList<ICharacterGameObjectSnapshot> Party => [];
    }
}
