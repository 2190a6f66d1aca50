namespace Stellan.Beta;

/// <summary>Marks the few heroes who don't fight, but would help a lane most if they were trained.</summary>
public sealed class UIHeroProspect : Component
{
    /// <summary>Tells whose cell this is.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Shown for these heroes.</summary>
    [Authored(Required = true)] public SceneObject mark;

    private readonly Ticker _looks = new(0.3);

    protected override void OnEnable() => Look();

    protected override void OnFrame()
    {
        if (_looks.Tick()) Look();
    }

    private void Look()
    {
        _looks.Restart();
        mark.ActiveSelf = contextHolder.Character is { } hero && HeroProspects.Best.Contains(hero);
    }
}
