using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>
/// In a fight against a boss whom nobody has beaten yet, says that a new level heals at once, with a button that raises whoever
/// is hurt most, or whom the player points at: one press, one level. It comes with the first who can have one and stays until the fight is over.
/// </summary>
public sealed class UIFightHelp : Component
{
    private const float Pale = 0.45f;

    private const double SecondsToNotice = 1.2;

    /// <summary>What stands in the button's place after a fight takes no click for so long.</summary>
    private const double SecondsOfEnd = 2;

    /// <summary>Whom the button shows stays for so long, also when another needs it much more by now. For the first part of it a click still means the one before: whoever was about to click had read his face and his price.</summary>
    private const double SecondsToStay = 3;

    /// <summary>Nobody buys a second level by a double click.</summary>
    private const double SecondsOfClick = 0.3;

    /// <summary>A click so soon after the button has come, or turned to somebody while the one before had fallen, was meant for what stood there.</summary>
    private const double SecondsToSee = 0.6;

    /// <summary>The lane, or the special place's, whose fights it watches.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The hint, and what stands in its place otherwise.</summary>
    [Authored(Required = true)] public SceneObject help, usual;

    /// <summary>Says what a level does.</summary>
    [Authored(Required = true)] public Label words;

    /// <summary>What it says, also when time decides, when there is no gold for a level, and when nobody who is hurt can have one.</summary>
    [Authored, TextKey] public string healsKey = "Fight.Help", slowKey = "Fight.Help.Slow", poorKey = "Fight.Help.Poor", mostKey = "System.Character.LevelMost";

    /// <summary>The hint's button. It is grey only where there is too little gold.</summary>
    [Authored(Required = true)] public Button heal;

    /// <summary>The faces of whoever it raises, or of those whom it can't raise any more.</summary>
    [Authored] public Image[] faces = [];

    /// <summary>What that costs.</summary>
    [Authored(Required = true)] public SceneObject price;

    /// <summary>Says it in there.</summary>
    [Authored(Required = true)] public Label cost;

    /// <summary>What the player has, where no purse is in sight.</summary>
    [Authored] public Label? purse;

    /// <summary>Says in its place why nobody can be healed.</summary>
    [Authored(Required = true)] public Label well;

    /// <summary>Nobody is badly hurt, or none of those whom a level still wakes, or they have all the levels that they can have.</summary>
    [Authored, TextKey] public string wellKey = "Fight.Help.Well", othersWellKey = "Fight.Help.OthersWell", limitKey = "Fight.Help.Limit";

    /// <summary>Tells the purse.</summary>
    [Authored, TextKey] public string purseKey = "Fight.Help.Purse";

    /// <summary>The player watches this fight alone.</summary>
    [Authored] public bool isWatched;

    /// <summary>Each place's button for a level, in their order: those of the fallen are pale, for a level doesn't wake them.</summary>
    [Authored] public CanvasGroup[] levelUps = [];

    private readonly HoldRepeater _repeater;
    private readonly Ticker _looks = new(0.25);
    private GameMode? _fight;
    private Character? _offered, _before, _wished;
    private bool _isPressed, _isUrgent, _canPay;
    private double _staysUntil, _isNewUntil, _restsUntil;

    public UIFightHelp() => _repeater = new HoldRepeater(this, Heal);

    /// <summary>A press on the button would heal whoever it shows.</summary>
    public bool CanHeal => help.ActiveSelf && heal.IsInteractable && !IsNew && !Rests;

    private static long Gold => CharacterLevelUpTools.GetLevelUpCurrency(null, out var currency) ? currency.Amount : 0;

    private bool IsNew => Clock.RealSeconds < _isNewUntil;

    private bool Rests => Clock.RealSeconds < _restsUntil;

    /// <summary>Whom a click would raise. While another has just come, it is the one before, as long as he is hurt.</summary>
    private Character? Meant => !IsNew ? _offered : _before != null && HardFight.FindHurt(contextHolder.GameSlot, _before).Contains(_before) ? _before : null;

    /// <summary>The player points at one of the party: the button shows him until he is well.</summary>
    public void Offer(Character hero)
    {
        if (!help.ActiveSelf) return;
        if (CharacterLevelUpTools.IsLevelMost(hero))
        {
            UIMessageOverlay.ShowRefusal("System.Character.LevelMost");
            return;
        }
        _wished = hero;
        Look();
        if (_wished == null) UIMessageOverlay.ShowRefusal(CostOf(hero) > Gold ? poorKey : wellKey);
    }

    /// <summary>The hint's button went down or up. Held, it raises whoever is hurt next, too.</summary>
    public void OnHealPress(bool isPress)
    {
        if (_isPressed == isPress) return;
        if (!isPress)
        {
            _isPressed = false;
            _repeater.Stop();
            if (_repeater.Count == 0) Heal();
            return;
        }
        // Whoever presses while nobody is hurt, or when the button has just come, has read no price.
        if (Rests || Meant is not { } meant) return;
        _offered = meant;
        _isPressed = true;
        _repeater.Start();
    }

    /// <summary>Raises whoever the button shows. Who is well again by now, or has fallen, costs nothing.</summary>
    public void Heal()
    {
        _repeater.CountStep();
        if (_offered != null && FindHurt().Contains(_offered))
        {
            // The player is done with him.
            if (CharacterLevelUpTools.TryLevelUp(_offered, out string refusal)) _offered = null;
            else if (_repeater.Count == 1) UIMessageOverlay.ShowRefusal(refusal);
        }
        Look();
    }

