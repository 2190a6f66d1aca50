namespace Stellan.Beta;

/// <summary>Shown for a hero who stands aside and would outdo one who fights, if he was trained or had a higher grade.</summary>
public sealed class UIHeroProspect : Component
{
    private const double SecondsBetweenLooks = 0.3;

    /// <summary>Says whose cell this is.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Says that he is worth it, or from which grade on.</summary>
    [Authored(Required = true)] public Label mark;

    private double _looksAt;

    protected override void OnEnable() => Look();

    protected override void OnFrame()
    {
        if (Clock.RealSeconds >= _looksAt) Look();
    }

    private void Look()
    {
        _looksAt = Clock.RealSeconds + SecondsBetweenLooks;
        var hero = contextHolder.Character;
        var later = hero == null ? null : HeroProspects.FindGrade(hero);
        mark.Owner.ActiveSelf = later != null || (hero != null && HeroProspects.FindRival(hero) != null);
        mark.Text = later is var (grade, _) ? Localization.Get("Heroes.ProspectAt", grade) : Localization.Get("Heroes.Prospect");
    }
}
