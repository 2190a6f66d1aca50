namespace Stellan.Beta;

public readonly record struct AdvertisementPlayComplete(string unitId, string hostType, string hostId);
