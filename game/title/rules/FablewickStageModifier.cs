namespace Wendmoor.Fablewick;

/// <summary>This game's kind of stage rule.</summary>
public sealed class FablewickStageModifier : AbstractDamageModifier<DamageModifierCondition>;
