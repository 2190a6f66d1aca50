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

    public override RiseBill Reckon(List<Character> characters)
    {
        var bill = new RiseBill();
        foreach (var character in characters)
            foreach (var step in CharacterGradeUpTools.GetSteps(character))
                if (!bill.TryAdd(character, step)) break;
        return bill;
    }

    public override void InvokeAll(List<Character> characters)
    {
        var risen = new List<AbstractWrapper?>();
        foreach (var character in characters)
        {
            if (!CharacterGradeUpTools.CanUpgrade(character)) continue;
            while (CharacterGradeUpTools.CanUpgrade(character) && CharacterGradeUpTools.TryUpgrade(character, out _)) { }
            risen.Add(WrapperExtensions.ToUpgradeWrapper(character));
        }
        WrapperExtensions.Grant(risen, null, null);
    }
}
