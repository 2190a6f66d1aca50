namespace Stellan.Beta;

/// <summary>
/// Shows after a defeat in a special place what the party needs and can have now: "Best party" first, and then the best steps. If nothing
/// helps now, leads to the lanes, which earn what the party needs.
/// </summary>
public sealed class UIDefeatAdvice : Component, IPingReceiver
{
    /// <summary>Number of tickets from which on calling heroes brings more than days of growing.</summary>
    private const int ManyTickets = 10;

    /// <summary>Number of ways that fit on the page.</summary>
    private const int MostShown = 5;

    /// <summary>The buttons for the ways, in their order on the page.</summary>
    [Authored(Required = true)] public SceneObject party, lanes, shrine, sanctum, hall, store;

    /// <summary>The buttons for the best steps of the party.</summary>
    [Authored(Required = true)] public UIDefeatHelpPopupItem[] steps = [];

    /// <summary>Says whom "Best party" brings: heroes for free places, or better ones.</summary>
    [Authored(Required = true)] public Label partyText;

    /// <summary>Says how many heroes can be called.</summary>
    [Authored(Required = true)] public Label shrineText;

    /// <summary>
    /// The page's first sentences. They say how much the party lacks, and about how long it has to grow if neither other heroes nor steps
    /// help much. After a close defeat, no time is mentioned.
    /// </summary>
    [Authored(Required = true)] public Label story;

    /// <summary>The currency that the shrine takes.</summary>
    [Authored(Required = true)] public CurrencyDefinition ticket;

    private readonly Ticker _looks = new(0.25);
    private bool _isOld;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    private static GameStageSettings Places => SettingHub.I.GameStage;

    protected override void OnEnable()
    {
        this.Listen<CurrencyAmountChangedEvent>(_ => _isOld = true);
        this.Listen<LanguageChanged>(_ => _isOld = true);
    }

    protected override void OnStart() => ShowWays();

    /// <summary>Updates the page, because the lanes go on earning while the player reads.</summary>
    protected override void OnFrame()
    {
        if (_isOld && _looks.Tick()) ShowWays();
    }

    private void ShowWays()
    {
        _isOld = false;
        var page = Owner.GetAbove<UIHelpPopup>()!;
        var need = page.LostTrial is { } lost ? PartyNeed.At(lost) : null;
        bool hasOthers = need?.Kind == NeedKind.Party;
        if (hasOthers) TellOthers(page.LostTrial!);
        if (need?.Outlook is { Missing: > 0 } outlook)
        {
            bool takesDays = outlook.Days > 1 && !hasOthers && !(Locks.IsShrineUnlocked && CurrencyTools.IsConsumable(ticket, ManyTickets));
            string key = outlook.IsEnough ? "Sure" : page.WasClose ? page.WasLate ? "Late" : "Near" : outlook.IsClose ? "Close" : takesDays ? "Far" : "Short";
            story.SetKey($"Help.Defeat.{key}", $"{outlook.Missing:N0}", outlook.DescribeTime());
        }
        else story.SetKey("Help.Defeat.Text");
        shrineText.SetKey("Help.Defeat.Shrine", CurrencyWords.Write(ticket, CurrencyFactory.Instance.Instances[ticket.Id].Amount));
        var best = need?.Outlook.Steps ?? [];
        for (int i = 0; i < steps.Length; i++) steps[i].Show(best.ElementAtOrDefault(i));
        bool isFetching = best.Exists(static s => s.Lack != null);
        (SceneObject Way, bool Helps)[] ways =
        [
            (party, hasOthers), .. steps.Select((s, i) => (s.Owner, i < best.Count)), (lanes, !hasOthers && best.Count == 0),
            (shrine, Locks.IsShrineUnlocked && CurrencyTools.IsConsumable(ticket, 1)),
            (sanctum, !isFetching && Locks.IsSanctumUnlocked && HasKey(Places.sanctum)),
            (hall, !isFetching && Locks.IsHallUnlocked && HasKey(Places.hall)),
            (store, Locks.IsStoreUnlocked),
        ];
        int shown = 0;
        foreach (var (way, helps) in ways) way.ActiveSelf = helps && shown++ < MostShown;
    }

    private static bool HasKey(GameStageDefinition? place) => place?.GetLevel(0) is { } level && TrialEntrance.HasKey(level);

    private void TellOthers(GameStageLevel lost)
    {
        var (worth, fill) = (PartyWorth.At(lost), new TrialFill(lost));
        if (fill.HasRecruits) partyText.SetKey("Help.Defeat.Party");
        else partyText.SetKey(worth.IsTooSlow(fill.Party) ? "Help.Defeat.Harder" : "Help.Defeat.Others",
            $"{worth.ScoreOf([.. fill.FindChange().After.FindCharacters()]):N0}", $"{worth.ScoreOf(fill.Party):N0}");
    }
}
