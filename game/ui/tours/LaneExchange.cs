namespace Stellan.Beta;

/// <summary>Heroes of several lanes who had better change places, together with those who are free: one question, and one step.</summary>
internal sealed class LaneExchange
{
    /// <summary>So much stronger than with free heroes alone the lane has to become: for less nobody would touch two parties.</summary>
    private const double LeastGain = 1.05;

    private readonly PartySearch _found;

    private LaneExchange(PartySearch found) => _found = found;

    /// <summary>Who comes to the lane, and who leaves it.</summary>
    public string[] Comers => _found.Here.Comers;

    public string[] Leavers => _found.Here.Leavers;

    /// <summary>None where nothing is left to win, or where free heroes help as much. Nor for whoever doesn't want to be asked about parties: nobody leaves another lane unasked.</summary>
    public static LaneExchange? Find(GameSlot lane) =>
        !Tools.Data.Load(UIAutoFillConfirmPopup.LaneKey, false) && Search(lane) is { } found && Helps(found) ? new LaneExchange(found) : null;

    /// <summary>Other lanes were asked, and none can spare anybody who makes this one clearly stronger.</summary>
    public static bool IsInVain(GameSlot lane) => Search(lane) is { HasAsked: true } found && !Helps(found);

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
        string there = Localization.Get(old.GetPlaceNameKey());
        UIMessageOverlay.ShowMessage(MessageType.System, former == null ? Localization.Get("Party.LeftGap", there) : Localization.Get("Party.ChangedPlaces", Localization.Get(former.Definition.NameKey), there), "");
    }

    private static PartySearch? Search(GameSlot lane) => lane.HasCharacters && DataHub.GameSlotContexts[lane.Id]!.TargetStage is { IsCleared: false } ? new PartySearch(lane) : null;

    private static bool Helps(PartySearch found) => found.Here.Worth > found.WorthAlone * LeastGain;

    /// <summary>Asks once for all whether to do it, and says what it costs. Whoever says no may still want those who are free.</summary>
    public void Offer(Action? fillWithFree)
    {
        var here = _found.Here;
        List<string> lines = [Localization.Get("Party.ExchangeHere", $"{here.Before:N0}", $"{here.Worth:N0}", $"{here.Advised:N0}")], winning = [];
        foreach (var other in _found.Others.Where(static o => o.Comers.Length > 0))
            if (!other.IsDone) lines.Add(Localization.Get("Party.ExchangeThere", other.Name, $"{other.Before:N0}", $"{other.Worth:N0}", $"{other.Advised:N0}"));
            else if (other.FindLevel(other.Worth) is var level && level < other.FindLevel(other.Before)) lines.Add(Localization.Get("Party.ExchangeBack", other.Name, level + 1));
            else winning.Add(other.Name);
        if (winning.Count > 0) lines.Add(Localization.Get("Party.ExchangeDone", string.Join(", ", winning)));
        SettingHub.I.UI.OpenExchangeQuestion(new ExchangeQuestion("Party.ExchangeTitle", "Party.Exchange", "Party.ExchangeTitle",
            new HeroesMoving(Localization.Get("Party.Coming"), Comers), new HeroesMoving(Localization.Get("Party.Leaving"), Leavers), lines, Do)
        {
            RefusalKey = fillWithFree == null ? null : "Party.OnlyFree",
            Refuse = fillWithFree,
        });
    }

    /// <summary>Does it, unless somebody has moved meanwhile.</summary>
    public void Do()
    {
        LaneParty[] changed = [.. _found.Others.Append(_found.Here).Where(static p => p.Comers.Length + p.Leavers.Length > 0)];
        if (Array.Exists(changed, static p => p.HasMoved)) return;
        foreach (var party in changed)
        {
            UITourDetailDisplay.StopIfPlaying(party.Lane);
            party.Lane.SetCharacterIds([.. party.Lane.CharacterIds.Select(id => party.Leavers.Contains(id) ? "" : id)]);
        }
        foreach (var party in changed)
        {
            party.Lane.SetCharacterIds(party.Arrange());
            UITourDetailDisplay.PlayIfReady(party.Lane);
        }
    }
}
