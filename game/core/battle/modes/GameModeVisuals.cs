using Corvane.EngineTools.AnimatorHelper;
using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.GameModes;

/// <summary>What a battle shows of its fighters: bars, numbers, names and cheers.</summary>
public abstract partial class GameMode
{
    /// <summary>With no more of its health the party has just made it; with so much it has hardly noticed the fight.</summary>
    private const float Narrow = 0.2f, Easy = 0.97f;

    /// <summary>The bar over each of the party; none when left out.</summary>
    [Authored] public HealthBar? playerHealthBar;

    /// <summary>The bar over each common foe; none when left out.</summary>
    [Authored] public HealthBar? creepHealthBar;

    /// <summary>The bar over a boss; none when left out.</summary>
    [Authored] public HealthBar? bossHealthBar;

    /// <summary>Bars of the party show levels.</summary>
    [Authored] public bool showPlayerLevel;

    /// <summary>Bars of foes show levels.</summary>
    [Authored] public bool showCreepLevel;

    /// <summary>Bars of bosses show levels.</summary>
    [Authored] public bool showBossLevel;

    /// <summary>Rises with the amount over whoever is hit; none when left out.</summary>
    [Authored] public FloatingText? normalDamageText;

    /// <summary>Numbers of hits on the party; those of all others when left out.</summary>
    [Authored] public FloatingText? playerDamageText;

    /// <summary>Rises with the amount of a critical hit; none when left out.</summary>
    [Authored] public FloatingText? criticalDamageText;

    /// <summary>Numbers of hits that a shield swallows.</summary>
    [Authored] public FloatingText? shieldText;

    /// <summary>Shown on whose shield does.</summary>
    [Authored] public SkillImpactVisualAsset? shieldVisual;

    /// <summary>Rises with the amount over whoever is healed; none when left out.</summary>
    [Authored] public FloatingText? healText;

    /// <summary>Rises with the new level over a hero who is raised; none when left out.</summary>
    [Authored] public FloatingText? levelText;

    /// <summary>The name of a boss, in the sky when he comes.</summary>
    [Authored] public FloatingText? bossNameText;

    /// <summary>Fighters show whom the stage favours or hinders.</summary>
    [Authored] public bool showModifierVisuals;

    /// <summary>The sign for those whom the stage favours.</summary>
    [Authored] public bool showBuffModifierVisuals;

    /// <summary>The sign for those whom the stage hinders.</summary>
    [Authored] public bool showNuffModifierVisuals;

    /// <summary>Text keys of the word when a boss has fallen; after a narrow fight, and after one that cost nothing.</summary>
    [Authored] public string victoryTextKey = "Trial.Victory", narrowVictoryTextKey = "Trial.Victory.Narrow", easyVictoryTextKey = "Trial.Victory.Easy";

    private int _announcedWave = -1;

    /// <summary>What the fighters suffer, and how they are healed.</summary>
    public BattleNumbers Numbers => field ??= new BattleNumbers(this);

    /// <summary>Foes are hit until the time is up, and can't be beaten: what is left of their life or shield says nothing.</summary>
    public bool IsForDamage => Stage?.Definition.victoryOnTimeOut == true;

    /// <summary>The bar that goes with that fighter; null for none.</summary>
    public HealthBar? GetHealthBar(CharacterGameObject character)
    {
        if (character.isPlayerCharacter) return playerHealthBar;
        if (IsForDamage) return null;
        return character.isBoss ? bossHealthBar : creepHealthBar;
    }

    /// <summary>A new wave is in sight: its boss is announced.</summary>
    public void AnnounceBoss()
    {
        if (_announcedWave == _waveIndex) return;
        _announcedWave = _waveIndex;
        if (Wave.FirstOrDefault(static c => c is { isBoss: true, isLive: true }) is not { } boss) return;
        if (bossNameText != null) Numbers.AddInSky(bossNameText, Localization.Get(boss.type.NameKey));
        PingSystem.Ping(Slot, new BossComesEvent(boss));
    }

    /// <summary>Text key of a word for the victory as it was.</summary>
    public string PraiseVictory()
    {
        if (IsForDamage) return victoryTextKey;
        var (left, full, standing, came) = (0L, 0L, 0, 0);
        foreach (var hero in PlayerCharacters)
            if (hero != null) (left, full, standing, came) = (left + hero.Health, full + hero.HealthUnhurt, standing + (hero.isLive ? 1 : 0), came + 1);
        // The last one standing may have been healed.
        return left <= full * Narrow || standing == 1 && came > 1 ? narrowVictoryTextKey : left >= full * Easy ? easyVictoryTextKey : victoryTextKey;
    }

    /// <summary>Whoever is left of the party, or of the wave, is glad, and nothing burns on.</summary>
    public void Cheer(bool isVictory)
    {
        Numbers.Hush();
        Numbers.ClearSky();
        foreach (var character in isVictory ? PlayerCharacters : Wave)
        {
            if (character is not { isLive: true }) continue;
            character.DiscardAllEffects();
            character.Cheer();
        }
    }

    /// <summary>Whoever has fallen of the party does that.</summary>
    public void PlayFallen(AnimatorStateNameAsset? animation)
    {
        if (animation == null) return;
        foreach (var character in PlayerCharacters)
            if (character is { isLive: false }) character.PlayAnimation(animation.Value);
    }
}
