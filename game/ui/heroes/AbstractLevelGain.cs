namespace Stellan.Beta;

/// <summary>Says by how much a score rises with the next level.</summary>
public abstract class AbstractLevelGain : Component
{
    /// <summary>Gone while there is no next level, nobody whom it would help, or not by a whole point.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Text key: so much.</summary>
    [Authored] public string textKey = "Heroes.LevelGain";

    /// <summary>Text key: the same of the party that the hero fights in.</summary>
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

    /// <summary>What comes beside the price on the page's button.</summary>
    protected virtual string DescribePrice() => "";

    /// <summary>What levels from one to another cost: a limit alone brings nothing.</summary>
    protected static string PriceOf(Currency? currency, int from, int to, Func<int, int> costOf) =>
        $"{CurrencyFactory.Instance.ToAbbreviatedPrice(Enumerable.Range(from, to - from).Sum(costOf))} {CurrencyWords.NameOf(currency!.Definition)}";

    /// <summary>Null where there is none to speak of.</summary>
    protected abstract int? FindGain();

    /// <summary>What another score of the hero brings. Where he fights in a lane that is what its party gains: the same number stands on its page.</summary>
    protected int CountGain(Character hero, int score)
    {
        var lane = hero.Slot is { } slot && GameSlotExtensions.IsTourSlot(slot) ? LaneProgress.Of(slot) : null;
        _isOfParty = lane != null;
        return lane?.GetGain(hero, score) ?? score - hero.BattleScore;
    }
}
