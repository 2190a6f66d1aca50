namespace Stellan.Beta;

/// <summary>
/// Keeps apart what this device remembers about the games of several accounts. The usual keys contain the values of the account that
/// plays. Those of the others are stored with the account's id behind the key.
/// </summary>
internal static class AccountMemory
{
    private const string OwnerKey = "RememberedAccount";

    private static IEnumerable<string> Keys => SettingHub.I.GameSlot.tours.Select(static t => string.Format(KeptPlaces.KeyFormat, t.Id))
        .Append(UIRoguelikeBattlePopupParty.SlotLockKey).Append(ProjectManager.GameStageModule.DimensionStateKey);

    /// <summary>Brings back the values of the account that begins to play.</summary>
    public static void HandTo(string account)
    {
        // Earlier versions didn't store whose values these are. They belong to the first account that plays.
        string former = Tools.Data.Load(OwnerKey, account);
        Tools.Data.Save(OwnerKey, account);
        if (former == account) return;
        foreach (string key in Keys)
        {
            Tools.Data.Save($"{key}.{former}", Tools.Data.Load(key, ""));
            Tools.Data.Save(key, Tools.Data.Load($"{key}.{account}", ""));
        }
    }
}
