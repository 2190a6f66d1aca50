namespace Stellan.Beta;

/// <summary>
/// What helps with the fight that was lost, and can be had now. The best stands first: somebody for a free place or heroes who do better there,
/// then the ways of the party's outlook in their order. Where there is none, the lanes earn what it takes.
/// </summary>
public sealed class UIDefeatAdvice : Component, IPingReceiver
{
    /// <summary>Others cost nothing, and many a fight is lost by little: only for less nobody changes the party.</summary>
    private const float Better = 1.01f;

    /// <summary>So many tickets call heroes who change more than days of growing.</summary>
    private const int ManyTickets = 10;

    /// <summary>As many have room on the page.</summary>
    private const int MostShown = 5;

    /// <summary>The ways, in the order in which they stand there.</summary>
    [Authored(Required = true)] public SceneObject vacancy, others, lanes, shrine, sanctum, hall, store;

    /// <summary>The best steps for the party.</summary>
    [Authored(Required = true)] public UIDefeatHelpPopupItem[] steps = [];

    /// <summary>How much better the others are.</summary>
    [Authored(Required = true)] public Label othersText;

    /// <summary>How many heroes can be called.</summary>
    [Authored(Required = true)] public Label shrineText;

    /// <summary>The page's first words; they say how much the party lacks, and about how long it has to grow where nobody else and no step helps much; never that after a defeat that was close.</summary>
    [Authored(Required = true)] public Label story;

    /// <summary>What the shrine takes.</summary>
    [Authored(Required = true)] public CurrencyDefinition ticket;

    private GameStageLevel? _lost;
    private bool _wasClose, _wasLate, _isVacant, _hasBetter, _isOld;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    private static GameStageSettings Places => SettingHub.I.GameStage;

    protected override void OnEnable()
    {
        this.Listen<CurrencyAmountChangedEvent>(_ => _isOld = true);
        this.Listen<LanguageChanged>(_ => _isOld = true);
    }

    protected override void OnStart()
    {
        var page = Owner.GetAbove<UIHelpPopup>()!;
        (_lost, _wasClose, _wasLate) = (page.LostTrial, page.WasClose, page.WasLate);
        _isVacant = _lost != null && new TrialFill(_lost).HasRecruits;
        _hasBetter = !_isVacant && _lost != null && AreOthersBetter(_lost);
        ShowWays();
    }

    /// <summary>The lanes earn while the player reads.</summary>
    protected override void OnFrame()
    {
        if (_isOld) ShowWays();
    }

    private void ShowWays()
    {
        _isOld = false;
        var outlook = _lost == null ? null : new PartyOutlook(_lost, new TrialFill(_lost).Party);
        if (outlook is { Missing: > 0 })
        {
            bool takesDays = outlook.Days > 1 && !_isVacant && !_hasBetter && !(Locks.IsShrineUnlocked && CurrencyTools.IsConsumable(ticket, ManyTickets));
            string key = outlook.IsEnough ? "Sure" : _wasClose ? _wasLate ? "Late" : "Near" : outlook.IsClose ? "Close" : takesDays ? "Far" : "Short";
            story.SetKey($"Help.Defeat.{key}", $"{outlook.Missing:N0}", outlook.Time);
        }
        else story.SetKey("Help.Defeat.Text");
        shrineText.SetKey("Help.Defeat.Shrine", CurrencyWords.Write(ticket, CurrencyFactory.Instance.Instances[ticket.Id].Amount));
        var best = outlook?.Ways ?? [];
        for (int i = 0; i < steps.Length; i++) steps[i].Show(best.ElementAtOrDefault(i));
        bool isFetching = best.Exists(static w => w.Lack != null);
        (SceneObject Way, bool Helps)[] ways =
        [
            (vacancy, _isVacant), (others, _hasBetter), .. steps.Select((s, i) => (s.Owner, i < best.Count)), (lanes, !_isVacant && !_hasBetter && best.Count == 0),
            (shrine, Locks.IsShrineUnlocked && CurrencyTools.IsConsumable(ticket, 1)), (sanctum, !isFetching && Locks.IsSanctumUnlocked && HasKey(Places.sanctum)), (hall, !isFetching && Locks.IsHallUnlocked && HasKey(Places.hall)),
            (store, Locks.IsStoreUnlocked),
        ];
        int shown = 0;
        foreach (var (way, helps) in ways) way.ActiveSelf = helps && shown++ < MostShown;
    }

    private static bool HasKey(GameStageDefinition? place) => place?.GetLevel(0) is { } level && TrialEntrance.HasKey(level);

    /// <summary>"Best party" would bring them.</summary>
    private bool AreOthersBetter(GameStageLevel lost)
    {
        var (worth, fill) = (PartyWorth.At(lost), new TrialFill(lost));
        int now = worth.ScoreOf(fill.Party), most = worth.ScoreOf([.. fill.FindChange().After.FindCharacters()]);
        othersText.SetKey(worth.IsTooSlow(fill.Party) ? "Help.Defeat.Harder" : "Help.Defeat.Others", $"{most:N0}", $"{now:N0}");
        return most > now * Better;
    }
}
