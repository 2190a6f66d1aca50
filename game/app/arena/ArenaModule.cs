namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule(ProjectManager owner) : EmptyWritableModule(owner, "Arena", static () => SettingHub.I.arena.saveDefinition)
    {
        /// <summary>The lanes that fight there.</summary>
        public IReadOnlyList<GameSlot> Slots => [];

        /// <summary>The player's score of this season.</summary>
        public long SeasonScore => 0;

        /// <summary>How often the rival was changed for the next battle.</summary>
        public int AlternateCount => 0;
    }
}
