/*
 * Declares empty marker types that differ only by their type and hold no battle logic. Defeat,
 * Stun and Victory have no counterpart among the fighter state ids in CharacterStateIds.
 */
using Corvane.EngineTools.AnimatorHelper;

namespace Corvane.Halcyte.CharacterStates;

// Markers that connect an animation with a state of the battle.
public sealed class Attack : GameObjectStateAsset;
public sealed class CastSkill : GameObjectStateAsset;
public sealed class Cinematic : GameObjectStateAsset;
public sealed class Defeat : GameObjectStateAsset;
public sealed class Die : GameObjectStateAsset;
public sealed class Hidden : GameObjectStateAsset;
public sealed class Idle : GameObjectStateAsset;
public sealed class Move : GameObjectStateAsset;
public sealed class Stun : GameObjectStateAsset;
public sealed class Victory : GameObjectStateAsset;
