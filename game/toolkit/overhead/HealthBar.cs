using System.Globalization;
using System.Numerics;
using Corvane.EngineTools.GameEventSystem;
using Corvane.EngineTools.LocalizationSystem;
using Corvane.EngineTools.SceneObjectBankSystem;
using Engine;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>The bar bank was cleared: bars that someone still holds are gone.</summary>
public readonly record struct HealthBarBankClearEvent;

/// <summary>What a health bar shows.</summary>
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

/// <summary>A small object beside the bar with a text of its own: level, lives.</summary>
public sealed class HealthBarBadge
{
    /// <summary>Shown and hidden.</summary>
    [Authored(Required = true)] public SceneObject? container;

    /// <summary>The number.</summary>
    [Authored(Required = true)] public WorldText? text;

    /// <summary>A format with the number as {0}; the plain number when left out.</summary>
    [Authored] public string formatKey = "";

    /// <summary>The format is a text key.</summary>
    [Authored] public bool localizeFormatKey;

    public void Show(bool isShown, int value)
    {
        container!.ActiveSelf = isShown;
        if (!isShown) return;
        string format = formatKey == "" || !localizeFormatKey ? formatKey : Localization.Get(formatKey);
        text!.Text.Text = format == "" ? value.ToString(CultureInfo.InvariantCulture) : string.Format(CultureInfo.InvariantCulture, format, value);
    }
}

/// <summary>Life over or under a fighter. A shield shortens the bar to the part that health has of both.</summary>
public sealed class HealthBar : AbstractGameObjectController<HealthBar>
{
    /// <summary>Its own animations.</summary>
    [Authored] public Animator? animator;

    /// <summary>The fill.</summary>
    [Authored(Required = true)] public WorldBar? slider;

    /// <summary>Writes health and its maximum.</summary>
    [Authored] public WorldText? healthLabel;

    /// <summary>Shows the level.</summary>
    [Authored] public HealthBarBadge? level;

    /// <summary>Shows the lives.</summary>
    [Authored] public HealthBarBadge? lives;

    /// <summary>The fill's colours by the number of lives.</summary>
    [Authored] public Colour[] colorByLives = [];

    private int _health, _healthMax, _shield, _level, _lives;
    private bool _hasLevel, _hasLives;

    public void UpdateHealthBar(IHealthBarClient client)
    {
        var state = (client.Health, client.HealthMax, client.Shield, client.HasLevel, client.Level + 1, client.HasLives, client.Lives);
        if (state == (_health, _healthMax, _shield, _hasLevel, _level, _hasLives, _lives)) return;
        (_health, _healthMax, _shield, _hasLevel, _level, _hasLives, _lives) = state;
        Refresh();
    }

    public void Refresh()
    {
        int sum = _healthMax + _shield;
        SetWidth(sum < 1 ? 0 : Math.Clamp((float)_healthMax / sum, 0, 1));
        slider!.Amount = _healthMax < 1 ? 0 : Math.Clamp((float)_health / _healthMax, 0, 1);
        RefreshTexts();
    }

    /// <summary>A full bar of a part of the width.</summary>
    public void Refresh(float normal)
    {
        SetWidth(normal);
        slider!.Amount = 1;
        RefreshTexts();
    }

    public void RefreshHealthLabel()
    {
        if (healthLabel != null) healthLabel.Text.Text = string.Create(CultureInfo.InvariantCulture, $"{_health} / {_healthMax}");
    }

    public void RefreshLevel() => level?.Show(_hasLevel, _level);

    public void RefreshLives() => lives?.Show(_hasLives, _lives);

    public void RefreshColorByLives()
    {
        if (colorByLives.Length > 0) slider!.Colour = colorByLives[Math.Max(0, _lives) % colorByLives.Length];
    }

    protected override ISceneObjectPool<HealthBar> GetSceneObjectPool() => HealthBarBank.Instance;

    /// <summary>A used bar starts empty again.</summary>
    protected override void OnEnableRoutine()
    {
        slider!.Amount = 0;
        SetWidth(1);
        (_health, _healthMax, _shield, _level, _hasLevel, _hasLives) = (100, 100, 0, 0, false, false);
        if (healthLabel != null) healthLabel.Text.Text = "";
        RefreshLevel();
        RefreshLives();
        animator?.Rebind();
    }

    private void SetWidth(float part) => slider!.Transform.Scale = new Vector3(part, 1, 1);

    private void RefreshTexts()
    {
        RefreshHealthLabel();
        RefreshLevel();
        RefreshLives();
        RefreshColorByLives();
    }
}

public sealed class HealthBarBank : AbstractSceneObjectBank<HealthBarBank, HealthBar>, IPingSender
{
    public override void Clear()
    {
        base.Clear();
        PingSystem.Ping(this, new HealthBarBankClearEvent());
    }
}
