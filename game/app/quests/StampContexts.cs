namespace Stellan.DataBind;

/// <summary>Shows a part of a stamp card and follows its stamps.</summary>
public abstract class AbstractStampContext<TSelf>(ContextTable<TSelf> table) : TableContext<TSelf>(table) where TSelf : AbstractStampContext<TSelf>
{
    /// <summary>The card; null after <see cref="Deinitialize"/>.</summary>
    public StampAsset? Instance { get; private set; }

    public override string ID => Instance?.ID ?? "";

    protected internal StampAsset Card => Instance!;

    /// <summary>Shows the card. Can be called again at any time with another card or another box.</summary>
    protected void Begin(StampAsset card)
    {
        Unlisten();
        Instance = card;
        Refresh();
        Follow<StampProgressEvent>(card.ID, static e => e.StampId);
        Follow<StampConsumeEvent>(card.ID, static e => e.StampId);
    }

    public void Deinitialize()
    {
        Unlisten();
        Instance = null;
    }
}

/// <summary>A card that gets a stamp once a day.</summary>
public sealed class StampContext() : AbstractStampContext<StampContext>(Table)
{
    private static readonly ContextTable<StampContext> Table = new()
    {
        Constants =
        {
            { "NameKey", static c => c.Card.NameKey },
            { "DescriptionKey", static c => c.Card.DescKey },
        },
        Values =
        {
            { "IsConsumable", static c => c.Card.IsConsumable },
            { "IsComplete", static c => c.Card.Cycle + 1 == c.Card.sheets.Length && c.Card.ProgressLevel + 1 == c.Card.Rewards.Length && c.Card.ProgressLevel == c.Card.ConsumeLevel },
            { "Cycle", static c => c.Card.Cycle },
            { "ProgressLevel", static c => c.Card.ProgressLevel },
            { "ConsumeLevel", static c => c.Card.ConsumeLevel },
        },
        Actions =
        {
            { "Consume", static c => c.Instance?.Consume() },
        },
    };

    public void Initialize(StampAsset card) => Begin(card);
}

/// <summary>A box of a stamp card, with its reward on the sheet that was current when the box was opened.</summary>
public sealed class StampNodeContext() : AbstractStampContext<StampNodeContext>(Table)
{
    private static readonly ContextTable<StampNodeContext> Table = new()
    {
        Values =
        {
            { "NameKey", static c => c.Card.NameKey + c.Place },
            { "DescriptionKey", static c => c.Card.DescKey + c.Place },
            { "State", static c => c.Card.GetState(c.Index).ToString() },
            { "ContentCategory", static c => c.Reward.Category.ToString() },
            { "ContentId", static c => c.Reward.GetContentId() },
            { "ContentAmount", static c => c.Reward.GetContentAmount() },
            { "ContentNameKey", static c => c.Reward.GetContentNameKey() },
            { "ContentDescriptionKey", static c => c.Reward.GetContentDescriptionKey() },
            { "ContentIcon", static c => c.Reward.GetContentIcon() },
            { "ContentBackground", static c => c.Reward.GetContentBackground() },
            { "TierLevel", static c => c.Reward.character?.tier?.level ?? 0 },
            // What is given instead of a hero whom the player already had when the box was opened.
            { "SecondIcon", static c => c._second?.Currency.Definition.Icon },
            { "SecondAmount", static c => c._second?.Amount ?? 0 },
        },
        Actions =
        {
            { "Consume", static c => c.Instance?.Consume() },
        },
    };

    private (Currency Currency, int Amount)? _second;

    /// <summary>Index of the box on the sheet.</summary>
    public int Index { get; private set; }

    public WrapperDefinition Reward { get; private set; } = null!;

    private string Place => $".{Card.ClampedCycle:00}.{Index:0000}";

    public void Initialize(StampAsset card, int index)
    {
        (Index, Reward) = (index, card.Rewards[index]);
        _second = Reward.character is { } hero ? Echoes.Foresee(hero, Reward.grade) : null;
        Begin(card);
    }
}
