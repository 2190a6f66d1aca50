namespace Stellan.Beta;

public sealed partial class UITourDetailDisplay
{
    private const string BestPartyKey = "Party.Best", FittingPartyKey = "Party.Fitting", NoLaneHelpsKey = "Party.NoLaneHelps";

    /// <summary>Time in seconds between two questions, in which the first one closes.</summary>
    private const double SecondsBetweenQuestions = 0.4;

    private static bool ClearsBeforeAutoFill => SettingHub.I.GameSlot.tourClearBeforeAutoFill;

    /// <summary>Whether heroes from other lanes may be proposed.</summary>
    private bool AsksLanes => LaneExchange.MayAsk && !_autoFillClampTierLevel;

    private LaneFill Filling => new(GameSlot, _autoFillClampTierLevel);

    public PartyChange FindChange() => Filling.FindChange();

    /// <summary>
    /// Fills the party with the heroes who do best in its place. Called by buttons that have said that this helps, which may not be true if
    /// only battle scores count.
    /// </summary>
    public void FillForPlace()
    {
        autoFillClampToggle.IsOn = _autoFillClampTierLevel = false;
        AutoFillClick();
    }

    /// <summary>
    /// Fills the party, after one question at most, which shows the whole result. Proposes the best party out of all lanes if that is
    /// clearly stronger. Otherwise, asks only if heroes would leave.
    /// </summary>
    public void AutoFillClick()
    {
        if (!IsActive || Pointer.IsSecondClick()) return;
        var change = FindChange();
        if (!ClearsBeforeAutoFill && !GameSlot.HasEmptySlot) UIMessageOverlay.ShowRefusal(GameSlot.Definition.IsFullKey);
        else if (AsksLanes && LaneExchange.Find(GameSlot) is { } exchange) Offer(exchange, change.IsNone ? null : () => CallLater(() => Fill(change.HasLeavers), SecondsBetweenQuestions));
        else Fill(change.HasLeavers && LaneExchange.MayAsk && !SkipAutoFillConfirmPopup);
    }

    /// <summary>
    /// Asks whether heroes of all lanes change places, and shows what that costs each lane. Players who refuse can still choose to use only
    /// free heroes.
    /// </summary>
    private static void Offer(LaneExchange exchange, Action? fillWithFree)
    {
        var here = exchange.Here;
        List<string> lines = [Localization.Get("Party.ExchangeHere", $"{here.Before:N0}", $"{here.Worth:N0}", $"{here.Advised:N0}")], winning = [];
        foreach (var other in exchange.Others.Where(static o => o.Comers.Length > 0))
            if (!other.IsDone) lines.Add(Localization.Get("Party.ExchangeThere", other.Name, $"{other.Before:N0}", $"{other.Worth:N0}", $"{other.Advised:N0}"));
            else if (other.FindRestingLevel(other.Worth) is var (level, wins) && level < other.FindRestingLevel(other.Before).Level)
                lines.Add(Localization.Get(wins ? "Party.ExchangeBack" : "Party.ExchangeLost", other.Name, level + 1));
            else if (!wins || level < other.Lane.StageLevelIndex) lines.Add(Localization.Get("Party.ExchangeWeak", other.Name, level + 1));
            else if (!other.IsStrongEnough) lines.Add(Localization.Get("Party.ExchangeMostly", other.Name));
            else winning.Add(other.Name);
        if (winning.Count > 0) lines.Add(Localization.Get("Party.ExchangeDone", string.Join(", ", winning)));
        string[] shown = [.. here.Comers, .. here.Leavers], more = [.. exchange.Others.SelectMany(static o => o.Comers.Concat(o.Leavers)).Except(shown)];
        if (more.Length > 0) lines.Add(Localization.Get("Party.ExchangeMore", string.Join(", ", more.FindCharacters().Select(static h => Localization.Get(h.Definition.NameKey)))));
        string[] fighting = [.. exchange.Others.Where(static o => o.Comers.Length > 0 && o.Lane.FightsNewBoss()).Select(static o => o.Name)];
        if (fighting.Length > 0) lines.Add(Localization.Get("Party.ExchangeBoss", string.Join(", ", fighting)));
        SettingHub.I.UI.OpenExchangeQuestion(new ExchangeQuestion("Party.ExchangeTitle", "Party.Exchange", "Party.ExchangeTitle",
            new HeroesMoving(Localization.Get("Party.Coming"), here.Comers), new HeroesMoving(Localization.Get("Party.Leaving"), here.Leavers), lines, exchange.Do)
        {
            RefusalKey = fillWithFree == null ? null : "Party.OnlyFree",
            Refuse = fillWithFree,
        });
    }

    private void Fill(bool asks)
    {
        if (!IsActive) return;
        if (asks) SettingHub.I.UI.OpenAutoFillConfirmPopup(this);
        else AutoFill();
    }

    /// <summary>
    /// Fills the party with the heroes who do best in its place, out of its own ones and those who are free. Heroes whom the stage's rules
    /// hinder are used only if there are no others.
    /// </summary>
    public void AutoFill()
    {
        if (ClearsBeforeAutoFill && Array.TrueForAll(slots, static s => s.IsLocked))
        {
            UIMessageOverlay.ShowRefusal(GameSlot.Definition.IsFullKey);
            return;
        }
        var change = FindChange();
        if (!change.IsNone)
        {
            GameSlot.StopIfPlaying();
            GameSlot.SetCharacterIds(change.After);
        }
        TellOf(change);
        if (!GameSlot.HasManager)
        {
            GameSlot.SetStageLevel(TargetStageLevel);
            GameSlot.PlayIfReady();
        }
    }

    /// <summary>
    /// Describes a hero who would do best after some more levels, or returns null. Players who have just called a rare hero may wonder why
    /// the hero isn't chosen, which is because new heroes begin at level 1. The hero's own page has to offer the same training.
    /// </summary>
    private string? FindPromise() => HeroProspects.FindBest(GameSlot) is { Hero: var hero } plan && plan.Level > hero.Level && HeroProspects.FindTraining(hero) == plan
        ? Localization.Get("Party.Promise", Localization.Get(hero.Definition.NameKey), plan.Level + 1, CurrencyFactory.Instance.ToAbbreviatedPrice(plan.Gold)) : null;

    /// <summary>Tells the player how the party has changed, because heroes who have left may have cost a lot.</summary>
    private void TellOf(PartyChange change)
    {
        if (!change.HasComers && FindPromise() is { } promise) UIMessageOverlay.Refuse(promise);
        else if (!change.HasComers && GameSlot.HasEmptySlot) UIMessageOverlay.ShowRefusal(CharacterFactory.Instance.deployableCharacterNotFoundMessageKey);
        else if (!change.HasComers)
        {
            string answer = Localization.Get(Filling.IsStrongest(change) ? BestPartyKey : FittingPartyKey);
            // If only battle scores count, a hero who would add much here may have been left out, so that this reason could be wrong.
            string reason = _autoFillClampTierLevel ? "" : UnchangedPartyReason.Describe(FreeLands.FindGoal(GameSlot), GameSlot.GetCharacters(), i => KeptPlaces.IsKept(GameSlot, i));
            if (reason == "" && AsksLanes && LaneExchange.IsInVain(GameSlot)) reason = Localization.Get(NoLaneHelpsKey);
            UIMessageOverlay.Refuse(reason == "" ? answer : $"{answer}\n{reason}");
        }
        else if (change.HasLeavers) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Party.Changed", change.DescribeScore()), "");
    }
}
