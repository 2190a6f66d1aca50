using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>The bar bank was cleared: bars that someone still holds are gone.</summary>
public readonly record struct HealthBarBankClearEvent;

public interface IHealthBarClient
{
    int Health { get; }
    int HealthMax { get; }
    bool HasShield { get; }
    int Shield { get; }
    bool HasLevel { get; }
    int Level { get; }
    bool HasLives { get; }
    int Lives { get; }
}

/// <summary>Life over or under a fighter. A shield shortens the bar to the part that health has of both.</summary>
public sealed class HealthBar : AbstractGameObjectController<HealthBar>
{
    private const int LongestExact = 999_999;

    /// <summary>Its own animations.</summary>
    [Authored] public Animator? animator;

    /// <summary>Carries the bar and is narrowed by a shield; its origin is the end that stays.</summary>
    [Authored(Required = true)] public SceneObject rectTransform;

    /// <summary>Filled as far as the fighter has health.</summary>
    [Authored(Required = true)] public WorldBar slider;

    /// <summary>What is coloured by the number of lives.</summary>
    [Authored] public WorldDrawable? foreground;

    /// <summary>Writes health and its maximum.</summary>
    [Authored] public bool showHealthLabel;

    /// <summary>The text of health and its maximum.</summary>
    [Authored] public WorldText? healthLabel;

    /// <summary>The bar can show a level.</summary>
    [Authored] public bool hasLevelComponents;

    /// <summary>Shown where there is a level.</summary>
    [Authored] public SceneObject? levelContainer;

    /// <summary>Writes the level, where there is one.</summary>
    [Authored] public WorldText? levelText;

    /// <summary>A format with the level as {0}; the plain number when left out.</summary>
    [Authored] public string levelFormatKey = "";

    /// <summary>The level's format is a text key.</summary>
    [Authored] public bool localizeLevelFormatKey;

    /// <summary>The bar can show lives.</summary>
    [Authored] public bool hasLivesComponents;

    /// <summary>Shown where there are lives.</summary>
    [Authored] public SceneObject? livesContainer;

    /// <summary>Writes the number of lives, where there is one.</summary>
    [Authored] public WorldText? livesText;

    /// <summary>A format with the lives as {0}; the plain number when left out.</summary>
    [Authored] public string livesFormatKey = "";

    /// <summary>The lives' format is a text key.</summary>
    [Authored] public bool localizeLivesFormatKey;

    /// <summary>Colours by the number of lives; they begin anew after the last.</summary>
    [Authored] public Colour[] colorByLives = [];

    private State _state;
    private State? _shown;

    public void UpdateHealthBar(IHealthBarClient client)
    {
        _state = new State(client.Health, client.HealthMax, client.Shield, client.HasLevel, client.Level + 1, client.HasLives, client.Lives);
        // Asked every frame for every fighter: texts are written only when something changed.
        if (_state != _shown) Refresh();
    }

    public void Refresh()
    {
        long sum = (long)_state.HealthMax + _state.Shield;
        SetWidth(sum < 1 ? 0 : Math.Clamp((float)_state.HealthMax / sum, 0, 1));
        slider.Amount = _state.HealthMax < 1 ? 0 : Math.Clamp((float)_state.Health / _state.HealthMax, 0, 1);
        RefreshParts();
        _shown = _state;
    }

    /// <summary>A full bar of a part of the width.</summary>
    public void Refresh(float normal)
    {
        SetWidth(normal);
        slider.Amount = 1;
        RefreshParts();
        _shown = null;
    }

    /// <summary>Lives are written so wherever they stand: "812,400", then "1.2M".</summary>
    public static string Write(long life) => life > LongestExact ? NumberAbbreviation.Tenths.FormatDown(life) : life.ToString("N0", CultureInfo.InvariantCulture);

    public void RefreshHealthLabel()
    {
        if (healthLabel == null) return;
        healthLabel.Owner.ActiveSelf = showHealthLabel;
        if (showHealthLabel) healthLabel.Text.Text = $"{Write(_state.Health)} / {Write(_state.HealthMax)}";
    }

    public void RefreshLevel()
    {
        if (hasLevelComponents) Show(levelContainer!, levelText!, _state.HasLevel, _state.Level, levelFormatKey, localizeLevelFormatKey);
    }

    public void RefreshLives()
    {
        if (hasLivesComponents) Show(livesContainer!, livesText!, _state.HasLives && _state.Lives > 0, _state.Lives, livesFormatKey, localizeLivesFormatKey);
    }

    public void RefreshColorByLives()
    {
        if (colorByLives.Length > 0 && foreground != null) foreground.Colour = colorByLives[Math.Max(0, _state.Lives) % colorByLives.Length];
    }

    protected override ISceneObjectPool<HealthBar> GetSceneObjectPool() => HealthBarBank.Instance;

    /// <summary>A used bar starts empty again.</summary>
    protected override void OnEnableRoutine()
    {
        slider.Amount = 0;
        SetWidth(1);
        (_state, _shown) = (new State(100, 100, 0, false, 0, false, 0), null);
        if (healthLabel != null) healthLabel.Text.Text = "";
        RefreshLevel();
        RefreshLives();
        animator?.Rebind();
    }

    private static void Show(SceneObject container, WorldText label, bool isShown, int value, string format, bool isKey)
    {
        container.ActiveSelf = isShown;
        if (isShown && isKey && format != "") format = Localization.Get(format);
        label.Text.Text = !isShown ? "" : format == "" ? value.ToString(CultureInfo.InvariantCulture) : string.Format(CultureInfo.InvariantCulture, format, value);
    }

    private void SetWidth(float part) => rectTransform.Transform.Scale = new Vector3(part, 1, 1);

    private void RefreshParts()
    {
        RefreshHealthLabel();
        RefreshLevel();
        RefreshLives();
        RefreshColorByLives();
    }

    private readonly record struct State(int Health, int HealthMax, int Shield, bool HasLevel, int Level, bool HasLives, int Lives);
}

public sealed class HealthBarBank : AbstractSceneObjectBank<HealthBarBank, HealthBar>, IPingSender
{
    public override void Clear()
    {
        base.Clear();
        PingSystem.Ping(this, new HealthBarBankClearEvent());
    }
}
