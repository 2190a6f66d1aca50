namespace Stellan.Beta;

// The numeric values of the three enums are part of the content format and must not change.

/// <summary>The kind of a goal: a lesson, an exercise or a task.</summary>
public enum ContentCategory
{
    Tutorial = 0,
    Practice = 1,
    Guide = 2,
}

public enum PracticeType
{
    LevelUpPractice = 0,
}

public enum TutorialType
{
    Introduction = 0,
    FirstDispatch = 5,
    LevelUp = 10,
    Summon = 15,
    FirstAssign = 20,
    ManySummons = 21,
    FirstAutoFill = 22,
    Trial = 25,
    SecondSlot = 30,
    Formation = 35,
    Invasion = 40,
    Village = 45,
    Nickname = 46,
    Loot = 50,
    Sanctum = 51,
    Sanctum2 = 52,
    Mine = 55,
    ItemCraft = 56,
    ItemLevelUp = 57,
    Loft = 60,
    Collectible = 65,
    Pub = 70,
    Ore = 71,
    Tower = 75,
    Upgrade = 80,
    Hall = 85,
    Hall2 = 86,
    SummonFixed = 90,
    Arena = 95,
    Guardian = 100,
    ThirdDispatch = 105,
    Overseer = 110,
}

public enum GuideType
{
    Summon = 0,
    SkillLevelUp = 2,
    ElementLevelUp = 3,
    Upgrade = 4,
    LimitLevelUp = 5,
    GameSlotAssign = 10,
    GameSlotDispatch = 11,
    GameSlotLevelSum = 12,
    GameStageClear = 21,
    GameStageLevelClear = 22,
    InvasionClear = 30,
    SectorTry = 31,
    SectorClear = 32,
    SectorLevel = 33,
    DimensionEnter = 34,
    MonsterKillCount = 40,
    MarketPurchase = 50,
    Village = 60,
    Craft = 70,
    ItemLevelUp = 71,
    ItemLimitLevelUp = 73,
}
