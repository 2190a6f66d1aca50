namespace Stellan.Alpha;

/// <summary>Sent when the player has got the quest.</summary>
public readonly record struct QuestInitialize(string questId);

public readonly record struct QuestDeinitialize(string questId);

/// <summary>Sent when the goal has been reached.</summary>
public readonly record struct QuestAchieve(string questId);

/// <summary>Sent when the reward has been taken.</summary>
public readonly record struct QuestComplete(string questId);

/// <summary>Sent when the advert's reward has been taken.</summary>
public readonly record struct QuestAdvertisementComplete(string questId);

/// <summary>Sent when the quest has started anew.</summary>
public readonly record struct QuestReset(string questId);
