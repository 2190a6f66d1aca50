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

    /// <summary>Opens where the best step for the party is paid. Where others do better, or nothing can be paid yet, its lane's page says so.</summary>
    public void Strengthen()
    {
        var (lane, step) = (level.GetStage()?.Slot, PartyRise.Find(level, _party).FirstOrDefault());
        if (lane != null && (step == null || LaneFill.HasBetter(lane))) SettingHub.I.UI.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        else step?.Open();
    }
}
