namespace Stellan.Beta;

// A battle room from its first blow to its end.
public sealed partial class RoguelikeRoomSaveData
{
    /// <summary>The stage's own level, the same for every room of that floor.</summary>
    public GameStageLevel GetStageLevel() => Settings.stage[li];

    /// <summary>Sends the party in. A room that is won, or isn't the one entered last, stays as it is.</summary>
    public void StartBattleRoomRound()
    {
        if (!Module.CanFight(this)) return;
        // Those who fell last time may still be on their way out.
        Module.RemoveInvalidCharactersParty();
        if (!Module.HasCharacterParty())
        {
            UIMessageOverlay.ShowRefusal(Settings.partyEmptyMessageKey);
            return;
        }
        var level = GetStageLevel();
        level.OverrideTheme(this);
        level.OverrideWeather(this);
        level.OverrideElement(this);
        level.OverrideModifiers(this);
        level.OverrideWaves(this);
        Module.Fight(level);
        PingSystem.Ping(Module, new RoguelikeBattleStartedEvent());
    }

    public void SetBattleRoomVictory()
    {
        PingSystem.Ping(Module, new RoguelikeBattleVictoryEvent());
        Module.RemoveInvalidCharactersParty();
        Module.AddRewards(rw);
        Module.SetNextRoomsAfterVictory();
    }

    /// <summary>Whoever fought has to rest. While somebody else stands, the same room can be tried again.</summary>
    public void SetBattleRoomDefeat()
    {
        // Those who stand when time runs out are worn out as well: with healers nobody would fall, and the run never end.
        foreach (var hero in Module.Party!) hero?.SetHealthPercent(0);
        PingSystem.Ping(Module, new RoguelikeBattleDefeatEvent());
        // Otherwise a restart would raise the fallen.
        Module.Store(null);
        if (!Module.HasStandingCharacter) CreateDefeatRoom(fi).Select();
    }
}

/// <summary>Makes a stage's level the battle of a room.</summary>
public static class RoguelikeBattleRoomExtensions
{
    /// <summary>Null for one that the game no longer has.</summary>
    public static RoguelikeBattleVariationAsset? GetVariation(this RoguelikeRoomSaveData room) => SettingHub.I.roguelike.battle.Find(room.vi);

    public static void OverrideTheme(this GameStageLevel level, RoguelikeRoomSaveData room) => level.ThemePrefab = SimpleCollectionTools.Pick(room.GetVariation()!.themes);

    public static void OverrideWeather(this GameStageLevel level, RoguelikeRoomSaveData room) => level.WeatherGameObjectPrefab = SimpleCollectionTools.Pick(room.GetVariation()!.weathers);

    public static void OverrideElement(this GameStageLevel level, RoguelikeRoomSaveData room) => level.Element = room.GetElement();

    public static void OverrideModifiers(this GameStageLevel level, RoguelikeRoomSaveData room) => level.Modifiers = room.md.Count > 0 ? room.GetVariation()!.GetModifiers(room.md) : null;

    /// <summary>The variation's foes come, in the numbers and with the strength of the level.</summary>
    public static void OverrideWaves(this GameStageLevel level, RoguelikeRoomSaveData room)
    {
        var variation = room.GetVariation()!;
        foreach (var foe in level.Waves.SelectMany(static w => w).OfType<EnemyCharacterSpawnData>())
        {
            if (!foe.isBoss) foe.asset = SimpleCollectionTools.Pick(variation.creeps)!;
            else if (SimpleCollectionTools.Pick(variation.bosses) is { } boss) (foe.asset, foe.scale) = (boss.character, boss.scale);
            foe.element = level.Element;
            // The names are those of the stage's own foes.
            foe.spriteNames = null;
        }
        level.BossVariantCount = variation.bosses.Length;
    }

    public static Element? GetElement(this RoguelikeRoomSaveData room) => room.el.Length == 0 ? null : Array.Find(room.GetVariation()!.elements, e => e.Id == room.el);
}
