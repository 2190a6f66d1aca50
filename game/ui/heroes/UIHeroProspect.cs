namespace Stellan.Beta;

/// <summary>Shown for a hero who stands aside and would outdo one who fights, if he was trained.</summary>
public sealed class UIHeroProspect : Component
{
    private const double SecondsBetweenLooks = 0.3;

    /// <summary>Says whose cell this is.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Says that he is worth it.</summary>
    [Authored(Required = true)] public SceneObject mark;

    private double _looksAt;

    protected override void OnEnable() => Look();

    protected override void OnFrame()
    {
        if (Clock.RealSeconds >= _looksAt) Look();
    }

    private void Look()
    {
        _looksAt = Clock.RealSeconds + SecondsBetweenLooks;
        mark.ActiveSelf = contextHolder.Character is { } hero && HeroProspects.FindRival(hero) != null;
    }
}
