/*
 * Sorts equipment; ItemFactory announces artifacts with events of their own.
 */
namespace Corvane.Halcyte.FactoryTypes;

public enum ItemCategory
{
    Weapon = 0,
    Armor = 1,
    Artifact = 2,
}
