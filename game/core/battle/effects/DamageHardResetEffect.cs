namespace Corvane.Halcyte;

public sealed class DamageHardResetEffectData : EffectData
{
    /// <summary>The mark.</summary>
    public string identifier = "";
}

/// <summary>While it lasts, damage to its carrier is multiplied once more, after everything else.</summary>
public sealed class DamageHardResetEffect : Effect
{
    /// <summary>The mark that it leaves, and its text key.</summary>
    [Authored(Required = true)] public string identifier = "";

    /// <summary>Hits on the carrier are multiplied.</summary>
    [Authored] public bool applyToDamage;

    /// <summary>Heals of the carrier are multiplied.</summary>
    [Authored] public bool applyToHeal;

    /// <summary>What they are multiplied by: 0 lets nothing through.</summary>
    [Authored] public float hardResetFactor;

    public override string TypeName => identifier;

    protected override bool AllowApplyVisuals => true;
    protected override bool AllowTickVisuals => false;
    protected override bool AllowExpirationVisuals => true;

    protected override string OnApply(EffectLiveData liveData)
    {
        liveData.Target.SetHashtableValue(identifier, true);
        return Localization.Get(identifier);
    }

    protected override string OnExpire(EffectLiveData liveData)
    {
        liveData.Target.DeleteHashtableValue(identifier);
        return Localization.Get(identifier);
    }
}
