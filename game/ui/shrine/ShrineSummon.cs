using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;

namespace Stellan.Beta;

/// <summary>
/// Carries out a summon: the server draws, the price is paid, and the result is given, saved and shown. Only one draw can be in progress at
/// a time, and a failed one costs nothing.
/// </summary>
internal sealed class ShrineSummon
{
    private const float OverlayDelay = 0.5f;

    private static bool _isOnItsWay;

    static ShrineSummon() => World.Resetting += static () => _isOnItsWay = false;

    /// <summary>ID of the server's table. If the server doesn't have it, the draw fails.</summary>
    public required string? TableId { get; init; }

    public required int Count { get; init; }

    /// <summary>Grade of everything that is drawn.</summary>
    public required int Grade { get; init; }

    /// <summary>Name of the caller, for the log.</summary>
    public required string Caller { get; init; }

    /// <summary>Kind and place of the summon, as quests and reports know them.</summary>
    public required string Type { get; init; }

    /// <inheritdoc cref="Type"/>
    public required string Id { get; init; }

    /// <summary>
    /// Returns the price. Called when the server has answered, because the player may have spent or found something meanwhile.
    /// </summary>
    public required Func<CurrencyExpression[]> Price { get; init; }

    /// <summary>Called when the price has been paid, for what the player gets in addition.</summary>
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
