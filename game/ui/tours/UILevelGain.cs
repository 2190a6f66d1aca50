namespace Stellan.Beta;

/// <summary>Says what a hero's next level brings the lane above: so much the party's score rises.</summary>
public sealed class UILevelGain : Component
{
    private const float SecondsBetweenLooks = 0.25f;

    /// <summary>Shows who would rise.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Gone at the limit, and beside an empty place.</summary>
    [Authored(Required = true)] public Label text;

    private float _secondsToLook;

    protected override void OnEnable() => _secondsToLook = 0;

    protected override void OnLateFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        var hero = contextHolder.Character is { } shown && !CharacterLevelUpTools.IsLevelMost(shown) ? shown : null;
        text.Owner.ActiveSelf = hero != null;
        if (hero == null) return;
        int gain = Owner.GetAbove<GameSlotContextHolder>()!.Context!.GetRise(hero);
        text.Text = Localization.Get("Heroes.LevelGain", gain.ToString("N0", CultureInfo.InvariantCulture));
    }
}
