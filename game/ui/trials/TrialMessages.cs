/*
 * Carries a stage's id, a level and whether it was won.
 */
namespace Stellan.Beta;

public readonly record struct UITrialResultPopupRequested(bool isVictory, string stageId, int level);
