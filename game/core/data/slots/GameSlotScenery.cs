/*
 * Holds the lane's camera, landscape and weather objects, and the running figures of its battle.
 * InitializeScenery has to run first: it creates RuntimeData, which the figure properties read
 * without a null check, and the camera, which the landscape and the weather need. SetSpecDirty
 * only marks the stats as outdated; OnLateUpdate or the next read of BattleScore, whichever comes
 * first, recalculates them. Damage arrives as events in OnDamageApply and ends up in
 * SetDamageTotal.
 */
using Corvane.Halcyte.Components;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>The lane's camera, landscape and weather, and the figures of its battle.</summary>
public sealed partial class GameSlot
{
    public bool HasCamera => Camera != null;
    public ThemeCamera? Camera { get; private set; }
    public bool HasTheme => Theme != null;
    public ThemeGameObject? Theme { get; private set; }
    public bool HasWeather => Weather != null;
    public WeatherGameObject? Weather { get; private set; }

    public GameSlotRuntimeData RuntimeData { get; private set; } = null!;

    /// <summary>Battle score of the party. Recalculated here if it is outdated, because hidden lanes aren't updated each frame.</summary>
    public int BattleScore
    {
        get
        {
            if (IsInitialized && IsSpecDirty) RecalculateSpec();
            return RuntimeData.battleScore;
        }
    }

    public long DamageTotal => RuntimeData.damageTotal;
    public long HealTotal => RuntimeData.healTotal;
    public float TimeLimit => RuntimeData.timeLimit;
    public float TimeElapsed => RuntimeData.timeElapsed;
    public float TimeRemaining => RuntimeData.timeRemaining;
    public bool IsSpecDirty { get; private set; }

    /// <summary>
    /// Created at first access, so OnDispose can end it even if nothing has been subscribed yet.
    /// </summary>
    private PingSubscriptions Subscriptions => field ??= new(this);

    /// <summary>
    /// Needs the camera and a level with a theme prefab. Dispose the previous theme first, because
    /// its reference is overwritten here without destroying the object.
    /// </summary>
    public void InstantiateTheme(GameStageLevel level)
    {
        var template = level.ThemePrefab!;
        Theme = template.Copy(Owner);
        Theme.Go.Name = template.Go.Name;
        TransformExtensions.ResetLocalTransform(Theme.Pivot);
        // Drops any local offset the camera still has before the new theme takes it over.
        TransformExtensions.ResetLocalTransform(Camera!.Pivot);
        Theme.SetCamera(Camera, level);
        PingSystem.Ping(this, new GameSlotSetThemeEvent(Id, Theme));
    }

    public void DisposeTheme()
    {
        // Announced before the destruction, so that listeners still receive the existing object.
        PingSystem.Ping(this, new GameSlotUnsetThemeEvent(Id, Theme!));
        Theme!.Go.Destroy();
        Theme = null;
    }

    public void InstantiateWeather(GameStageLevel level)
    {
        var template = level.WeatherGameObjectPrefab!;
        Weather = template.Copy(Owner);
        Weather.Go.Name = template.Go.Name;
        TransformExtensions.ResetLocalTransform(Weather.Pivot);
        // Weather without a parallax container skips this step.
        Weather.Go.Get<ParallaxFollowerContainer>()?.Initialize(Camera!, GetStage()!.Definition.mode.CameraPositionOffset);
        PingSystem.Ping(this, new GameSlotSetWeatherEvent(Id, Weather));
    }

    public void DisposeWeather()
    {
        PingSystem.Ping(this, new GameSlotUnsetWeatherEvent(Id, Weather!));
        Weather!.Go.Destroy();
        Weather = null;
    }

    public void ResetDamageTotal()
    {
        RuntimeData.damageTotal = RuntimeData.healTotal = 0;
        PingSystem.Ping(this, new GameSlotRuntimeDataChangedEvent(Id));
    }

    /// <summary>
    /// Adds to one of two separate sums: with 300 damage and 100 healing so far, a heal of 20 makes
    /// the healing 120 and leaves the damage at 300.
    /// </summary>
    public void AddDamageTotal(long amount, bool isHeal) => SetDamageTotal(amount + (isHeal ? HealTotal : DamageTotal), isHeal);

    public void SetDamageTotal(long newValue, bool isHeal)
    {
        if (isHeal) RuntimeData.healTotal = newValue;
        else RuntimeData.damageTotal = newValue;
        PingSystem.Ping(this, new GameSlotRuntimeDataChangedEvent(Id));
    }

    /// <summary>Recalculates the stats of the lane's characters, its battle score, and the stats of the current fighters.</summary>
    public void RecalculateSpec()
    {
        // Cleared first, so that reading BattleScore during the recalculation doesn't start it
        // again, and a SetSpecDirty call meanwhile leads to another pass.
        IsSpecDirty = false;
        foreach (var character in this.GetCharacters()) character?.RecalculateSpec();
        RuntimeData.battleScore = CharacterFactory.Instance.playerCharacterSpecCalculator.GetBattleScore(this);
        if (Manager is not { } manager) return;
        foreach (var battler in manager.PlayerCharacters)
            if (battler != null && RosterContainerExtensions.FindCharacter(battler.ownerId) is { } character) battler.InitializeSpec(character, false);
        PingSystem.Ping(this, new GameSlotRuntimeDataChangedEvent(Id));
    }

    public void SetSpecDirty() => IsSpecDirty = true;

    internal void ResetTimer(float timeLimit) => (RuntimeData.timeRemaining, RuntimeData.timeLimit, RuntimeData.timeElapsed) = (timeLimit, timeLimit, 0);

    internal void AddElapsedTime(float deltaTime)
    {
        RuntimeData.timeElapsed += deltaTime;
        // Derived from the limit instead of counted down, so both times always add up to it: limit
        // 90, elapsed 30.5, remaining 59.5. It isn't clamped; without a limit it is -5 after 5
        // seconds.
        RuntimeData.timeRemaining = TimeLimit - TimeElapsed;
    }

    protected override void OnLateUpdate()
    {
        if (IsInitialized && IsSpecDirty) RecalculateSpec();
    }

    private void InitializeScenery()
    {
        Transform.WorldPosition = Definition.position;
        RuntimeData = new GameSlotRuntimeData(Definition);
        Subscriptions.Listen<DamageAppliedEvent>(OnDamageApply);
        Camera = Definition.cameraTemplate.Copy(Owner);
        (Camera.Pivot.Position, Camera.Pivot.Rotation) = (Vector3.Zero, Quaternion.Identity);
        PingSystem.Ping(this, new GameSlotSetCameraEvent(Id, Camera));
    }

    private void DisposeCamera()
    {
        PingSystem.Ping(this, new GameSlotUnsetCameraEvent(Id, Camera!));
        Camera!.Go.Destroy();
        Camera = null;
    }

    /// <summary>Adds up the damage and healing that the lane's own party does.</summary>
    private bool OnDamageApply(DamageAppliedEvent data)
    {
        var damage = data.Damage;
        // Counts only while the battle is playing, and only if the caster belongs to this lane and
        // to the player's side.
        if (Manager is not { IsPlaying: true } || damage.Caster.genericMode?.Slot != this || !damage.Caster.isPlayerCharacter) return false;
        // Stages opt in to recording; a missing stage counts as no.
        if (GetStage()?.Definition.letSlotRecordDamageTotal != true) return false;
        AddDamageTotal(damage.AmountTotal, damage.IsHeal);
        return true;
    }
}
