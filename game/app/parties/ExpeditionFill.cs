namespace Stellan.Beta;

/// <summary>
/// Calculates how filling the expedition's party would change it now, with those heroes of the expedition who can still fight.
/// </summary>
/// <param name="room">The room of the next battle.</param>
internal sealed class ExpeditionFill(RoguelikeRoomSaveData room)
{
    /// <summary>Calculates what heroes are worth against the foes in the room, including the effect of their wounds.</summary>
    private readonly PartyWorth _worth = room.GetVariation() is { } variation
        ? new(Settings.stage.mode, room.GetElement(), variation.GetModifiers(room.md)) { Condition = ConditionOf }
        : new(Settings.stage.mode) { Condition = ConditionOf };

    /// <summary>The current party.</summary>
    public static Character[] Party => [.. (Module.Party ?? []).Select(static c => c.Find()).OfType<Character>()];

    /// <summary>What the party is worth in the room.</summary>
    public int Score => _worth.ScoreOf(Party);

    /// <summary>What the best possible party is worth in the room.</summary>
    public int BestScore => _worth.BestOf(FindStanding(), Settings.slot.rosterLimit);

    private static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    private static RoguelikeSettings Settings => SettingHub.I.roguelike;

    private static bool ClearsBefore => SettingHub.I.GameSlot.roguelikeClearBeforeAutoFill;

    /// <summary>Returns whether the change makes the party clearly better in the room.</summary>
    public bool IsBetter(PartyChange change) => change.HasComers && _worth.IsWorthChange(Party, [.. change.After.FindCharacters()]);

    /// <param name="countsScores">Whether only battle scores and wounds count, and not who does best in the room.</param>
    /// <param name="isKept">Returns whether the hero in a place has to stay.</param>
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

    /// <summary>Returns the heroes of the expedition who can fight, with the current party first.</summary>
    private static IEnumerable<Character> FindStanding() =>
        Module.Roster!.Where(static c => c.IsStanding()).OrderByDescending(static c => Module.HasCharacterParty(c!.id)).Select(static c => c.Find()).OfType<Character>();

    /// <summary>
    /// Returns the factor by which wounds reduce a hero's score. A hero with a quarter of the health hits as hard as ever, but only for a
    /// quarter of the time, and gets as far as a healthy one with half of the score.
    /// </summary>
    private static double ConditionOf(Character hero) => Module.GetCharacterRosterIndex(hero.Id) is >= 0 and var index ? Math.Sqrt(Module.Roster![index]!.GetHealthPercent()) : 1;
}
