using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>How a stat changes.</summary>
public abstract class PropertyEffectData : EffectData
{
    /// <summary>Which stat moves.</summary>
    [Authored(Required = true)] public GamePropertyAsset property;

    /// <summary>How far it moves, in whole points; the part of something when isFactor is set.</summary>
    [Authored] public float value;

    /// <summary>The value is a part of what factorContext names.</summary>
    [Authored] public bool isFactor;

    /// <summary>What the value is a part of; counts only with isFactor.</summary>
    [Authored] public PropertyConversionContext factorContext;

    internal float GetAmount(CharacterGameObject owner, CharacterGameObject target) =>
        isFactor ? factorContext.ToAmount(owner, value, target, property.Id) : value;
}

public sealed class PropertyBuffData : PropertyEffectData
{
    /// <summary>How far above its first value the stat can rise.</summary>
    [Authored] public float max;

    /// <summary>That is a part of the first value instead: 1.5 is half as much again.</summary>
    [Authored] public bool maxIsFactor;
}

public sealed class PropertyNuffData : PropertyEffectData
{
    /// <summary>How low the stat can fall.</summary>
    [Authored] public float min;

    /// <summary>That is a part of the first value instead.</summary>
    [Authored] public bool minIsFactor;
}

/// <summary>Moves a stat by whole steps and takes them back in the end.</summary>
public abstract class PropertyEffect<TData> : Effect where TData : PropertyEffectData
{
    protected override bool AllowApplyVisuals => true;
    protected override bool AllowTickVisuals => false;
    protected override bool AllowExpirationVisuals => true;

    /// <summary>1 raises, -1 lowers.</summary>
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
