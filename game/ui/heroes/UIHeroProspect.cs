namespace Stellan.Beta;

/// <summary>Shown for a hero who stands aside and would outdo one who fights, if he was trained.</summary>
public sealed class UIHeroProspect : Component
{
    private const double SecondsBetweenLooks = 0.3;

    /// <summary>Says whose cell or page this is.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>The mark.</summary>
    [Authored(Required = true)] public SceneObject mark;

    /// <summary>Names the one who fights, in the text of that key.</summary>
    [Authored] public Label? text;

    /// <summary>Text key, with {0} for the name.</summary>
    [Authored] public string textKey = "";

    private double _looksAt;

    protected override void OnEnable() => Look();

    protected override void OnFrame()
    {
        if (Clock.RealSeconds >= _looksAt) Look();
    }

    private void Look()
    {
        _looksAt = Clock.RealSeconds + SecondsBetweenLooks;
        var rival = contextHolder.Character is { } hero ? HeroProspects.FindRival(hero) : null;
        mark.ActiveSelf = rival != null;
        if (rival != null && text != null) text.Text = Localization.Get(textKey, Localization.Get(rival.Definition.NameKey));
    }
}
