using Corvane.Halcyte;

namespace Stellan.DataBind;

/// <summary>A stage's rule that favours or hinders some. Never changes.</summary>
public sealed class ModifierContext : AbstractContext
{
    public AbstractDamageModifier? Instance { get; private set; }

    /// <summary>Nothing looks a rule up by its id.</summary>
    public override string ID => throw new NotSupportedException();

    public void Initialize(AbstractDamageModifier modifier) => Instance = modifier;

    public void Deinitialize() => Instance = null;

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["Icon"] = Instance!.Icon,
        ["NameKey"] = Instance.NameKey,
        ["DescKey"] = Instance.DescKey,
    };
}
