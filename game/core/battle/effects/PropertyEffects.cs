using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>Numbers of a temporary change of a stat.</summary>
public abstract class PropertyEffectData : EffectData
{
    /// <summary>Stat that changes.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>Change in whole points, or as a part of the value that factorContext names when isFactor is set.</summary>
    [Authored] public float value;

    /// <summary>Whether value is a part of what factorContext names rather than a number of points.</summary>
    [Authored] public bool isFactor;

    /// <summary>Quantity that value is a part of. Counts only with isFactor.</summary>
    [Authored] public PropertyConversionContext factorContext;

    internal float GetAmount(CharacterGameObject owner, CharacterGameObject target) =>
        isFactor ? factorContext.ToAmount(owner, value, target, property.Id) : value;
}

public sealed class PropertyBuffData : PropertyEffectData
{
    /// <summary>How far the stat can rise above its value at the start of the battle.</summary>
    [Authored] public float max;

    /// <summary>
    /// Whether max is the highest value as a factor of the one at the start of the battle (1.5 allows half as much again, 0 sets no limit)
    /// rather than a number of points above it.
    /// </summary>
    [Authored] public bool maxIsFactor;
}

public sealed class PropertyNuffData : PropertyEffectData
{
    /// <summary>Lowest value to which the stat can fall; 0 for no limit.</summary>
    [Authored] public float min;

    /// <summary>Whether min is a part of the value at the start of the battle rather than a number of points.</summary>
    [Authored] public bool minIsFactor;
}

/// <summary>Changes a stat by whole points and reverses the change when the effect ends.</summary>
public abstract class PropertyEffect<TData> : Effect where TData : PropertyEffectData
{
    protected override bool AllowApplyVisuals => true;
    protected override bool AllowTickVisuals => false;
    protected override bool AllowExpirationVisuals => true;

    /// <summary>1 to raise the stat, -1 to lower it.</summary>
    protected abstract int Direction { get; }

    protected override bool OnInitialize(EffectLiveData liveData) => AmountOf(liveData) != 0;

    protected override string OnApply(EffectLiveData liveData)
    {
        Change(liveData, Direction);
        return Describe(liveData);
    }

    protected override string OnExpire(EffectLiveData liveData)
    {
        Change(liveData, -Direction);
        return Describe(liveData);
    }

    protected abstract string Format(TData data);

    private static int AmountOf(EffectLiveData liveData) => (int)((TData)liveData.Data).value;

    private static void Change(EffectLiveData liveData, int direction) => liveData.Target.Spec[((TData)liveData.Data).property.Id] += direction * AmountOf(liveData);

    private string Describe(EffectLiveData liveData)
    {
        var data = (TData)liveData.Data;
        return $"{Localization.Get(data.property.NameKey)} {(Direction > 0 ? "+" : "-")}{(FormatApplyTooltip ? Format(data) : "")}";
    }
}

/// <summary>Raises a stat.</summary>
public sealed class PropertyBuffEffect : PropertyEffect<PropertyBuffData>
{
    public override string TypeName => "PropertyBuffEffect";

    protected override int Direction => 1;

    protected override string Format(PropertyBuffData data) => data.value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Lowers a stat.</summary>
public sealed class PropertyNuffEffect : PropertyEffect<PropertyNuffData>
{
    public override string TypeName => "PropertyNuffEffect";

    protected override int Direction => -1;

    protected override string Format(PropertyNuffData data) => ((int)data.value).ToString(CultureInfo.InvariantCulture);
}
