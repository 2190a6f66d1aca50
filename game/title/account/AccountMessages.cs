namespace Wendmoor.Fablewick.UI.EventTypes;

/// <summary>The player has another name.</summary>
public readonly record struct AccountNicknameChanged(string nickname);

/// <summary>Names of the three parts that are worn now.</summary>
public readonly record struct AccountPortraitChanged(string portraitBackgroundName, string portraitForegroundName, string portraitIconName);
