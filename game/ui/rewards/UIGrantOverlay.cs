namespace Stellan.Beta;

/// <summary>
/// The parameters of the overlay: the rewards, what happens after it has closed, and whether it waits for a click even if there are only
/// few rewards.
/// </summary>
public readonly record struct UIGrantRegistry(SceneObject Prefab, List<AbstractWrapper> data, Action? onFinish, bool AwaitsClick = false) : IUICanvasRegistry
{
    public UIGrantRegistry(SceneObject prefab, AbstractWrapper wrapper, Action? onFinish) : this(prefab, [wrapper], onFinish) { }
}

/// <summary>
/// Shows everything that the player has received. The first touch ends what is still being revealed, and the next one closes the overlay.
/// One or two things are only shown for a moment, in front of the visible game, and disappear by themselves. One or two amounts just jump
/// out of the place where they were taken, while the game goes on.
/// </summary>
public sealed class UIGrantOverlay : AbstractUIPooledCanvas<UIGrantOverlay, UIGrantRegistry>
{
    /// <summary>Number of things from which on all of them are smaller.</summary>
    private const int ManyCount = 20;

    private const int GlanceCount = 2;

    private const int FewColumns = 3, ManyColumns = 5;
    private const float ManyScale = 0.7f, SheerCurtain = 0.8f;

    /// <summary>
    /// Largest scale in a wide window, and margins in design units: beside the things, above their title and below them, and between the
    /// things and the title. The last one grows with the things.
    /// </summary>
    private const float MostWideScale = 2.4f, SideMargin = 60, EndMargin = 170, TitleGap = 50;

    /// <summary>Longest time in seconds between a press and a reward that belongs to it.</summary>
    private const double SecondsOfPress = 4;

    /// <summary>Smallest distance in design units from a small gain to the edges of the window, and the size of a small gain.</summary>
    private static readonly Vector2 GainMargin = new(200, 170), GainSize = new(250, 96);

    /// <summary>
    /// Possible distances in design units from the press to a small gain. The one at which the gain hides least is used, and the first one
    /// of several.
    /// </summary>
    private static readonly Vector2[] GainPlaces = [new(0, 110), new(-290, 0), new(290, 0), new(0, 220), new(0, -110)];

    /// <summary>Plays the light behind the things with "Show Trigger".</summary>
    [Authored(Required = true)] public Animator effectAnimator;

    /// <summary>Contains everything that is shown.</summary>
    [Authored(Required = true)] public GridGroup container;

    /// <summary>Contains the things and their title. Larger if there are only few things.</summary>
    [Authored(Required = true)] public RectShape stage;

    /// <summary>The title above the things, which always has the same size.</summary>
    [Authored(Required = true)] public RectShape title;

    /// <summary>Covers the game behind the things.</summary>
    [Authored(Required = true)] public CanvasGroup curtain;

    /// <summary>Asks the player to touch the screen.</summary>
    [Authored(Required = true)] public SceneObject hint;

    /// <summary>Time in seconds after the opening for which input is ignored.</summary>
    [Authored(Min = 0)] public float delay;

    /// <summary>Time in seconds for which one or two things are shown.</summary>
    [Authored(Min = 0)] public float glance;

    /// <summary>Contains small amounts, and is placed where they were taken.</summary>
    [Authored(Required = true)] public SceneObject gains;

    /// <summary>The template for a small amount.</summary>
    [Authored(Required = true)] public UIGrantCurrency gain;

    /// <summary>Time in seconds for which small amounts are shown.</summary>
    [Authored(Min = 0)] public float gainSeconds;

    /// <summary>The template for a character.</summary>
    [Authored(Required = true)] public UIGrantCharacter character;

    /// <summary>The template for a weapon or armour.</summary>
    [Authored(Required = true)] public UIGrantItem item;

    /// <summary>The template for an artifact.</summary>
    [Authored(Required = true)] public UIGrantArtifact artifact;

    /// <summary>The template for a currency.</summary>
    [Authored(Required = true)] public UIGrantCurrency currency;

    private readonly List<UIGrantCharacter> characterItems = [];
    private readonly List<UIGrantItem> itemItems = [];
    private readonly List<UIGrantArtifact> artifactItems = [];
    private readonly List<UIGrantCurrency> currencyItems = [], gainItems = [];
    private float timer, _glanceLeft;
    private Vector2 _room;

    public override CanvasType Type => CanvasType.Display;

    public bool IsInteractable => timer <= 0;

    /// <summary>Whether no artifact waits to be revealed.</summary>
    internal bool IsSkipped { get; set; }

    private IEnumerable<AbstractGrantView> Views => [.. characterItems, .. itemItems, .. artifactItems, .. currencyItems, .. gainItems];

    public void OnClick()
    {
        if (!IsActive || !IsInteractable) return;
        if (IsSkipped)
        {
            IsActive = false;
            foreach (var view in currencyItems.Concat(gainItems)) view.FlyToPurse();
            Registry.onFinish?.Invoke();
            return;
        }
        IsSkipped = true;
        foreach (var view in artifactItems) view.Skip();
    }

