namespace Stellan.Beta;

/// <summary>One way to upgrade characters.</summary>
public abstract class UICharacterUpgradeDisplayAbstractPanel : AbstractUpgradePanel<Character, CharacterUpgradeType>
{
    /// <summary>Shows the chosen character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    public Character? Character => Chosen;

    protected override string NotSelectedKey => SettingHub.I.Character.notSelectedMsgKey;

    public override void Show(Character? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    /// <summary>Says who has risen with all others.</summary>
    public override void InvokeAll(RisePlan plan)
    {
        var risen = plan.CarryOut();
        if (risen.Count > 0) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Upgrade.Risen", HeroNames.Join([.. risen.Select(static c => c.Id)])), "");
    }

    /// <summary>Goes through them one after the other.</summary>
    /// <param name="characters">The first ones get what there is first.</param>
    /// <param name="addSteps">Adds a character's steps, and raises the copy by them: it tells what he is worth afterwards.</param>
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
