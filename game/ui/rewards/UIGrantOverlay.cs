namespace Stellan.Beta;

/// <summary>The parameters of the overlay: the rewards, and what happens after it has closed.</summary>
public readonly record struct UIGrantRegistry(SceneObject Prefab, List<AbstractWrapper> data, Action? onFinish) : IUICanvasRegistry
{
    public UIGrantRegistry(SceneObject prefab, AbstractWrapper wrapper, Action? onFinish) : this(prefab, [wrapper], onFinish) { }
}

/// <summary>
/// Shows everything that the player has received. The first touch ends what is still being revealed, and the next one closes the overlay.
/// The amounts then fly to the purse.
/// </summary>
public sealed class UIGrantOverlay : AbstractUIPooledCanvas<UIGrantOverlay, UIGrantRegistry>
{
    /// <summary>Number of things from which on all of them are smaller.</summary>
    private const int ManyCount = 20;

    private const int FewColumns = 3, ManyColumns = 5;
    private const float ManyScale = 0.7f;

    /// <summary>
    /// Largest scale in a wide window, and margins in design units: beside the things, above their title and below them, and between the
    /// things and the title. The last one grows with the things.
    /// </summary>
    private const float MostWideScale = 2.4f, SideMargin = 60, EndMargin = 170, TitleGap = 50;

    /// <summary>Plays the light behind the things with "Show Trigger".</summary>
    [Authored(Required = true)] public Animator effectAnimator;

    /// <summary>Contains everything that is shown.</summary>
    [Authored(Required = true)] public GridGroup container;

    /// <summary>Contains the things and their title. Larger if there are only few things.</summary>
    [Authored(Required = true)] public RectShape stage;

    /// <summary>The title above the things, which always has the same size.</summary>
    [Authored(Required = true)] public RectShape title;

    /// <summary>Time in seconds after the opening for which input is ignored.</summary>
    [Authored(Min = 0)] public float delay;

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
    private readonly List<UIGrantCurrency> currencyItems = [];
    private float timer;
    private Vector2 _room;

    public override CanvasType Type => CanvasType.Display;

    public bool IsInteractable => timer <= 0;

    /// <summary>Whether no artifact waits to be revealed.</summary>
    internal bool IsSkipped { get; set; }

    private IEnumerable<AbstractGrantView> Views => [.. characterItems, .. itemItems, .. artifactItems, .. currencyItems];

    public void OnClick()
    {
        if (!IsActive || !IsInteractable) return;
        if (IsSkipped)
        {
            IsActive = false;
            foreach (var view in currencyItems) view.FlyToPurse();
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
        if (IsActive && timer > 0) timer -= Clock.Delta;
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

    /// <summary>Returns an unused view, or a new one.</summary>
    private T Take<T>(List<T> views, T template) where T : AbstractGrantView
    {
        if (views.Find(static v => !v.IsActive) is { } free) return free;
        var view = template.Copy(container.Owner);
        views.Add(view);
        return view;
    }
}
