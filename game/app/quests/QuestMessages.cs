namespace Stellan.Alpha;

/// <summary>The player has the quest from now on.</summary>
public readonly record struct QuestInitialize(string questId);

public readonly record struct QuestDeinitialize(string questId);

/// <summary>Its goal is reached.</summary>
public readonly record struct QuestAchieve(string questId);

/// <summary>Its reward was taken.</summary>
public readonly record struct QuestComplete(string questId);

/// <summary>Its advert's reward was taken.</summary>
public readonly record struct QuestAdvertisementComplete(string questId);

/// <summary>It begins anew.</summary>
public readonly record struct QuestReset(string questId);
