using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>
/// Tells the player, in a fight against a boss that has never been beaten, that a new level heals a hero at once. Each click on the button
/// gives one level to the hero who is hurt most, or to the one whom the player has clicked. The hint appears as soon as a hurt hero can get
/// a level, and stays until the fight is over.
/// </summary>
public sealed class UIFightHelp : Component
{
    private const float Pale = 0.45f;

    /// <summary>Time, in real seconds, that the button keeps showing a hero even if another one needs a level much more.</summary>
    private const double SecondsToStay = 3;

    /// <summary>Time, in seconds, between two levels while the button is held, so that a slow click doesn't buy two.</summary>
    private const double SecondsOfClick = 0.3;

    /// <summary>The lane or the special place whose fights are watched.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The hint, and what is shown in its place otherwise.</summary>
    [Authored(Required = true)] public SceneObject help, usual;

    /// <summary>Says what a new level does.</summary>
    [Authored(Required = true)] public Label words;

    /// <summary>
    /// Text keys of the hint: usually, when time decides the fight, when there isn't enough gold, and when all hurt heroes have their
    /// highest level.
    /// </summary>
    [Authored, TextKey] public string healsKey = "Fight.Help", slowKey = "Fight.Help.Slow", poorKey = "Fight.Help.Poor", mostKey = "System.Character.LevelMost";

    /// <summary>The hint's button. It is disabled only while there isn't enough gold.</summary>
    [Authored(Required = true)] public Button heal;

    /// <summary>Show the hero who would get the level, or all hurt heroes who can't get any more levels.</summary>
    [Authored] public Image[] faces = [];

    /// <summary>The price of the level.</summary>
    [Authored(Required = true)] public SceneObject price;

    /// <summary>Shows the amount of the price.</summary>
    [Authored(Required = true)] public Label cost;

    /// <summary>Shows the player's gold, where no purse is visible.</summary>
    [Authored] public Label? purse;

    /// <summary>Says why no hero can be healed. Shown instead of the price.</summary>
    [Authored(Required = true)] public Label well;

    /// <summary>
    /// Text keys of these reasons: nobody is badly hurt, nobody is badly hurt apart from the fallen, or the hurt heroes have their highest
    /// level.
    /// </summary>
    [Authored, TextKey] public string wellKey = "Fight.Help.Well", othersWellKey = "Fight.Help.OthersWell", limitKey = "Fight.Help.Limit";

    /// <summary>Text key for the player's gold.</summary>
    [Authored, TextKey] public string purseKey = "Fight.Help.Purse";

    /// <summary>
    /// Buttons that give a level to the hero at each place. Those of fallen heroes are pale, because a level doesn't revive them.
    /// </summary>
    [Authored] public CanvasGroup[] levelUps = [];

    private readonly HoldRepeater _repeater;
    private readonly Ticker _looks = new(0.25);
    private GameMode? _fight;
    private Character? _offered, _wished;
    private bool _isPressed, _isUrgent, _canPay;
    private double _staysUntil;

    /// <summary>Number of times that the player has chosen a hero, to whom the button then goes on as expected.</summary>
    private int _choices;

    public UIFightHelp() => _repeater = new HoldRepeater(this, Heal);

    /// <summary>Whether a press on the button would heal the hero that it shows.</summary>
    public bool CanHeal => help.ActiveSelf && heal.IsInteractable && Pointer.FindPoint(heal.Owner) is { } place && !Pointer.IsIgnored(place);

    private static long Gold => CharacterLevelUpTools.GetLevelUpCurrency(null, out var currency) ? currency.Amount : 0;

    /// <summary>Called when the player clicks a party member. The button shows this hero until they are well again.</summary>
    public void Offer(Character hero)
    {
        if (!help.ActiveSelf) return;
        if (CharacterLevelUpTools.IsLevelMost(hero))
        {
            UIMessageOverlay.ShowRefusal("System.Character.LevelMost");
            return;
        }
        _wished = hero;
        _choices++;
        Look();
        if (_wished == null) UIMessageOverlay.Refuse(CostOf(hero) > Gold ? Localization.Get(poorKey) : Localization.Get("Fight.Help.IsWell", Localization.Get(hero.Definition.NameKey)));
    }

