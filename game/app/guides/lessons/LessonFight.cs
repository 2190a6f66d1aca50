namespace Stellan.Beta;

/// <summary>A fight into which a lesson leads.</summary>
/// <param name="level">Where it is.</param>
/// <param name="party">Who would go.</param>
public sealed class LessonFight(GameStageLevel level, IEnumerable<Character?> party)
{
    private readonly Character[] _party = [.. party.OfType<Character>()];

    /// <summary>What the party is worth there.</summary>
    public int Score => field > 0 ? field : field = PartyWorth.ScoreAt(level, _party);

    public int Advised => level.RecommendedBattleScore;

    /// <summary>So much less than what is advised; 0 when it is enough.</summary>
    public int Missing => Math.Max(0, Advised - Score);

    /// <summary>A place's fight, for whoever "Best party" brings there.</summary>
    public static LessonFight At(GameStageDefinition stage, int level)
    {
        var fight = stage.GetLevel(level);
        return new LessonFight(fight, new TrialFill(fight).FindChange().After.FindCharacters());
    }

    /// <summary>Leads to the step that the party needs; for anything else to its lane's page, which says what it is.</summary>
    public void Strengthen()
    {
        var lane = GameSlotFactory.Instance.Tours.FirstOrDefault(l => l.StageId == level.StageId);
        if ((lane == null ? new PartyNeed(level, _party) : PartyNeed.Of(LaneProgress.Of(lane)!))?.Way is { } way) way.Open();
        else if (lane != null) SettingHub.I.UI.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
    }
}
