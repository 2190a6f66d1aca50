namespace Stellan.Beta;

/// <summary>Raises grades; each rise is celebrated.</summary>
public sealed class UICharacterUpgradeDisplayGradePanel : UICharacterUpgradeDisplayAbstractPanel
{
    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.GradeLevel;

    /// <summary>The first hero isn't on its list: the story raises his grades.</summary>
    public override void Show(Character? thing) => base.Show(thing?.Id == SettingHub.I.Character.defaultCharacter.Id ? null : thing);

    public void Invoke()
    {
        if (Try(CharacterGradeUpTools.TryUpgrade)) WrapperExtensions.Grant(WrapperExtensions.ToUpgradeWrapper(Character!), null, null);
    }

    public override bool IsDue(Character thing) => CharacterGradeUpTools.CanUpgrade(thing);

    public override RisePlan Reckon(List<Character> characters) => Reckon(characters, static (plan, character, copy) =>
    {
        foreach (var step in CharacterGradeUpTools.GetSteps(character))
        {
            if (!plan.TryAdd(character, () => CharacterGradeUpTools.TryUpgrade(character, out _), step)) return;
            copy.Grade++;
        }
    });

    /// <summary>All who rose are celebrated together.</summary>
    public override void InvokeAll(RisePlan plan) => WrapperExtensions.Grant([.. plan.CarryOut().Cast<Character>().Select(WrapperExtensions.ToUpgradeWrapper)], null, null);
}