    /// <summary>Called when the hint's button is pressed or released. While it is held, it heals one hurt hero after another.</summary>
    public void OnHealPress(bool isPress)
    {
        if (_isPressed == isPress) return;
        if (!isPress)
        {
            _isPressed = false;
            _repeater.Stop();
            // A press that becomes a drag scrolls the lanes.
            if (_repeater.Count == 0 && !Pointer.IsDragging) Heal();
            return;
        }
        if (_offered == null || Pointer.IsSecondClick()) return;
        _isPressed = true;
        _repeater.Start();
    }

    /// <summary>
    /// Gives a level to the hero that the button shows. If the hero is well again or has fallen, nothing happens and nothing is paid.
    /// </summary>
    public void Heal()
    {
        _repeater.CountStep();
        if (_isPressed) _repeater.Rest(SecondsOfClick);
        if (_offered != null && FindHurt().Contains(_offered))
        {
            // The button may go on to another hero now.
            if (CharacterLevelUpTools.TryLevelUp(_offered, out string refusal)) _offered = null;
            else if (_repeater.Count == 1) UIMessageOverlay.ShowRefusal(refusal);
        }
        Look();
    }

    protected override void OnDisable() => _isPressed = false;

    protected override void OnLateFrame()
    {
        // While the button is pressed, it keeps showing the same hero until that hero has got the level.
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
            (_offered, _wished) = (null, null);
        }
        Meaning.Set(Owner, isCalling);
        for (int i = 0; i < levelUps.Length; i++) levelUps[i].Alpha = isCalling && lane!.Manager!.PlayerCharacters[i] is { isLive: false } ? Pale : 1;
        if (!isCalling) return;
        Show(hurt, HardFight.IsAnybodyFalling(lane!));
        words.SetKey(price.ActiveSelf && !_canPay ? poorKey : HardFight.IsTooSlow(lane!) ? slowKey : _canPay || hurt.Length == 0 ? healsKey : mostKey);
    }

    /// <summary>
    /// Returns the hurt heroes. The hero on the button is included even after recovering a little, because the player has read the price.
    /// </summary>
    private IEnumerable<Character> FindHurt() => HardFight.FindHurt(contextHolder.GameSlot, [.. new[] { _offered, _wished }.OfType<Character>()]);

    /// <summary>
    /// Updates the button. It is golden only if somebody may fall. In a fight that goes well, it looks like any other button.
    /// </summary>
    private void Show(Character[] hurt, bool isUrgent)
    {
        Choose([.. hurt.Where(static hero => !CharacterLevelUpTools.IsLevelMost(hero))]);
        heal.IsInteractable = _canPay;
        // Heroes who have their highest level are shown beside the words that say so.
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
        // If nobody can get a level, the words are shown without the button's frame, so that nothing looks as if it could be pressed.
        var panel = heal.Get<Panel>()!;
        panel.Enabled = price.ActiveSelf;
        if (isUrgent != _isUrgent)
        {
            _isUrgent = isUrgent;
            panel.Style = PanelStyle.Find(isUrgent ? "MainButton" : "Button");
            foreach (var label in price.AllBelow<Label>()) label.Colour = Palette.Find(isUrgent ? "Ink" : "Cream");
        }
        well.SetKey(hurt.Length > 0 ? limitKey : _fight!.PlayerCharacters.Any(static hero => hero is { isLive: false }) ? othersWellKey : wellKey);
        if (_offered != null) cost.Text = $"{CostOf(_offered):N0}";
        Meaning.Set(heal.Owner, _offered, _choices);
    }

    /// <summary>
    /// Chooses the hero who is hurt most among those whose level the player can pay for. If there isn't enough gold for any of them, shows
    /// the price of the one who is hurt most.
    /// </summary>
    private void Choose(Character[] rising)
    {
        long gold = Gold;
        var worst = Array.Find(rising, hero => CostOf(hero) <= gold);
        _canPay = worst != null;
        worst ??= rising.FirstOrDefault();
        bool isWished = _wished != null && rising.Contains(_wished) && CostOf(_wished) <= gold, isHurt = _offered != null && rising.Contains(_offered);
        if (isWished) worst = _wished;
        else _wished = null;
        if (worst == _offered || (!isWished && isHurt && CostOf(_offered!) <= gold && (Clock.RealSeconds < _staysUntil || !HardFight.IsMuchWorse(contextHolder.GameSlot!, worst!, _offered!)))) return;
        _staysUntil = Clock.RealSeconds + SecondsToStay;
        _offered = worst;
    }

    private static int CostOf(Character hero) => CharacterLevelUpTools.GetLevelUpCost(hero);
}
