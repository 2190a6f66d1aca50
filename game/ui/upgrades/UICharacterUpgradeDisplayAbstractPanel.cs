namespace Stellan.Beta;

/// <summary>Base of the panels of the upgrade screen, each of which raises characters in one way.</summary>
public abstract class UICharacterUpgradeDisplayAbstractPanel : AbstractUpgradePanel<Character, CharacterUpgradeType>
{
    /// <summary>Provides the chosen character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    public Character? Character => Chosen;

    protected override string NotSelectedKey => SettingHub.I.Character.notSelectedMsgKey;

    public override void Show(Character? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    /// <summary>Carries out the plan, and names the characters who have risen.</summary>
    public override void InvokeAll(RisePlan plan)
    {
        var risen = plan.CarryOut();
        if (risen.Count > 0) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Upgrade.Risen", HeroNames.Join([.. risen.Select(static c => c.Key.Id)])), "");
    }

    /// <summary>Plans the steps for one character after the other.</summary>
    /// <param name="characters">The characters to raise. The first ones get the currencies first.</param>
    /// <param name="addSteps">
    /// Adds a character's steps to the plan, and raises the copy by them. The copy is used to calculate the character's later score.
    /// </param>
    protected static RisePlan Reckon(List<Character> characters, Action<RisePlan, Character, CharacterSnapshot> addSteps)
    {
        var (plan, copies) = (new RisePlan(), new Dictionary<Character, CharacterSnapshot>());
        foreach (var character in characters)
        {
            var copy = copies[character] = new CharacterSnapshot();
            copy.Import(character);
            addSteps(plan, character, copy);
        }
        plan.ScoreOf = c => copies.TryGetValue(c, out var copy) ? CharacterFactory.Instance.playerCharacterSpecCalculator.GetBattleScore(copy) : c.BattleScore;
        return plan;
    }
}
