namespace Stellan.Beta;

/// <summary>Which places of a party stay as they are when it is filled: a flag for each, remembered on this device.</summary>
internal static class KeptPlaces
{
    /// <summary>Also of lanes whose page isn't open.</summary>
    public static bool IsKept(GameSlot lane, int place) => Read(KeyOf(lane), place);

    /// <inheritdoc cref="IsKept"/>
    public static void Release(GameSlot lane, int place) =>
        Tools.Data.Save(KeyOf(lane), string.Join(';', Tools.Data.Load(KeyOf(lane), "").Split(';').Select((flag, i) => i == place ? bool.FalseString : flag)));

    public static string KeyOf(GameSlot lane) => string.Format(UITourDetailDisplay.GameSlotLock.SlotLockKeyFormat, lane.Definition.Id);

    public static bool Read(string key, int place) => bool.TryParse(Tools.Data.Load(key, "").Split(';').ElementAtOrDefault(place), out bool isKept) && isKept;
}