    protected override void OnDisable() => _isPressed = false;

    protected override void OnLateFrame()
    {
        // Under a finger the button keeps to whom it shows until he has risen.
        if (!(_isPressed && _repeater.Count == 0) && _looks.Tick()) Look();
    }

    private void Look()
    {
        _looks.Restart();
        var lane = contextHolder.GameSlot;
        Character[] hurt = [.. FindHurt()];
        if (!HardFight.IsOn(lane)) _fight = null;
        else if (Array.Exists(hurt, static hero => !CharacterLevelUpTools.IsLevelMost(hero))) _fight = lane!.Manager;
        bool isCalling = _fight != null && _fight == lane!.Manager;
        if (help.ActiveSelf != isCalling)
        {
            (help.ActiveSelf, usual.ActiveSelf) = (isCalling, !isCalling);
            Pointer.IgnoreLate(Owner);
            // Whoever has just made up his mind meant the help, too.
            if (isWatched && !isCalling) Pointer.Ignore(SecondsToNotice);
            if (!isCalling) Pointer.Rest(heal.Owner, SecondsOfEnd);
            // Nobody has read yet whom it shows in the next fight.
            (_offered, _wished, _restsUntil) = (null, null, Clock.RealSeconds + SecondsToSee);
        }
        for (int i = 0; i < levelUps.Length; i++) levelUps[i].Alpha = isCalling && lane!.Manager!.PlayerCharacters[i] is { isLive: false } ? Pale : 1;
        if (!isCalling) return;
        Show(hurt, HardFight.IsAnybodyFalling(lane!));
        words.SetKey(price.ActiveSelf && !_canPay ? poorKey : HardFight.IsTooSlow(lane!) ? slowKey : _canPay || hurt.Length == 0 ? healsKey : mostKey);
    }

    /// <summary>Whoever is on the button and mends a little stays there: his price was read.</summary>
    private IEnumerable<Character> FindHurt() => HardFight.FindHurt(contextHolder.GameSlot, [.. new[] { _offered, _wished }.OfType<Character>()]);

    /// <summary>Gold only where somebody may fall: in a fight that goes well the button is one of many.</summary>
    private void Show(Character[] hurt, bool isUrgent)
    {
        Choose([.. hurt.Where(static hero => !CharacterLevelUpTools.IsLevelMost(hero))]);
        heal.IsInteractable = _canPay;
        // Whoever is at his limit stands there beside the word that says so.
        Character[] shown = _offered != null ? [_offered] : hurt;
        for (int i = 0; i < faces.Length; i++)
        {
            faces[i].Owner.ActiveSelf = i < shown.Length;
            if (i < shown.Length) faces[i].Sprite = shown[i].Definition.Icon;
        }
        (price.ActiveSelf, well.Owner.ActiveSelf) = (_offered != null, _offered == null);
        if (purse != null)
        {
            purse.Owner.ActiveSelf = price.ActiveSelf;
            purse.Text = Localization.Get(purseKey, CurrencyFactory.Instance.ToAbbreviatedString((int)Gold));
        }
        // Where nobody can be raised, the words stand there alone: nothing looks as if it could be pressed.
        var panel = heal.Get<Panel>()!;
        panel.Enabled = price.ActiveSelf;
        if (isUrgent != _isUrgent)
        {
            _isUrgent = isUrgent;
            panel.Style = PanelStyle.Find(isUrgent ? "MainButton" : "Button");
            foreach (var label in price.AllBelow<Label>()) label.Colour = Palette.Find(isUrgent ? "Ink" : "Cream");
        }
        well.SetKey(hurt.Length > 0 ? limitKey : _fight!.PlayerCharacters.Any(static hero => hero is { isLive: false }) ? othersWellKey : wellKey);
        if (_offered != null) cost.Text = CurrencyFactory.Instance.ToAbbreviatedPrice(CostOf(_offered));
    }

    /// <summary>The worst hurt for whom there is gold. Too little for anybody stands there as the price of whoever needs it most.</summary>
    private void Choose(Character[] rising)
    {
        long gold = Gold;
        var worst = Array.Find(rising, hero => CostOf(hero) <= gold);
        _canPay = worst != null;
        worst ??= rising.FirstOrDefault();
        bool isWished = _wished != null && rising.Contains(_wished) && CostOf(_wished) <= gold, isHurt = _offered != null && rising.Contains(_offered);
        // Whom the player has pointed at is meant from then on.
        if (isWished) (worst, _isNewUntil, _restsUntil) = (_wished, 0, 0);
        else _wished = null;
        if (worst == _offered || (!isWished && isHurt && CostOf(_offered!) <= gold && (Clock.RealSeconds < _staysUntil || !HardFight.IsMuchWorse(contextHolder.GameSlot!, worst!, _offered!)))) return;
        _staysUntil = Clock.RealSeconds + SecondsToStay;
        // Where the one before has fallen, or others have healed him, a click that was meant for him pays for nobody. Behind somebody whom the player has healed the next may come at once.
        if (_offered != null && !isHurt && !isWished) _restsUntil = Clock.RealSeconds + SecondsToSee;
        else if (!isWished) _isNewUntil = Clock.RealSeconds + (isHurt ? UIChangingButton.SecondsToRead : SecondsOfClick);
        (_before, _offered) = (_offered, worst);
    }

    private static int CostOf(Character hero) => CharacterLevelUpTools.GetLevelUpCost(hero);
}
