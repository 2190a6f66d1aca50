namespace Stellan.Beta;

/// <summary>The rewards to show, and whether they stay until the player clicks, however few they are.</summary>
public readonly record struct UIGrantRegistry(SceneObject Prefab, List<AbstractWrapper> data, Action? onFinish, bool AwaitsClick = false) : IUICanvasRegistry
{
    public UIGrantRegistry(SceneObject prefab, AbstractWrapper wrapper, Action? onFinish) : this(prefab, [wrapper], onFinish) { }
}

/// <summary>
/// Lays out everything that came in. A touch ends what is still being revealed, the next one closes. One thing or two are
/// seen at a glance: they let the game shine through, and go by themselves. An amount or two only jump out of where they
/// were taken, while the game goes on.
/// </summary>
public sealed class UIGrantOverlay : AbstractUIPooledCanvas<UIGrantOverlay, UIGrantRegistry>
{
    /// <summary>From so many on, all are smaller.</summary>
    private const int ManyCount = 20;

    private const int GlanceCount = 2;

    private const int FewColumns = 3, ManyColumns = 5;
    private const float ManyScale = 0.7f, SheerCurtain = 0.8f;

    /// <summary>In a wide window things grow up to this factor. So many design units are kept free beside them, above their title and below them; and, as large as the things, between them and the title.</summary>
    private const float MostWideScale = 2.4f, SideMargin = 60, EndMargin = 170, TitleGap = 50;

    /// <summary>What comes later than this after a press has nothing to do with it.</summary>
    private const double SecondsOfPress = 4;

    /// <summary>Design units from there to the window's edges at least, and what a small gain takes up.</summary>
    private static readonly Vector2 GainMargin = new(200, 170), GainSize = new(250, 96);

    /// <summary>Design units from the press to a small gain; the first where they hide least.</summary>
    private static readonly Vector2[] GainPlaces = [new(0, 110), new(-290, 0), new(290, 0), new(0, 220), new(0, -110)];

    /// <summary>The light behind, by "Show Trigger".</summary>
    [Authored(Required = true)] public Animator effectAnimator;

    /// <summary>Holds all that is shown.</summary>
    [Authored(Required = true)] public GridGroup container;

    /// <summary>Grows around all that is shown when that is little.</summary>
    [Authored(Required = true)] public RectShape stage;

    /// <summary>What stands above it, always in the same size.</summary>
    [Authored(Required = true)] public RectShape title;

    /// <summary>Lies between the game and what came in.</summary>
    [Authored(Required = true)] public CanvasGroup curtain;

    /// <summary>Asks for a touch.</summary>
    [Authored(Required = true)] public SceneObject hint;

    /// <summary>Seconds from the opening on in which nothing can be touched.</summary>
    [Authored(Min = 0)] public float delay;

    /// <summary>Seconds for which one thing or two are shown.</summary>
    [Authored(Min = 0)] public float glance;

    /// <summary>Holds what is small; stands where it was taken.</summary>
    [Authored(Required = true)] public SceneObject gains;

    /// <summary>How a small amount is shown.</summary>
    [Authored(Required = true)] public UIGrantCurrency gain;

    /// <summary>Seconds for which small amounts are shown.</summary>
    [Authored(Min = 0)] public float gainSeconds;

    /// <summary>How a character is shown.</summary>
    [Authored(Required = true)] public UIGrantCharacter character;

    /// <summary>How a weapon or armour is shown.</summary>
    [Authored(Required = true)] public UIGrantItem item;

    /// <summary>How an artifact is shown.</summary>
    [Authored(Required = true)] public UIGrantArtifact artifact;

    /// <summary>How a currency is shown.</summary>
    [Authored(Required = true)] public UIGrantCurrency currency;

    private readonly List<UIGrantCharacter> characterItems = [];
    private readonly List<UIGrantItem> itemItems = [];
    private readonly List<UIGrantArtifact> artifactItems = [];
    private readonly List<UIGrantCurrency> currencyItems = [], gainItems = [];
    private float timer, _glanceLeft;
    private Vector2 _room;

    public override CanvasType Type => CanvasType.Display;

    public bool IsInteractable => timer <= 0;

    /// <summary>No artifact waits to be revealed.</summary>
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
        // The player goes on meanwhile.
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

    /// <summary>As large as the window has room for.</summary>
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

    /// <summary>Takes the rows in which all can be the largest.</summary>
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

    /// <summary>One that is free, or a new one.</summary>
    private T Take<T>(List<T> views, T template, SceneObject? holder = null) where T : AbstractGrantView
    {
        if (views.Find(static v => !v.IsActive) is { } free) return free;
        var view = template.Copy(holder ?? container.Owner);
        views.Add(view);
        return view;
    }
}
