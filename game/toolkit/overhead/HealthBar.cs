using Corvane.EngineTools.SceneObjectBankSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>Sent when the bank of health bars has been cleared. Bars that are still referenced don't exist any more.</summary>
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

/// <summary>The health bar of a fighter. A shield shortens the bar to the part that full health has in the sum of both.</summary>
public sealed class HealthBar : AbstractGameObjectController<HealthBar>
{
    private const int LongestExact = 999_999;

    /// <summary>Plays the bar's animations; may be left out.</summary>
    [Authored] public Animator? animator;

    /// <summary>Object that contains the bar and is narrowed by a shield. Its origin is the end that stays in place.</summary>
    [Authored(Required = true)] public SceneObject rectTransform;

    /// <summary>Bar that is filled by the fighter's remaining health.</summary>
    [Authored(Required = true)] public WorldBar slider;

    /// <summary>Part whose colour depends on the number of lives.</summary>
    [Authored] public WorldDrawable? foreground;

    /// <summary>Whether the bar shows current and full health as numbers.</summary>
    [Authored] public bool showHealthLabel;

    /// <summary>Text with current and full health.</summary>
    [Authored] public WorldText? healthLabel;

    /// <summary>Whether the bar can show a level.</summary>
    [Authored] public bool hasLevelComponents;

    /// <summary>Object that is visible if the fighter has a level.</summary>
    [Authored] public SceneObject? levelContainer;

    /// <summary>Text with the level.</summary>
    [Authored] public WorldText? levelText;

    /// <summary>Format of the level, which is {0}; the plain number when left out.</summary>
    [Authored] public string levelFormatKey = "";

    /// <summary>Whether levelFormatKey is a text key rather than the format itself.</summary>
    [Authored] public bool localizeLevelFormatKey;

    /// <summary>Whether the bar can show the number of lives.</summary>
    [Authored] public bool hasLivesComponents;

    /// <summary>Object that is visible if the fighter has lives.</summary>
    [Authored] public SceneObject? livesContainer;

    /// <summary>Text with the number of lives.</summary>
    [Authored] public WorldText? livesText;

    /// <summary>Format of the number of lives, which is {0}; the plain number when left out.</summary>
    [Authored] public string livesFormatKey = "";

    /// <summary>Whether livesFormatKey is a text key rather than the format itself.</summary>
    [Authored] public bool localizeLivesFormatKey;

    /// <summary>Colours by the number of lives. After the last one, they start again.</summary>
    [Authored] public Colour[] colorByLives = [];

    private State _state;
    private State? _shown;

    public void UpdateHealthBar(IHealthBarClient client)
    {
        _state = new State(client.Health, client.HealthMax, client.Shield, client.HasLevel, client.Level + 1, client.HasLives, client.Lives);
        // Called in each frame for each fighter, so the texts are only written after a change.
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

    /// <summary>Shows a full bar with a part of the width (0 to 1).</summary>
    public void Refresh(float normal)
    {
        SetWidth(normal);
        slider.Amount = 1;
        RefreshParts();
        _shown = null;
    }

    /// <summary>Formats health for all screens, such as "812,400" or "1.2M".</summary>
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

    /// <summary>Resets a bar that has been used before.</summary>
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
