namespace Stellan.Beta;

/// <summary>The one thing that a lane or a party needs now.</summary>
public enum NeedKind
{
    None, // It gets on by itself.
    Party, // "Best party" helps, and costs nothing.
    Fight, // The party may win as it is.
    Heroes, // A place is free, and no hero is there for it.
    Step, // Something can be bought, fetched or saved for.
    Time, // Nothing more helps today.
    EasierLand, // The party loses wherever it falls back to, and would win in another land.
    Guardian, // Only the land's guardian is left to beat.
    NextLand, // The land is won, and another one needs the party.
    RicherLand, // The land is won, and a free one pays more.
    Rest, // The land is won, and no other is better for the party.
}

/// <summary>
/// What brings a party past a level that it is too weak for or has lost. What costs nothing comes first, then what brings most for its
/// price. Home, the lane's page, lessons and the help after a defeat all show this answer, each with as many words as it has room for.
/// </summary>
/// <param name="level">The level that the party has to win.</param>
/// <param name="party">The heroes that fight there.</param>
/// <param name="first">What helps before any step; <see cref="NeedKind.None"/> if the steps decide.</param>
public sealed class PartyNeed(GameStageLevel level, Character[] party, NeedKind first = NeedKind.None)
{
    private static bool CanCall => SettingHub.I.Currency.normalScrollCurrency is { } ticket && CurrencyTools.IsConsumable(ticket, 1);

    public NeedKind Kind => first != NeedKind.None ? first : Outlook is { Steps.Count: > 0 } or { Next: not null } ? NeedKind.Step : Outlook.IsEnough ? NeedKind.Fight : NeedKind.Time;

    /// <summary>How much the party lacks, and which steps bring it nearer.</summary>
    public PartyOutlook Outlook => field ??= new PartyOutlook(level, party);

    /// <summary>
    /// The best step that can be taken today; null if another need comes first, or if the player can only save gold for a step.
    /// </summary>
    public PartyRise? Step => Kind == NeedKind.Step ? Outlook.Steps.FirstOrDefault() : null;

    /// <summary>Returns what a lane's party needs for the level ahead; null while the lane gets on.</summary>
    public static PartyNeed? Of(LaneProgress lane)
    {
        if (lane is not { NeedsAdvice: true, Ahead: { } level }) return null;
        var slot = lane.Slot;
        if (LaneFill.HasBetter(slot)) return Find(NeedKind.Party);
        if (IsWorthTry(lane, level) || lane is { IsTooWeak: false, IsShortByLittle: false }) return Find(NeedKind.Fight);
        bool lacksHeroes = lane.IsTooWeak && slot.HasEmptySlot;
        if (lacksHeroes && CanCall) return Find(NeedKind.Heroes);
        var need = Find(NeedKind.None);
        if (need.Step == null) return lacksHeroes ? Find(NeedKind.Heroes) : need;
        // No step is recommended for a hero whom "Best party" would replace, even if that would bring only a little more.
        return need.Step.Riser is { } hero && new LaneFill(slot).FindChange().Leavers.Contains(hero.Id) ? Find(NeedKind.Party) : need;

        PartyNeed Find(NeedKind first) => new(level, slot.GetParty(), first);
    }

    /// <summary>
    /// Returns what a lane needs first: help for its party, a fight or another land. After a defeat by a boss the player is told once what
    /// helps, then the party may try again as it is.
    /// </summary>
    public static NeedKind FindFirst(LaneProgress lane) => lane switch
    {
        { NeedsAdvice: true } when LaneDestination.FindBetter(lane) != null => NeedKind.EasierLand,
        { Help.Kind: NeedKind.Party } => NeedKind.Party,
        { IsBossLost: true } => NeedKind.Step,
        { Boss: { } boss } when lane.IsHopeful(boss) && (lane.HasLost || lane.Help is not { Kind: NeedKind.Step }) => NeedKind.Fight,
        { Guardian: not null } => NeedKind.Guardian,
        { IsLandDone: true } => LaneDestination.FindNext(lane) != null ? NeedKind.NextLand : LaneDestination.FindRicher(lane) != null ? NeedKind.RicherLand : NeedKind.Rest,
        { NeedsAdvice: false } => NeedKind.None,
        { Help.Kind: not NeedKind.Fight and var kind } => kind,
        _ => NeedKind.Time,
    };

    /// <summary>Returns what a party needs that has lost in a special place.</summary>
    public static PartyNeed At(GameStageLevel lost)
    {
        var fill = new TrialFill(lost);
        return new PartyNeed(lost, fill.Party, fill.FindChange().HasComers ? NeedKind.Party : NeedKind.None);
    }

    /// <summary>
    /// Returns whether the party may beat the boss as it is, and gold does more in that fight than before it, because levels are expensive
    /// or the fight has begun.
    /// </summary>
    private static bool IsWorthTry(LaneProgress lane, GameStageLevel boss) => boss.BossVariantCount > 0 && !lane.HasLost && lane.IsHopeful(boss)
        && (lane.Slot.Manager is { IsPlaying: true } battle && boss.IsSameAs(battle.StageLevel) || !PartyLevels.BringNear(boss, lane.Slot.GetParty()));
}
