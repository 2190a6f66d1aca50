using Corvane.EngineTools.Components;
using Corvane.EngineTools.SimpleAudioSystem;
using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick.UI;

/// <summary>Battles are heard, but only the one that the player looks at, and never more than a few sounds a second.</summary>
public sealed class BattleSoundMonitor : AbstractSingleton<BattleSoundMonitor>
{
    /// <summary>Real seconds for which an answer to "what does the player look at" holds.</summary>
    private const double LookSeconds = 0.25;

    /// <summary>Where the screen is looked at, from its upper edge; the first battle found counts.</summary>
    private static readonly float[] Gazes = [0.2f, 0.4f, 0.6f];

    /// <summary>What a hit sounds like; each is heard in its turn.</summary>
    [Authored] public AudioData[] hits = [];

    /// <summary>Critical hits, in turn.</summary>
    [Authored] public AudioData[] criticals = [];

    /// <summary>How much higher or lower each sound is, in turn: 1 leaves it as it is.</summary>
    [Authored] public float[] pitches = [1];

    /// <summary>A shield holds a hit off.</summary>
    [Authored] public AudioData? block;

    /// <summary>Heard when somebody is healed; nothing when left out.</summary>
    [Authored] public AudioData? heal;

    /// <summary>A cast, by the caster's element.</summary>
    [Authored] public Dictionary<Element, AudioData> casts = [];

    /// <summary>Heard when a foe falls; nothing when left out.</summary>
    [Authored] public AudioData? foeFalls;

    /// <summary>Heard when one of the party falls; nothing when left out.</summary>
    [Authored] public AudioData? heroFalls;

    /// <summary>Heard when a boss comes into sight; nothing when left out.</summary>
    [Authored] public AudioData? bossComes;

    /// <summary>A boss is beaten.</summary>
    [Authored] public AudioData? victory;

    /// <summary>The party is beaten.</summary>
    [Authored] public AudioData? defeat;

    /// <summary>A hero rises, wherever the player looks, and however loud the battle is.</summary>
    [Authored] public AudioData? levelUp;

    /// <summary>How loud lanes are beside other battles: they go on for hours.</summary>
    [Authored(Min = 0, Max = 1)] public float laneVolume = 0.7f;

    /// <summary>No more sounds a second; hits leave the last two places to rarer ones.</summary>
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

    /// <summary>A lane meets the same foes again and again, with the same end.</summary>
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

    /// <summary>False when there is too much to hear already.</summary>
    private bool Play(AudioData? sound, float volume = 1, int placesLeft = 0)
    {
        while (_started.TryPeek(out double first) && first <= Clock.RealSeconds - 1) _started.Dequeue();
        if (sound == null || _started.Count >= mostPerSecond - placesLeft || SoundEffectManager.Instance?.Play(sound, pitches[_turn % pitches.Length], volume) != true) return false;
        _started.Enqueue(Clock.RealSeconds);
        _turn++;
        return true;
    }
}
