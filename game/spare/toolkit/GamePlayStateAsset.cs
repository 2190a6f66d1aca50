/*
 * Gives a group of animator state assets a common base type without adding members.
 */
namespace Corvane.EngineTools.AnimatorHelper;

public abstract class GamePlayStateAsset : AbstractAnimatorStateAsset;
