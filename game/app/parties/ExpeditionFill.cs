namespace Stellan.Beta;

/// <summary>What filling the expedition's party would make of it now, by those of the run who can still fight.</summary>
/// <param name="room">Where the next battle is.</param>
internal sealed class ExpeditionFill(RoguelikeRoomSaveData room)
{
    /// <summary>What heroes are worth against those who wait there, wounds and all.</summary>
    private readonly PartyWorth _worth = room.GetVariation() is { } variation
        ? new(Settings.stage.mode, room.GetElement(), variation.GetModifiers(room.md)) { Condition = ConditionOf }
        : new(Settings.stage.mode) { Condition = ConditionOf };

    /// <summary>Who goes now.</summary>
    public static Character[] Party => [.. (Module.Party ?? []).Select(static c => c.Find()).OfType<Character>()];

    /// <summary>What the party is worth there.</summary>
    public int Score => _worth.ScoreOf(Party);

    /// <summary>The same of the best one.</summary>
    public int BestScore => _worth.BestOf(FindStanding(), Settings.slot.rosterLimit);

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    private static RoguelikeSettings Settings => SettingHub.I.roguelike;

    private static bool ClearsBefore => SettingHub.I.GameSlot.roguelikeClearBeforeAutoFill;

    /// <summary>Those who come would do clearly better there.</summary>
    public bool IsBetter(PartyChange change) => change.HasComers && _worth.IsWorthChange(Party, [.. change.After.FindCharacters()]);

    /// <param name="countsScores">Only scores and wounds count, not who does best there.</param>
    /// <param name="isKept">Whoever stands at that place isn't asked to leave.</param>
    public PartyChange FindChange(bool countsScores, Predicate<int> isKept)
    {
        var worth = countsScores ? new PartyWorth(null) { Condition = ConditionOf } : _worth;
        Character[] standing = [.. FindStanding()];
        var (anew, filled) = (Fill(static _ => false), Fill(id => Array.Exists(standing, c => c.Id == id)));
        return anew.HasLeavers && !countsScores && !worth.IsWorthChange([.. filled.After.FindCharacters()], [.. anew.After.FindCharacters()]) ? filled : anew;

        PartyChange Fill(Predicate<string?> stays)
        {
            string?[] staying = [.. Module.Party!.Select((c, i) => !ClearsBefore || isKept(i) || stays(c?.id) ? c?.id : null)];
            return new PartyChange(Module.Party!.Select(static c => c?.id), PartyFiller.FillBest(worth, standing, staying, Settings.slot.rosterLimit), _worth);
        }
    }

    /// <summary>Those of the run who can fight. Who fights already comes first.</summary>
    private static IEnumerable<Character> FindStanding() =>
        Module.Roster!.Where(static c => c.IsStanding()).OrderByDescending(static c => Module.HasCharacterParty(c!.id)).Select(static c => c.Find()).OfType<Character>();

    /// <summary>Whoever has a quarter of his health hits as hard as ever, but for a quarter of the time: he gets as far as another with half of his score.</summary>
    private static double ConditionOf(Character hero) => Module.GetCharacterRosterIndex(hero.Id) is >= 0 and var index ? Math.Sqrt(Module.Roster![index]!.GetHealthPercent()) : 1;
}
