namespace Stellan.Beta;

/// <summary>While a lane is losing against a boss whom nobody has beaten yet, says that a new level heals at once, with a button for it.</summary>
public sealed class UILaneHelp : Component
{
    private const float SecondsBetweenLooks = 0.25f;

    /// <summary>Longer than a click: whoever holds the button has his first level by then.</summary>
    private const float SecondsOfPress = 1;

    private const float Pale = 0.45f;

    /// <summary>The lane whose fights it watches.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The hint, and what stands in its place otherwise.</summary>
    [Authored(Required = true)] public SceneObject help, usual;

    /// <summary>The hint's button for the level: it shows whom that heals.</summary>
    [Authored(Required = true)] public CharacterContextHolder hurt;

    /// <summary>The player watches this fight alone: help is offered as soon as it is close.</summary>
    [Authored] public bool isWatched;

    /// <summary>Each place's button for a level, in their order: those of the fallen are pale, for a level doesn't wake them.</summary>
    [Authored] public CanvasGroup[] levelUps = [];

    private readonly CharacterLevelUpHold _levelUp;
    private float _secondsToLook;

    public UILaneHelp() => _levelUp = new CharacterLevelUpHold(this, FindShown, LevelUp);

    /// <summary>The hint's button went down or up. Held, it goes on until the party is out of danger.</summary>
    public void OnLevelUpPress(bool isPress)
    {
        // Under a finger the button keeps to its hero and price until the first level.
        _secondsToLook = isPress ? SecondsOfPress : 0;
        _levelUp.Press(isPress);
    }

    public void LevelUp()
    {
        _levelUp.LevelUp();
        _secondsToLook = 0;
    }

    protected override void OnLateFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        var hero = FindHurt();
        (help.ActiveSelf, usual.ActiveSelf) = (hero != null, hero == null);
        if (hero != null && hero != hurt.Character) hurt.SetContext(hero);
        for (int i = 0; i < levelUps.Length; i++) levelUps[i].Alpha = hero != null && contextHolder.GameSlot!.Manager!.PlayerCharacters[i] is { isLive: false } ? Pale : 1;
    }

    /// <summary>Whom the button shows, though others may be hurt more by now. Null once a level is no help to him.</summary>
    private Character? FindShown() =>
        FindHurt() != null && hurt.Character is { } shown && contextHolder.GameSlot!.Manager!.PlayerCharacters.Any(hero => hero is { isLive: true } && hero.ownerId == shown.Id) ? shown : null;

    private Character? FindHurt() => LosingFight.FindHurt(contextHolder.GameSlot, help.ActiveSelf, isWatched);
}
