/*
 * Numbers the layers, leaving gaps; IsLayer and SetLayer cast these values to the integers that
 * scene objects store.
 */
namespace Stellan;

/// <summary>Layers of the game's scene objects.</summary>
public enum Layer
{
    Default = 0,
    TransparentFX = 1,
    IgnoreRayCast = 2,
    Water = 4,
    UI = 5,
    Floor = 6,
    Obstacle = 7,
    Switch = 10,
    Device = 11,
    Item = 12,
    Character = 20,
    CharacterScope = 21,
    Projectile = 25,
    Editor = 31,
}
