namespace Stellan.Beta;

public readonly record struct QuestComplete(string questId);
