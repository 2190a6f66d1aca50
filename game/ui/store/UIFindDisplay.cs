namespace Stellan.Beta;

/// <summary>
/// The parameters of the display. It shows the currencies among the things that the player gets, with the rarest one last.
/// </summary>
public readonly record struct UIFindRegistry(SceneObject Prefab, List<AbstractWrapper> Granted, Action? Action) : IUICanvasRegistry
{
    public List<CurrencyWrapper> Data { get; } = [.. Granted.OfType<CurrencyWrapper>().OrderBy(static w => w.Definition.tier?.level)];
}

/// <summary>Reveals what was in the loot box.</summary>
public sealed class UIFindDisplay : AbstractRevealDisplay<UIFindDisplay, UIFindRegistry, CurrencyWrapper, UIFindDisplayItem>
{
    protected override IReadOnlyList<CurrencyWrapper> Wrappers => Registry.Data;

    protected override Action? OnClosed => Registry.Action;

    protected override int GetTierLevel(CurrencyWrapper wrapper) => wrapper.Definition.tier?.level ?? 0;
}

/// <summary>The card for currencies of one tier.</summary>
public sealed class UIFindDisplayItem : AbstractRevealCard<CurrencyWrapper>
{
    /// <summary>Provides the currency, with the amount that was found, to the card.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    /// <summary>Says what the currency is for.</summary>
    [Authored(Required = true)] public Label use;

    protected override void Bind(CurrencyWrapper wrapper)
    {
        contextHolder.SetContext(wrapper.currency, wrapper.amount);
        use.SetKey(wrapper.Definition.ConsumingHintKey);
    }
}
