namespace Wendmoor.Fablewick;

/// <summary>A modifier of this game's stages.</summary>
public sealed class FablewickStageModifier : AbstractDamageModifier<DamageModifierCondition>;
