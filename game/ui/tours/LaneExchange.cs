namespace Stellan.Beta;

/// <summary>
/// Two heroes of two lanes who had better change places: it helps one lane, and the other gives up nothing for it. One that has won its
/// land only has to go on winning; and where the lane wins by it what has beaten it, one that loses anyway may become a little weaker.
/// </summary>
internal sealed record LaneExchange(Character Leaver, Character Comer)
{
    /// <summary>For less nobody would touch two parties.</summary>
    private const double LeastGain = 1.05;

    /// <summary>What must be left of a party that loses anyway: it still wins the levels behind it.</summary>
    private const double LeastLeft = 0.8;

    /// <summary>With so many times the advised score a party wins each time.</summary>
    private const double Safe = 1.15;

    /// <summary>The one that helps the lane most. None where nothing is left to win.</summary>
    public static LaneExchange? Find(GameSlot lane)
    {
        if (!lane.HasCharacters || DataHub.GameSlotContexts[lane.Id]!.IsLandDone) return null;
        LaneExchange? best = null;
        double now = WorthOf(lane, null, null), most = LeastGain * now;
        int advised = LevelOf(lane)?.RecommendedBattleScore ?? 0;
        foreach (var other in GameSlotFactory.Instance.Instances.Values)
        {
            if (other == lane || !GameSlotExtensions.IsTourSlot(other) || !other.HasCharacters) continue;
            double whole = WorthOf(other, null, null);
            int asked = LevelOf(other)?.RecommendedBattleScore ?? 0;
            double least = DataHub.GameSlotContexts[other.Id]!.IsLandDone ? Math.Min(whole, asked * Safe) : whole;
            foreach (var leaver in FindMovable(lane))
                foreach (var comer in FindMovable(other))
                {
                    double worth = WorthOf(lane, leaver, comer);
                    if (worth <= most) continue;
                    bool mayWeaken = whole < asked && now < advised && worth >= advised;
                    if (WorthOf(other, comer, leaver) < (mayWeaken ? whole * LeastLeft : least)) continue;
                    (best, most) = (new LaneExchange(leaver, comer), worth);
                }
        }
        return best;
    }

    /// <summary>The hero gets the place. Whoever made room takes the one that he leaves: no lane goes on with one less.</summary>
    public static void Move(Character hero, GameSlot lane, int index)
    {
        var (old, former) = (hero.Slot!, RosterContainerExtensions.FindCharacter(lane.CharacterIds[index]));
        int place = old.GetRosterIndexOf(hero);
        UITourDetailDisplay.StopIfPlaying(lane);
        UITourDetailDisplay.StopIfPlaying(old);
        old.RemoveCharacter(hero);
        lane.SetCharacter(index, hero);
        old.SetCharacter(place, former);
        UITourDetailDisplay.PlayIfReady(lane);
        if (old == lane) return;
        // Whoever comes there isn't kept unasked.
        UITourDetailDisplay.GameSlotLock.Release(old, place);
        UITourDetailDisplay.PlayIfReady(old);
        string there = Localization.Get(old.Definition.NameKey);
        UIMessageOverlay.ShowMessage(MessageType.System, former == null ? Localization.Get("Party.LeftGap", there) : Localization.Get("Party.ChangedPlaces", Localization.Get(former.Definition.NameKey), there), "");
    }

    /// <summary>Asks whether to do it.</summary>
    /// <param name="next">What follows once it is done.</param>
    public void Offer(Action next)
    {
        string there = Localization.Get(Comer.Slot!.Definition.NameKey), comer = Localization.Get(Comer.Definition.NameKey), leaver = Localization.Get(Leaver.Definition.NameKey);
        var (here, elsewhere) = (Leaver.Slot!, Comer.Slot);
        string message = Localization.Get("Party.Exchange", comer, there, leaver, Write(WorthOf(here, null, null)), Write(WorthOf(here, Leaver, Comer)), Write(WorthOf(elsewhere, null, null)), Write(WorthOf(elsewhere, Comer, Leaver)),
            Write(LevelOf(here)?.RecommendedBattleScore ?? 0), Write(LevelOf(elsewhere)?.RecommendedBattleScore ?? 0));
        SettingHub.I.UI.OpenConfirmPopup(Localization.Get("Party.ExchangeTitle"), message, () =>
        {
            // They may have moved meanwhile.
            if (Leaver.Slot is not { } lane || Comer.Slot is not { } other) return;
            Move(Comer, lane, lane.GetRosterIndexOf(Leaver));
            PutInOrder(lane);
            PutInOrder(other);
            next();
        }, null, false, "Party.ExchangeTitle");
    }

    /// <summary>Each bears, hits or helps in another way than whoever stood there before.</summary>
    private static void PutInOrder(GameSlot lane)
    {
        string[] party = PartyFiller.Arrange([.. lane.CharacterIds.Select(static id => id ?? "")], lane.Definition.GetRosterLimit(lane), i => UITourDetailDisplay.GameSlotLock.IsKept(lane, i));
        if (party.SequenceEqual(lane.CharacterIds)) return;
        UITourDetailDisplay.StopIfPlaying(lane);
        lane.SetCharacterIds(party);
        UITourDetailDisplay.PlayIfReady(lane);
    }

    private static IEnumerable<Character> FindMovable(GameSlot lane) =>
        lane.CharacterIds.Where((_, i) => !UITourDetailDisplay.GameSlotLock.IsKept(lane, i)).FindCharacters();

    private static string Write(double worth) => worth.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>What the lane has to win next.</summary>
    private static GameStageLevel? LevelOf(GameSlot lane) => DataHub.GameSlotContexts[lane.Id]!.Ahead;

    /// <summary>What the lane's party would be worth there, with one in another's place.</summary>
    private static double WorthOf(GameSlot lane, Character? leaver, Character? comer) => PartyWorth.At(LevelOf(lane))
        .Of([.. lane.CharacterIds.FindCharacters().Select(c => c == leaver ? comer! : c)]);
}
