namespace Stellan.Beta;

// A battle room, from the start of the battle to its end.
public sealed partial class RoguelikeRoomSaveData
{
    /// <summary>Returns the stage's own level, which all rooms of the same floor share.</summary>
    public GameStageLevel GetStageLevel() => Settings.stage[li];

    /// <summary>Starts the battle. Does nothing if the battle has been won or another room was entered since.</summary>
    public void StartBattleRoomRound()
    {
        if (!Module.CanFight(this)) return;
        // Heroes who fell in the last battle may still be in the party.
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

    /// <summary>
    /// Ends a lost battle. As long as anybody can fight, the player can try the same room again, with the survivors and others.
    /// </summary>
    public void SetBattleRoomDefeat()
    {
        PingSystem.Ping(Module, new RoguelikeBattleDefeatEvent());
        // Saved at once, because the fallen heroes would otherwise be back after a restart.
        Module.Store(null);
        if (!Module.HasStandingCharacter) CreateDefeatRoom(fi).Select();
    }
}

/// <summary>Turns a level of the stage into the battle of a room.</summary>
public static class RoguelikeBattleRoomExtensions
{
    /// <summary>Returns the room's kind of battle; null if the game no longer has it.</summary>
    public static RoguelikeBattleVariationAsset? GetVariation(this RoguelikeRoomSaveData room) => SettingHub.I.roguelike.battle.Find(room.vi);

    public static void OverrideTheme(this GameStageLevel level, RoguelikeRoomSaveData room) => level.ThemePrefab = SimpleCollectionTools.Pick(room.GetVariation()!.themes);

    public static void OverrideWeather(this GameStageLevel level, RoguelikeRoomSaveData room) => level.WeatherGameObjectPrefab = SimpleCollectionTools.Pick(room.GetVariation()!.weathers);

    public static void OverrideElement(this GameStageLevel level, RoguelikeRoomSaveData room) => level.Element = room.GetElement();

    public static void OverrideModifiers(this GameStageLevel level, RoguelikeRoomSaveData room) => level.Modifiers = room.md.Count > 0 ? room.GetVariation()!.GetModifiers(room.md) : null;

    /// <summary>Replaces the level's foes with those of the kind of battle. Their number and strength stay those of the level.</summary>
    public static void OverrideWaves(this GameStageLevel level, RoguelikeRoomSaveData room)
    {
        var variation = room.GetVariation()!;
        foreach (var foe in level.Waves.SelectMany(static w => w).OfType<EnemyCharacterSpawnData>())
        {
            if (!foe.isBoss) foe.asset = SimpleCollectionTools.Pick(variation.creeps)!;
            else if (SimpleCollectionTools.Pick(variation.bosses) is { } boss) (foe.asset, foe.scale) = (boss.character, boss.scale);
            foe.element = level.Element;
            // The sprite names belong to the stage's own foes.
            foe.spriteNames = null;
        }
        level.BossVariantCount = variation.bosses.Length;
    }

    public static Element? GetElement(this RoguelikeRoomSaveData room) => room.el.Length == 0 ? null : Array.Find(room.GetVariation()!.elements, e => e.Id == room.el);
}
