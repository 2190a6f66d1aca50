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

    /// <summary>The party has a free place, and filling it finds somebody.</summary>
    public static bool HasRecruits(Loadout loadout, GameStageLevel level) =>
        loadout.HasEmptySlot && FindAdmitted(level).Any(c => !loadout.HasCharacterInstanceId(c.Id));

    /// <summary>What the best party is worth there.</summary>
    public static int GetBestScore(GameStageLevel level) => PartyWorth.At(level).BestOf(FindAdmitted(level), level.RosterLimit);

    /// <summary>Who could fight there now.</summary>
    public static IEnumerable<Character> FindAdmitted(GameStageLevel level) => CharacterFactory.Instance.Instances.Values.Where(c => !c.HasNode && Admits(level, c));

    /// <summary>Who stays at a place of the map and would make the party better. Only the player calls from there. Null when nobody would.</summary>
    public static Character? FindBetterGuest(Loadout loadout, GameStageLevel level)
    {
        var worth = PartyWorth.At(level);
        Character[] now = [.. loadout.GetCharacters().OfType<Character>()], others = [.. FindAdmitted(level).Union(now.Where(c => Admits(level, c)))];
        return CharacterFactory.Instance.Instances.Values.Where(c => c.HasNode && Admits(level, c) && !now.Contains(c))
            .Select(c => (Guest: c, Party: worth.Choose(others.Append(c), loadout.RosterLimit, []).ToArray()))
            .Where(r => r.Party.Contains(r.Guest) && worth.IsWorthChange(now, r.Party))
            .OrderByDescending(r => worth.Of(r.Party)).FirstOrDefault().Guest;
    }

    private static void Refuse(string message) => UIMessageOverlay.ShowMessage(MessageType.System, message, "");
}
