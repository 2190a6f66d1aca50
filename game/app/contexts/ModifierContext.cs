namespace Stellan.DataBind;

/// <summary>A stage's special rule, which favours or hinders certain fighters. Never changes.</summary>
public sealed class ModifierContext() : TableContext<ModifierContext>(Table)
{
    private static readonly ContextTable<ModifierContext> Table = new()
    {
        Constants =
        {
            { "Icon", static c => c.Instance.Icon },
            { "NameKey", static c => c.Instance.NameKey },
            { "DescKey", static c => c.Instance.DescKey },
            { "IsNuff", static c => c.Instance.IsNuff },
        },
    };

    public AbstractDamageModifier Instance { get; private set; } = null!;

    /// <summary>Not supported, because special rules aren't looked up by id.</summary>
    public override string ID => throw new NotImplementedException();

    public void Initialize(AbstractDamageModifier modifier) => Instance = modifier;

    public void Deinitialize() => Instance = null!;
}
