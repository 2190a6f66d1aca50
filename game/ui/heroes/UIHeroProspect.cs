namespace Stellan.Beta;

/// <summary>Shown for a hero who stands aside and would outdo one who fights, if he was trained.</summary>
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
        mark.ActiveSelf = contextHolder.Character is { } hero && HeroProspects.FindRival(hero) != null;
    }
}
