namespace Stellan.Alpha;

/// <summary>Kinds of <see cref="AbstractQuestConditionData"/>. The game distinguishes them by their classes.</summary>
public enum QuestConditionType { AccountLevel = 0, CanvasActivate = 1, GameStageAssign = 2, GameStageLevelClear = 3 }
