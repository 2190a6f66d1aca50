namespace Stellan.Beta;

/// <summary>Raises grades, and celebrates each new grade.</summary>
public sealed class UICharacterUpgradeDisplayGradePanel : UICharacterUpgradeDisplayAbstractPanel
{
    public override CharacterUpgradeType UpgradeType => CharacterUpgradeType.GradeLevel;

    /// <summary>Shows the character, but not the first hero, whose grades are raised by the story.</summary>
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

    /// <summary>Carries out the plan, and celebrates all characters who have risen together.</summary>
    public override void InvokeAll(RisePlan plan) =>
        WrapperExtensions.Grant([.. plan.CarryOut().Select(static c => new CharacterUpgradeWrapper((Character)c.Key) { steps = c.Value })], null, null);
}
