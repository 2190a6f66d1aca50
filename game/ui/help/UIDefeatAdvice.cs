namespace Stellan.Beta;

/// <summary>
/// What helps with the fight that was lost, and can be had now. The best stands first: somebody for a free place or heroes who do better there,
/// then what today's keys fetch for a great step, and whatever raises the party's score most for its price. Dear steps come after the free ways; where there is none at all, the lanes earn what it takes.
/// </summary>
public sealed class UIDefeatAdvice : Component, IPingReceiver
{
    /// <summary>Others cost nothing, and many a fight is lost by little: only for less nobody changes the party.</summary>
    private const float Better = 1.01f;

    /// <summary>As many have room on the page.</summary>
    private const int MostShown = 5;

    /// <summary>The ways, in the order in which they stand there.</summary>
    [Authored(Required = true)] public SceneObject vacancy, others, lanes, shrine, sanctum, hall, store;

    /// <summary>The best steps for the party, the one that takes much and brings little, and the one that waits for what today's keys fetch.</summary>
    [Authored(Required = true)] public UIDefeatHelpPopupItem best, second, dear, later;

    /// <summary>How much better the others are.</summary>
    [Authored(Required = true)] public Label othersText;

    /// <summary>The page's first words; they say how much the party lacks, and about how long it has to grow where nobody else and no step helps much.</summary>
    [Authored(Required = true)] public Label story;

    /// <summary>What the shrine takes.</summary>
    [Authored(Required = true)] public CurrencyDefinition ticket;

    private GameStageLevel? _lost;
    private bool _isVacant, _hasBetter, _isOld;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    private static GameStageSettings Places => SettingHub.I.GameStage;

    protected override void OnEnable() => this.Listen<CurrencyAmountChangedEvent>(_ => _isOld = true);

    protected override void OnStart()
    {
        _lost = Owner.GetAbove<UIHelpPopup>()!.LostTrial;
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
        if (outlook is { Missing: > 0 }) story.SetKey(outlook.IsClose ? "Help.Defeat.Close" : outlook.Days > 1 && !_isVacant && !_hasBetter ? "Help.Defeat.Far" : "Help.Defeat.Short", $"{outlook.Missing:N0}", outlook.Time);
        var rises = outlook?.Steps ?? [];
        var cheap = rises.FindAll(static r => r.IsCheap);
        best.Show(cheap.ElementAtOrDefault(0));
        second.Show(cheap.ElementAtOrDefault(1));
        dear.Show(cheap.Count == 0 ? rises.FirstOrDefault() : null);
        later.Show(outlook);
        bool hasLater = outlook?.Later != null;
        (SceneObject Way, bool Helps)[] ways =
        [
            (vacancy, _isVacant), (others, _hasBetter), (later.Owner, hasLater), (best.Owner, cheap.Count > 0), (second.Owner, cheap.Count > 1), (lanes, !_isVacant && !_hasBetter && !hasLater && rises.Count == 0),
            (shrine, Locks.IsShrineUnlocked && CurrencyTools.IsConsumable(ticket, 1)), (sanctum, !hasLater && Locks.IsSanctumUnlocked && HasKey(Places.sanctum)), (hall, !hasLater && Locks.IsHallUnlocked && HasKey(Places.hall)),
            (dear.Owner, cheap.Count == 0 && rises.Count > 0), (store, Locks.IsStoreUnlocked),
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
