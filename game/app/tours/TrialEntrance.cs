namespace Stellan.Beta;

/// <summary>Checks whether a level can be entered, and tells the player what prevents it.</summary>
internal static class TrialEntrance
{
    /// <summary>Returns whether the player has a key from an advert, which can be used instead of the fee.</summary>
    public static bool HasAdvertKey(GameStageLevel level) => SettingHub.I.GameStage.TryGetAdvertisementFee(level, out var key) && CurrencyTools.IsConsumable(key!, 1);

    /// <summary>Returns whether the player has either the fee or a key from an advert.</summary>
    public static bool HasKey(GameStageLevel level) => level.EnoughEnteringFee() || HasAdvertKey(level);

    public static bool IsOpen(GameStageLevel level) => level.GetStage()!.IsUnlocked && level.IsLevelUnlocked();

    /// <summary>Returns whether the next battle can be paid for without asking the player to watch an advert.</summary>
    public static bool CanGoOn(GameStageLevel level) => level.EnoughEnteringFee() || (ProjectManager.I.Advertisement.IsAdvertisementFree && HasAdvertKey(level));

    public static bool Test(GameStageLevel level, bool allowsAdvert)
    {
        if (IsOpen(level) && (level.EnoughEnteringFee() || (allowsAdvert && HasAdvertKey(level)))) return true;
        Refuse(level.GetPermissionMessage());
        return false;
    }

    /// <summary>
    /// Returns whether the level can be cleared without a battle, which requires an earlier victory. If not, tells the player why.
    /// </summary>
    public static bool TestCleared(GameStageLevel level)
    {
        if (IsOpen(level) && level.IsLevelCleared()) return true;
        Refuse(IsOpen(level) ? Localization.Get(level.NotClearedMessageKey) : level.GetPermissionMessage());
        return false;
    }

    /// <summary>Returns the text key of the first reason why the party can't fight at the level, or null if it can.</summary>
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
