using Corvane.EngineTools.Components;
using Corvane.EngineTools.SimpleAudioSystem;
using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick.UI;

/// <summary>Plays the sounds of battles, but only of the one that the player looks at, and only a few sounds per second.</summary>
public sealed class BattleSoundMonitor : AbstractSingleton<BattleSoundMonitor>
{
    /// <summary>Time, in real seconds, after which the battle that the player looks at is determined again.</summary>
    private const double LookSeconds = 0.25;

    /// <summary>
    /// Heights at which a battle is looked for in the middle of the screen, as parts of its height from the upper edge. The first battle
    /// found counts.
    /// </summary>
    private static readonly float[] Gazes = [0.2f, 0.4f, 0.6f];

    /// <summary>Sounds of hits, played in turn.</summary>
    [Authored] public AudioData[] hits = [];

    /// <summary>Sounds of critical hits, played in turn.</summary>
    [Authored] public AudioData[] criticals = [];

    /// <summary>Pitches of the sounds, used in turn. 1 leaves a sound as it is.</summary>
    [Authored] public float[] pitches = [1];

    /// <summary>Sound of a hit that is held off by a shield. None when left out.</summary>
    [Authored] public AudioData? block;

    /// <summary>Sound of healing. None when left out.</summary>
    [Authored] public AudioData? heal;

    /// <summary>Sounds of cast skills, by the caster's element.</summary>
    [Authored] public Dictionary<Element, AudioData> casts = [];

    /// <summary>Sound of a falling foe. None when left out.</summary>
    [Authored] public AudioData? foeFalls;

    /// <summary>Sound of a falling party member. None when left out.</summary>
    [Authored] public AudioData? heroFalls;

    /// <summary>Sound of a boss that comes into sight. None when left out.</summary>
    [Authored] public AudioData? bossComes;

    /// <summary>Sound of a victory over a boss. None when left out.</summary>
    [Authored] public AudioData? victory;

    /// <summary>Sound of a defeat. None when left out.</summary>
    [Authored] public AudioData? defeat;

    /// <summary>
    /// Sound of a hero's new level. It is played wherever the player looks, even if there are already too many battle sounds.
    /// </summary>
    [Authored] public AudioData? levelUp;

    /// <summary>Volume of lanes compared with other battles. Lanes are quieter because they go on for hours.</summary>
    [Authored(Min = 0, Max = 1)] public float laneVolume = 0.7f;

    /// <summary>Largest number of sounds per second. Hits leave the last two to rarer sounds.</summary>
    [Authored(Min = 3)] public int mostPerSecond = 6;

    private readonly Queue<double> _started = new();
    private readonly HashSet<(bool IsVictory, string StageId, int Level)> _announced = [];
    private GameSlot? _seen;
    private double _looksAgainAt;
    private int _turn;

    protected override void OnAwakeRoutine()
    {
        Listen<DamageAppliedEvent>(OnDamageApplied);
        Listen<CharacterSkillCastedEvent>(OnSkillCast);
        Listen<CharacterKillEvent>(OnKill);
        Listen<BossComesEvent>(OnBossComes);
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
        Listen<CharacterLevelChangedEvent>(OnLevelChanged);
    }

    private bool OnDamageApplied(DamageAppliedEvent e)
    {
        var damage = e.Damage;
        if (damage.IsDot || damage.IsReactive) return false;
        var target = damage.Target;
        if (damage.IsHeal) return Play(heal, target);
        if (damage.IsShielded) return Play(block, target, 2);
        return damage.IsCritical ? Play(InTurn(criticals), target) : Play(InTurn(hits), target, 2);
    }

    private bool OnSkillCast(CharacterSkillCastedEvent e) =>
        !e.Skill.IsPassive && e.Skill != e.Character.Attack?.Skill && e.Character.element is { } element && Play(casts.GetValueOrDefault(element), e.Character);

    private bool OnKill(CharacterKillEvent e) => Play(e.Damage.Target.isPlayerCharacter ? heroFalls : foeFalls, e.Damage.Target);

    private bool OnBossComes(BossComesEvent e) => Play(bossComes, e.Boss);

    private bool OnPlayEnded(GameSlotPlayEndedEvent e) =>
        GameSlotFactory.Instance.Instances.TryGetValue(e.GameSlotId, out var slot) && IsSeen(slot) && (!e.IsVictory || e.GameStageLevel!.BossVariantCount > 0)
        && IsNews(slot, e) && Play(e.IsVictory ? victory : defeat, VolumeOf(slot));

    private bool OnLevelChanged(CharacterLevelChangedEvent e) => e.LevelChangedAmount > 0 && levelUp != null && SoundEffectManager.Instance?.Play(levelUp) == true;

    /// <summary>
    /// Returns whether the end of a battle is worth a sound. Lanes fight the same battles again and again, so each result is heard only
    /// once there.
    /// </summary>
    private bool IsNews(GameSlot slot, GameSlotPlayEndedEvent e) =>
        !GameSlotExtensions.IsTourSlot(slot) || _announced.Add((e.IsVictory, e.GameStageLevel!.StageId, e.GameStageLevel.StageLevel));

    private float VolumeOf(GameSlot slot) => GameSlotExtensions.IsTourSlot(slot) ? laneVolume : 1;

    private bool IsSeen(GameSlot slot)
    {
        if (Clock.RealSeconds >= _looksAgainAt) (_seen, _looksAgainAt) = (Look(), Clock.RealSeconds + LookSeconds);
        return slot == _seen || slot.Manager is IFullscreenGameMode;
    }

    private static GameSlot? Look()
    {
        var screen = Application.ScreenSize;
        foreach (float gaze in Gazes)
            if (Pointer.HitTest(new Vector2(screen.X / 2, screen.Y * gaze))?.GetAbove<GameSlotContextHolder>()?.GameSlot is { } slot) return slot;
        return null;
    }

    private AudioData? InTurn(AudioData[] variants) => variants.Length == 0 ? null : variants[_turn % variants.Length];

    private bool Play(AudioData? sound, CharacterGameObject fighter, int placesLeft = 0) =>
        fighter.genericMode?.Slot is { } slot && IsSeen(slot) && Play(sound, VolumeOf(slot), placesLeft);

    /// <summary>Plays a sound, unless there have already been too many within the last second. Returns whether it is played.</summary>
    private bool Play(AudioData? sound, float volume = 1, int placesLeft = 0)
    {
        while (_started.TryPeek(out double first) && first <= Clock.RealSeconds - 1) _started.Dequeue();
        if (sound == null || _started.Count >= mostPerSecond - placesLeft || SoundEffectManager.Instance?.Play(sound, pitches[_turn % pitches.Length], volume) != true) return false;
        _started.Enqueue(Clock.RealSeconds);
        _turn++;
        return true;
    }
}
