namespace Stellan.Beta;

/// <summary>Takes the currencies out of what was granted, the rarest last.</summary>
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

/// <summary>The card of one tier.</summary>
public sealed class UIFindDisplayItem : AbstractRevealCard<CurrencyWrapper>
{
    /// <summary>Shows the currency to the card, with how much of it was found.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    /// <summary>Says what it is for.</summary>
    [Authored(Required = true)] public Label use;

    protected override void Bind(CurrencyWrapper wrapper)
    {
        contextHolder.SetContext(wrapper.currency, wrapper.amount);
        use.SetKey(wrapper.Definition.ConsumingHintKey);
    }
}
