namespace Stellan.Beta;

/// <summary>A fight to which a lesson leads.</summary>
/// <param name="level">The level of the fight.</param>
/// <param name="party">The heroes who would fight.</param>
public sealed class LessonFight(GameStageLevel level, IEnumerable<Character?> party)
{
    private readonly Character[] _party = [.. party.OfType<Character>()];

    /// <summary>What the party is worth at the level.</summary>
    public int Score => field > 0 ? field : field = PartyWorth.ScoreAt(level, _party);

    public int Advised => level.RecommendedBattleScore;

    /// <summary>How many points the score is below the recommended one. 0 if it is high enough.</summary>
    public int Missing => Math.Max(0, Advised - Score);

    /// <summary>Returns the fight at a level of a special place, with the party that "Best party" would choose.</summary>
    public static LessonFight At(GameStageDefinition stage, int level)
    {
        var fight = stage.GetLevel(level);
        return new LessonFight(fight, new TrialFill(fight).FindChange().After.FindCharacters());
    }

    /// <summary>
    /// Opens the step that the party needs. If there is none, opens the page of its lane, which says what the party needs instead.
    /// </summary>
    public void Strengthen()
    {
        var lane = GameSlotFactory.Instance.Tours.FirstOrDefault(l => l.StageId == level.StageId);
        if ((lane == null ? new PartyNeed(level, _party) : PartyNeed.Of(LaneProgress.Of(lane)!))?.Step is { } step) step.Open();
        else if (lane != null) SettingHub.I.UI.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
    }
}
