namespace Stellan.Beta;

/// <summary>
/// What helps with the fight that was lost, and can be had now. The best stands first: somebody for a free place or heroes who do better there,
/// then a level or another rise for one of the party. Where there is nothing of that, the lanes earn what it takes.
/// </summary>
public sealed class UIDefeatHelpPopupStart : Component, IPingReceiver
{
    /// <summary>For less nobody changes the party.</summary>
    private const float Better = 1.05f;

    /// <summary>As many have room on the page.</summary>
    private const int MostShown = 5;

    /// <summary>The ways, in the order in which they stand there.</summary>
    [Authored(Required = true)] public SceneObject vacancy, others, level, rise, lanes, shrine, sanctum, hall, store;

    /// <summary>How much better the others are, and who can rise.</summary>
    [Authored(Required = true)] public Label othersText, levelText, riseText;

    /// <summary>What the shrine takes.</summary>
    [Authored(Required = true)] public CurrencyDefinition ticket;

    private GameStageLevel? _lost;
    private bool _isVacant, _hasBetter, _isOld;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    private static GameStageSettings Places => SettingHub.I.GameStage;

    /// <summary>Whose next level costs least of those who lost there; null without gold for any.</summary>
    internal static Character? FindPupil(GameStageLevel? lost) => FindParty(lost).Where(static c => CharacterLevelUpTools.CanLevelUp(c, out _)).MinBy(CharacterLevelUpTools.GetLevelUpCost);

    /// <summary>Who of them can rise in another way.</summary>
    internal static (CharacterUpgradeType Way, Character? Hero) FindRise(GameStageLevel? lost) => ProjectManager.I.Character.FindNextRise(FindParty(lost).Contains);

    protected override void OnEnable() => this.Listen<CurrencyAmountChangedEvent>(_ => _isOld = true);

    protected override void OnStart()
    {
        _lost = Owner.GetAbove<UIHelpPopup>()!.LostTrial;
        _isVacant = _lost != null && TrialEntrance.HasRecruits(ProjectManager.I.GameSlot.GetLoadout(_lost), _lost);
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
        var (pupil, riser) = (FindPupil(_lost), FindRise(_lost));
        if (pupil != null) levelText.SetKey("Help.Defeat.Level", Localization.Get(pupil.Definition.NameKey));
        if (riser.Hero != null) riseText.SetKey($"Help.Defeat.{riser.Way}", Localization.Get(riser.Hero.Definition.NameKey));
        (SceneObject Way, bool Helps)[] ways =
        [
            (vacancy, _isVacant), (others, _hasBetter), (level, pupil != null), (rise, riser.Hero != null), (lanes, !_isVacant && !_hasBetter && pupil == null && riser.Hero == null),
            (shrine, Locks.IsShrineUnlocked && CurrencyTools.IsConsumable(ticket, 1)), (sanctum, Locks.IsSanctumUnlocked && HasKey(Places.sanctum)), (hall, Locks.IsHallUnlocked && HasKey(Places.hall)),
            (store, Locks.IsStoreUnlocked),
        ];
        int shown = 0;
        foreach (var (way, helps) in ways) way.ActiveSelf = helps && shown++ < MostShown;
    }

    private static IEnumerable<Character> FindParty(GameStageLevel? lost) => lost == null ? [] : ProjectManager.I.GameSlot.GetLoadout(lost).GetCharacters().OfType<Character>();

    private static bool HasKey(GameStageDefinition? place) => place?.GetLevel(0) is { } level && (level.EnoughEnteringFee() || TrialEntrance.HasAdvertKey(level));

    private bool AreOthersBetter(GameStageLevel lost)
    {
        var worth = PartyWorth.At(lost);
        Character[] party = [.. FindParty(lost)];
        int now = worth.ScoreOf(party), most = worth.BestOf(TrialEntrance.FindAdmitted(lost), lost.RosterLimit);
        othersText.SetKey(worth.IsTooSlow(party) ? "Help.Defeat.Harder" : "Help.Defeat.Others", Write(most), Write(now));
        return most > now * Better;
    }

    private static string Write(int score) => score.ToString("N0", CultureInfo.InvariantCulture);
}
