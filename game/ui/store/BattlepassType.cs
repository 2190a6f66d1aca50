namespace Stellan.Beta;

/// <summary>The passes, each of which follows a measure of progress.</summary>
public enum BattlepassType
{
    Tour = 0,
    Sanctum = 1,
    Hall = 2,
    Tower = 3,
    Mine = 4,
    CharacterCount = 5,
    Battlescore = 6,
    Collectible = 7,
    AccountLevel = 8,
}
