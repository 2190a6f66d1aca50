namespace Stellan.Beta;

/// <summary>Sent when the player has bought the removal of adverts.</summary>
public readonly record struct AdvertisementFreeInvoked;

public readonly record struct AdvertisementPlayComplete(string unitId, string hostType, string hostId);
