namespace Stellan.Beta;

/// <summary>Base of the texts that say how much a score rises with the next level.</summary>
public abstract class AbstractLevelGain : Component
{
    /// <summary>
    /// Shows the gain. Hidden if there is no next level, if it wouldn't help anybody, or if the gain is less than a whole point.
    /// </summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Text key of the format for the gain of the hero's score.</summary>
    [Authored] public string textKey = "Heroes.LevelGain";

    /// <summary>Text key of the format for the gain of the party in which the hero fights.</summary>
    [Authored, TextKey] public string partyTextKey = "Heroes.PartyGain";

    private readonly Ticker _looks = new(0.25);
    private bool _isOfParty;

    protected sealed override void OnEnable() => _looks.Hurry();

    protected sealed override void OnLateFrame()
    {
        if (!_looks.Tick()) return;
        int gain = FindGain() ?? 0;
        text.Owner.ActiveSelf = gain > 0;
        if (gain > 0) text.SetKey(_isOfParty ? partyTextKey : textKey, $"{gain:N0}", DescribePrice());
    }

    /// <summary>Describes what the gain costs in addition to the price on the page's button.</summary>
    protected virtual string DescribePrice() => "";

    /// <summary>
    /// Returns the price of all levels that the next limit allows, because the limit alone brings nothing. While there are levels left
    /// below the present limit, the text also names the last of these.
    /// </summary>
    /// <param name="currency">Currency that pays for levels.</param>
    /// <param name="level">Present level.</param>
    /// <param name="from">Highest level with the present limit.</param>
    /// <param name="to">Highest level with the next limit.</param>
    /// <param name="costOf">Returns the price of the level after the given one.</param>
    protected static string DescribeLevels(Currency? currency, int level, int from, int to, Func<int, int> costOf)
    {
        string price = $"{CurrencyFactory.Instance.ToAbbreviatedPrice(Enumerable.Range(from, to - from).Sum(costOf))} {CurrencyWords.NameOf(currency!.Definition)}";
        return Localization.Get(level < from ? "Upgrade.LaterLevels" : "Upgrade.NewLevels", price, from + 1);
    }

    /// <summary>Returns the gain, or null if there is none.</summary>
    protected abstract int? FindGain();

    /// <summary>
    /// Returns the gain from a new score of the hero. For a hero who fights in a lane, this is the gain of the lane's party, because the
    /// lane's page shows the same number.
    /// </summary>
    protected int CountGain(Character hero, int score)
    {
        var lane = hero.Slot is { } slot && GameSlotExtensions.IsTourSlot(slot) ? LaneProgress.Of(slot) : null;
        _isOfParty = lane != null;
        return lane?.GetGain(hero, score) ?? score - hero.BattleScore;
    }
}
