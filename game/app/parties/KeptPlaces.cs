using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>Stores which places of a party stay as they are when it is filled: a flag for each place, remembered on this device.</summary>
internal static class KeptPlaces
{
    public const string KeyFormat = "TourDetail.SlotLock.{0}";

    /// <summary>Returns whether the lane's place is kept. Also works while the lane's page isn't open.</summary>
    public static bool IsKept(GameSlot lane, int place) => Read(KeyOf(lane), place);

    /// <summary>Lets the lane's place change again when the party is filled. Also works while the lane's page isn't open.</summary>
    public static void Release(GameSlot lane, int place) =>
        Write(KeyOf(lane), Tools.Data.Load(KeyOf(lane), "").Split(';').Select((flag, i) => i == place ? bool.FalseString : flag));

    /// <summary>Lets all places of all lanes change again, because another player begins on this device.</summary>
    public static void Forget()
    {
        foreach (var lane in SettingHub.I.GameSlot.tours) Tools.Data.Delete(string.Format(KeyFormat, lane.Id));
    }

    public static string KeyOf(GameSlot lane) => string.Format(KeyFormat, lane.Definition.Id);

    /// <summary>
    /// Stores the flags, and saves the account at once: if the game were killed before the next save, the flags would apply to the heroes
    /// who stood there before.
    /// </summary>
    public static void Write<T>(string key, IEnumerable<T> flags)
    {
        Tools.Data.Save(key, string.Join(';', flags));
        BackEndTransactionManager.Instance?.BoostAutoFlushDelta();
    }

    public static bool Read(string key, int place) => bool.TryParse(Tools.Data.Load(key, "").Split(';').ElementAtOrDefault(place), out bool isKept) && isKept;
}
