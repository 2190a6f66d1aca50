namespace Stellan.Beta;

/// <summary>Whether a level can be entered now. What stands in the way is told to the player.</summary>
internal static class TrialEntrance
{
    /// <summary>An advert can stand in for the fee.</summary>
    public static bool HasAdvertKey(GameStageLevel level) => SettingHub.I.GameStage.TryGetAdvertisementFee(level, out var key) && CurrencyTools.IsConsumable(key!, 1);

    /// <summary>One of either kind is left.</summary>
    public static bool HasKey(GameStageLevel level) => level.EnoughEnteringFee() || HasAdvertKey(level);

    public static bool IsOpen(GameStageLevel level) => level.GetStage()!.IsUnlocked && level.IsLevelUnlocked();

    /// <summary>Enough for the next battle without the player's doing.</summary>
    public static bool CanGoOn(GameStageLevel level) => level.EnoughEnteringFee() || (ProjectManager.I.Advertisement.IsAdvertisementFree && HasAdvertKey(level));

    public static bool Test(GameStageLevel level, bool allowsAdvert)
    {
        if (IsOpen(level) && (level.EnoughEnteringFee() || (allowsAdvert && HasAdvertKey(level)))) return true;
        Refuse(level.GetPermissionMessage());
        return false;
    }

    /// <summary>Only levels that were won can be cleared without a battle.</summary>
    public static bool TestCleared(GameStageLevel level)
    {
        if (IsOpen(level) && level.IsLevelCleared()) return true;
        Refuse(IsOpen(level) ? Localization.Get(level.NotClearedMessageKey) : level.GetPermissionMessage());
        return false;
    }

    /// <summary>The first reason why the party can't fight there; null when it can.</summary>
    public static string? FindFault(Loadout loadout, GameStageLevel level)
    {
        var party = loadout.GetCharacters();
        if (Array.TrueForAll(party, static c => c == null)) return loadout.Definition.NoCharacterMessageKey;
        return Array.Exists(party, c => c != null && !Admits(level, c)) ? loadout.Definition.WrongCharacterMessageKey : null;
    }

    public static bool Admits(GameStageLevel level, Character character) =>
        level.AllowedByWhiteList(character.Definition) && !level.BlockedByBlackList(character.Definition);

    private static void Refuse(string message) => UIMessageOverlay.ShowMessage(MessageType.System, message, "");
}