    public override bool Escape()
    {
        OnClick();
        return true;
    }

    public void Exit() => Dispose();

    public void RefreshTimer()
    {
        if (!IsActive) return;
        if (timer > 0) timer -= Clock.Delta;
        if (_glanceLeft > 0 && (_glanceLeft -= Clock.Delta) <= 0) OnClick();
    }

    protected override void Construct()
    {
        activateAction += Activate;
        launchAction += () =>
        {
            if (IsSkipped) effectAnimator.SetTrigger("Show Trigger");
        };
        deactivateAction += () =>
        {
            foreach (var view in Views) view.Deactivate();
        };
    }

    protected override void OnFrame()
    {
        RefreshTimer();
        if (IsActive && canvas!.Size != _room) Fit();
    }

    private void Activate()
    {
        IsSkipped = true;
        timer = SettingHub.I.App.environment == Environments.Production ? delay : 0;
        if (Registry.data is not { Count: > 0 } data)
        {
            Log.Warning("UIGrantOverlay: No data to display.");
            return;
        }
        bool isGlance = !Registry.AwaitsClick && data.Count <= GlanceCount && !data.Exists(static w => w is ArtifactCollectWrapper);
        bool isSmall = isGlance && data.TrueForAll(static w => w is CurrencyWrapper);
        // The overlay catches no presses, so that the player can go on.
        Get<Button>()!.Enabled = !isSmall;
        (gains.ActiveSelf, stage.Owner.ActiveSelf, curtain.Owner.ActiveSelf, effectAnimator.Owner.ActiveSelf) = (isSmall, !isSmall, !isSmall, !isSmall);
        if (isSmall)
        {
            ShowGains(data);
            return;
        }
        _glanceLeft = isGlance ? glance : 0;
        curtain.Alpha = isGlance ? SheerCurtain : 1;
        hint.ActiveSelf = !isGlance;
        Fit();
        for (int i = 0; i < data.Count; i++)
        {
            switch (data[i])
            {
                case CharacterSummonWrapper summon:
                    Take(characterItems, character).Activate(i, summon);
                    break;
                case ItemCraftWrapper craft:
                    Take(itemItems, item).Activate(i, craft);
                    break;
                case ArtifactCollectWrapper collect:
                    Take(artifactItems, artifact).Activate(i, collect, i == data.Count - 1);
                    IsSkipped = false;
                    break;
                case CurrencyWrapper amount:
                    Take(currencyItems, currency).Activate(amount);
                    break;
            }
        }
    }

    /// <summary>Makes the things as large as the window allows.</summary>
    private void Fit()
    {
        _room = canvas!.Size;
        if (Registry.data is not { Count: > 0 and var count }) return;
        bool isMany = count >= ManyCount && !canvas.IsWide;
        container.Columns = isMany ? ManyColumns : FewColumns;
        container.Transform.Scale = new Vector3(isMany ? ManyScale : 1);
        float scale = canvas.IsWide ? FitWide(count) : count switch { 1 => 1.8f, 2 => 1.45f, <= 4 * FewColumns => 1.12f, _ => 1 };
        (stage.Scale, title.Scale) = (new Vector3(scale), new Vector3(1 / scale));
    }

    /// <summary>Chooses the number of columns with which the things can be largest, and returns their scale.</summary>
    private float FitWide(int count)
    {
        float scale = 0;
        for (int rows = 1; rows <= count; rows++)
        {
            int columns = (count + rows - 1) / rows;
            var size = new Vector2(columns, rows) * (container.CellSize + container.Spacing) - container.Spacing;
            float fits = Math.Min(MostWideScale, Math.Min((_room.X - 2 * SideMargin) / size.X, (_room.Y - 2 * EndMargin) / (size.Y + 2 * TitleGap)));
            if (fits > scale) (scale, container.Columns) = (fits, columns);
        }
        return scale;
    }

    private void ShowGains(List<AbstractWrapper> data)
    {
        (_glanceLeft, hint.ActiveSelf) = (gainSeconds, false);
        foreach (var amount in data.OfType<CurrencyWrapper>()) Take(gainItems, gain, gains).Activate(amount);
        var (pixel, at) = Pointer.LastPress;
        var place = Vector2.Zero;
        if (Clock.RealSeconds - at < SecondsOfPress)
        {
            var most = Vector2.Max(canvas!.Size / 2 - GainMargin, Vector2.Zero);
            var places = Array.ConvertAll(GainPlaces, p => Vector2.Clamp(canvas.ToWorld(pixel) + p, -most, most));
            var cover = new PageCover(canvas, gains);
            place = places.MinBy(p => cover.Cost(Rect.Around(p, GainSize.X, GainSize.Y)));
        }
        gains.Transform.WorldPosition = new Vector3(place, 0);
    }

    /// <summary>Returns an unused view, or a new one.</summary>
    private T Take<T>(List<T> views, T template, SceneObject? holder = null) where T : AbstractGrantView
    {
        if (views.Find(static v => !v.IsActive) is { } free) return free;
        var view = template.Copy(holder ?? container.Owner);
        views.Add(view);
        return view;
    }
}
