namespace Wendmoor.Fablewick.UI.EventTypes;

/// <summary>Sent when the player has another name.</summary>
public readonly record struct AccountNicknameChanged(string nickname);

/// <summary>Contains the names of the three parts of the portrait.</summary>
public readonly record struct AccountPortraitChanged(string portraitBackgroundName, string portraitForegroundName, string portraitIconName);
