using Corvane.EngineTools.AnimatorHelper;
using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.GameModes;

/// <summary>What a battle shows for its fighters: health bars, numbers, names and celebrations.</summary>
public abstract partial class GameMode
{
    /// <summary>
    /// Parts of the party's full health: a victory with at most Narrow of it left is narrow, one with at least Easy left is easy.
    /// </summary>
    private const float Narrow = 0.2f, Easy = 0.97f;

    /// <summary>Health bar of party members; none when left out.</summary>
    [Authored] public HealthBar? playerHealthBar;

    /// <summary>Health bar of common foes; none when left out.</summary>
    [Authored] public HealthBar? creepHealthBar;

    /// <summary>Health bar of bosses; none when left out.</summary>
    [Authored] public HealthBar? bossHealthBar;

    /// <summary>Whether the health bars of party members show levels.</summary>
    [Authored] public bool showPlayerLevel;

    /// <summary>Whether the health bars of common foes show levels.</summary>
    [Authored] public bool showCreepLevel;

    /// <summary>Whether the health bars of bosses show levels.</summary>
    [Authored] public bool showBossLevel;

    /// <summary>Number that rises over a fighter that is hit; none when left out.</summary>
    [Authored] public FloatingText? normalDamageText;

    /// <summary>Number that rises over a party member that is hit; the same as for foes when left out.</summary>
    [Authored] public FloatingText? playerDamageText;

    /// <summary>Number that rises over a fighter that is hit critically; none when left out.</summary>
    [Authored] public FloatingText? criticalDamageText;

    /// <summary>Number for hits that a shield absorbs completely; normalDamageText when left out.</summary>
    [Authored] public FloatingText? shieldText;

    /// <summary>Particles on a fighter whose shield absorbs a hit.</summary>
    [Authored] public SkillImpactVisualAsset? shieldVisual;

    /// <summary>Number that rises over a fighter that is healed; none when left out.</summary>
    [Authored] public FloatingText? healText;

    /// <summary>New level that rises over a hero that gains one; none when left out.</summary>
    [Authored] public FloatingText? levelText;

    /// <summary>Name of a boss in the sky when it appears; none when left out.</summary>
    [Authored] public FloatingText? bossNameText;

    /// <summary>Whether fighters show signs of the stage's modifiers.</summary>
    [Authored] public bool showModifierVisuals;

    /// <summary>Whether the sign of a helpful modifier is shown.</summary>
    [Authored] public bool showBuffModifierVisuals;

    /// <summary>Whether the sign of a harmful modifier is shown.</summary>
    [Authored] public bool showNuffModifierVisuals;

    /// <summary>
    /// Text keys of the praise after a boss's fall: for a usual victory, for a narrow one, and for one that cost almost no health.
    /// </summary>
    [Authored] public string victoryTextKey = "Trial.Victory", narrowVictoryTextKey = "Trial.Victory.Narrow", easyVictoryTextKey = "Trial.Victory.Easy";

    private int _announcedWave = -1;

    /// <summary>Numbers and words over the fighters.</summary>
    public BattleNumbers Numbers => field ??= new BattleNumbers(this);

    /// <summary>Whether foes are hit until the time is up and can't be killed. Their health and shield say nothing then.</summary>
    public bool IsForDamage => Stage?.Definition.victoryOnTimeOut == true;

    /// <summary>Returns the template of a fighter's health bar; null for none.</summary>
    public HealthBar? GetHealthBar(CharacterGameObject character)
    {
        if (character.isPlayerCharacter) return playerHealthBar;
        if (IsForDamage) return null;
        return character.isBoss ? bossHealthBar : creepHealthBar;
    }

    /// <summary>Shows the name of the current wave's boss, once for each wave.</summary>
    public void AnnounceBoss()
    {
        if (_announcedWave == _waveIndex) return;
        _announcedWave = _waveIndex;
        if (Wave.FirstOrDefault(static c => c is { isBoss: true, isLive: true }) is not { } boss) return;
        if (bossNameText != null) Numbers.AddInSky(bossNameText, Localization.Get(boss.type.NameKey));
        PingSystem.Ping(Slot, new BossComesEvent(boss));
    }

    /// <summary>Returns the text key of the praise for the victory.</summary>
    public string PraiseVictory()
    {
        if (IsForDamage) return victoryTextKey;
        var (left, full, standing, came) = (0L, 0L, 0, 0);
        foreach (var hero in PlayerCharacters)
            if (hero != null) (left, full, standing, came) = (left + hero.Health, full + hero.HealthUnhurt, standing + (hero.isLive ? 1 : 0), came + 1);
        // The last survivor may have been healed since, so its health alone doesn't tell a narrow victory.
        return left <= full * Narrow || standing == 1 && came > 1 ? narrowVictoryTextKey : left >= full * Easy ? easyVictoryTextKey : victoryTextKey;
    }

    /// <summary>Lets the survivors of the winning side cheer, and removes the effects of both sides so that nobody is hurt any more.</summary>
    public void Cheer(bool isVictory)
    {
        Numbers.Hush();
        Numbers.ClearSky();
        foreach (var character in PlayerCharacters.Concat(Wave))
        {
            if (character is not { isLive: true }) continue;
            character.DiscardAllEffects();
            if (character.isPlayerCharacter == isVictory) character.Cheer();
        }
    }

    /// <summary>Plays an animation on the fallen party members.</summary>
    public void PlayFallen(AnimatorStateNameAsset? animation)
    {
        if (animation == null) return;
        foreach (var character in PlayerCharacters)
            if (character is { isLive: false }) character.PlayAnimation(animation.Value);
    }
}
