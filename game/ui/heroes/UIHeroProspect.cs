namespace Stellan.Beta;

/// <summary>Shown for those few heroes who stand aside and would bring a lane most, if they were trained.</summary>
public sealed class UIHeroProspect : Component
{
    /// <summary>Says whose cell this is.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Says that he is worth it.</summary>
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
