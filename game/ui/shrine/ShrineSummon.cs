using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;

namespace Stellan.Beta;

/// <summary>
/// The road of every summon: the server draws, then the price is paid, then what came is given, saved and shown. Only
/// one draw is on its way at a time, and one that fails costs nothing.
/// </summary>
internal sealed class ShrineSummon
{
    private const float OverlayDelay = 0.5f;

    private static bool _isOnItsWay;

    static ShrineSummon() => World.Resetting += static () => _isOnItsWay = false;

    /// <summary>The server's table; one that it doesn't have is a failed draw.</summary>
    public required string? TableId { get; init; }

    public required int Count { get; init; }

    /// <summary>Of everything that comes.</summary>
    public required int Grade { get; init; }

    /// <summary>Who asks, for the log.</summary>
    public required string Caller { get; init; }

    /// <summary>Kind and place of the summon, as quests and reports know them.</summary>
    public required string Type { get; init; }

    /// <inheritdoc cref="Type"/>
    public required string Id { get; init; }

    /// <summary>Asked for when the server has answered: the player may have spent or found something meanwhile.</summary>
    public required Func<CurrencyExpression[]> Price { get; init; }

    /// <summary>Runs when that is paid, for what comes on top of the summon.</summary>
    public Action? OnPaid { get; init; }

    public static void Refuse(CurrencyDefinition currency) => UIMessageOverlay.ShowRefusal(currency.NotEnoughMessageKey);

    public void Begin()
    {
        if (_isOnItsWay || Pointer.IsSecondClick()) return;
        _isOnItsWay = true;
        PingSystem.Ping(null, new UILoadActivateRequest("", OverlayDelay));
        BackEndDropTableManager.Instance.PickUp(TableId ?? "", Count, (contents, _) =>
        {
            _isOnItsWay = false;
            if (!Give(contents)) Uncover();
        }, static _ =>
        {
            _isOnItsWay = false;
            Uncover();
        });
    }

    private static void Uncover() => PingSystem.Ping(null, new UILoadDeactivateRequest(0));

    private bool Give(BackEndDropTableContent[] contents)
    {
        var wrappers = new List<AbstractWrapper?>(contents.Length);
        foreach (var content in contents)
        {
            if (string.IsNullOrEmpty(content.Content)) Log.Error($"{Caller} content is empty");
            else if (CharacterFactory.Instance.Definitions.TryGetValue(content.Content, out var character)) wrappers.Add(new CharacterSummonWrapper(character, Grade));
            else if (ItemFactory.Instance.Definitions.TryGetValue(content.Content, out var item)) wrappers.Add(new ItemCraftWrapper(item, Grade));
            else Log.Error($"{Caller} content not found: {content.Content}");
        }
        bool hasCharacter = wrappers.Exists(static w => w is CharacterSummonWrapper), hasItem = wrappers.Exists(static w => w is ItemCraftWrapper);
        return new Bargain
        {
            Test = () => wrappers.Count > 0,
            Price = Price(),
            Mark = OnPaid,
            Goods = wrappers,
            OnGiven = () =>
            {
                if (hasCharacter) PingSystem.Ping(null, new CharacterSummonComplete(Type, Id, Count));
                if (hasItem) PingSystem.Ping(null, new ItemSummonComplete(Type, Id, Count));
            },
        }.Begin();
    }
}
