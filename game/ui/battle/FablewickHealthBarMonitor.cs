/*
 * Spawn events register a fighter together with the bar that its game mode names, and CreateData
 * takes that bar from the bank. Registry then links the fighter to its data, through which
 * SetVisible finds the bar when a foe spawns or a wave changes. The data's Update copies the
 * fighter's state and position to the bar, and Dispose releases it. A kill, a death or a release
 * unregisters the fighter, while clearing the bank clears the registry.
 */
using Corvane.EngineTools.GameObjectHelper;

namespace Wendmoor.Fablewick.UI;

/// <summary>
/// Gives every fighter a health bar that follows them. Foes of later waves, and their bars, are hidden until their wave begins.
/// </summary>
public sealed class FablewickHealthBarMonitor : AbstractCharacterGameObjectMonitor<FablewickHealthBarMonitor, FablewickHealthBarMonitorData, HealthBar?>
{
    /// <summary>
    /// Refuses a null bar, which CreateData relies on when it uses the request without a check.
    /// </summary>
    protected override bool Validate(HealthBar? request) => request != null;

    protected override FablewickHealthBarMonitorData CreateData(CharacterGameObject character, HealthBar? request)
    {
        var bar = HealthBarBank.Instance.Get(request!, character.GetHealthBarPosition(), Quaternion.Identity, Vector3.One);
        bar.Go.ActiveSelf = true;
        bar.Go.Name = $"{bar.PoolName} ({character.Name})";
        bar.Refresh(1);
        return new FablewickHealthBarMonitorData(character, bar);
    }

    protected override void OnAwakeRoutine()
    {
        base.OnAwakeRoutine();
        Listen<PlayerCharacterSpawnEvent>(OnPlayerSpawn);
        Listen<EnemyCharacterSpawnedEvent>(OnEnemySpawned);
        Listen<WaveChangedEvent>(OnWaveChanged);
        Listen<CharacterKillEvent>(OnKill);
        Listen<CharacterDeadEvent>(OnDead);
        Listen<CharacterGameObjectReleasedEvent>(OnReleased);
        Listen<HealthBarBankClearEvent>(OnBankClear);
    }

    private bool OnPlayerSpawn(PlayerCharacterSpawnEvent e)
    {
        Register(e.GameObject, e.GameObject.genericMode!.GetHealthBar(e.GameObject));
        return false;
    }

    private bool OnEnemySpawned(EnemyCharacterSpawnedEvent e)
    {
        Register(e.GameObject, e.Mode.GetHealthBar(e.GameObject));
        // Must follow Register, because CreateData switches the bar on and SetVisible finds it
        // through Registry. Wave index 0 stays visible, while 1 or higher hides both foe and bar.
        SetVisible(e.GameObject, e.WaveIndex == 0);
        return true;
    }

    private bool OnWaveChanged(WaveChangedEvent e)
    {
        if (!GameSlotFactory.Instance.Instances.TryGetValue(e.GameSlotId, out var slot)) return false;
        foreach (var character in slot.Manager!.Wave) SetVisible(character, true);
        return true;
    }

    private bool OnKill(CharacterKillEvent e) => Forget(e.Damage.Target);

    private bool OnDead(CharacterDeadEvent e) => Forget(e.Damage.Target);

    private bool OnReleased(CharacterGameObjectReleasedEvent e) => Forget(e.GameObject);

    private bool OnBankClear(HealthBarBankClearEvent e)
    {
        Clear();
        return true;
    }

    private bool Forget(CharacterGameObject character)
    {
        Unregister(character);
        return true;
    }

    private void SetVisible(CharacterGameObject character, bool value)
    {
        character.Go.ActiveSelf = value;
        // A fighter without an entry in Registry is still shown or hidden, just without a bar.
        if (Registry.TryGetValue(character, out var data)) data.Bar.Go.ActiveSelf = value;
    }
}

/// <summary>The health bar of one fighter.</summary>
public readonly struct FablewickHealthBarMonitorData(CharacterGameObject character, HealthBar bar) : ICharacterGameObjectMonitorData
{
    public HealthBar Bar => bar;

    public void Update()
    {
        // A foe waiting for its wave is inactive, so its bar isn't updated until SetVisible has
        // switched both on.
        if (!character.Go.IsActive || !bar.Go.IsActive) return;
        bar.UpdateHealthBar(character);
        bar.Pivot.WorldPosition = character.GetHealthBarPosition();
    }

    public void Dispose() => bar.Release();
}
