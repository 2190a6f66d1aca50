namespace Stellan.Beta;

/// <summary>The player has just bought the adverts away.</summary>
public readonly record struct AdvertisementFreeInvoked;

public readonly record struct AdvertisementPlayComplete(string unitId, string hostType, string hostId);
