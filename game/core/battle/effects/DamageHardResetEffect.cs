namespace Corvane.Halcyte;

public sealed class DamageHardResetEffectData : EffectData
{
    /// <summary>Key of the mark that the effect leaves on its carrier.</summary>
    public string identifier = "";
}

/// <summary>Multiplies the damage or healing that its carrier receives, after all other factors.</summary>
public sealed class DamageHardResetEffect : Effect
{
    /// <summary>Key of the mark that the effect leaves on its carrier, and key of its text.</summary>
    [Authored(Required = true)] public string identifier = "";

    /// <summary>Whether hits on the carrier are multiplied.</summary>
    [Authored] public bool applyToDamage;

    /// <summary>Whether heals of the carrier are multiplied.</summary>
    [Authored] public bool applyToHeal;

    /// <summary>Factor of the damage: 0.5 halves it. Even with 0, a hundredth of the damage remains.</summary>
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
