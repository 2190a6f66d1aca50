/*
 * Numbers the sort orders for characters, each with an explicit value.
 */
namespace Wendmoor.Fablewick.Enums;

public enum CharacterSortType
{
    Grade = 0,
    Tier = 1,
    Level = 2,
    Job = 3,
    Element = 4,
    Race = 5,
    Upgradeable = 6,
}
