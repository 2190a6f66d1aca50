namespace Stellan.Beta;

/// <summary>What helps most with the fight that was lost stands first: somebody for a free place, heroes who do better there, a level for one of the party. Otherwise there is gold to be earned.</summary>
public sealed class UIDefeatHelpPopupStart : Component
{
    /// <summary>For less nobody changes the party.</summary>
    private const float Better = 1.05f;

    /// <summary>Just one of them is shown.</summary>
    [Authored(Required = true)] public SceneObject whenVacant, whenOthersAreBetter, whenRaisable, otherwise;

    /// <summary>How much better the others are, and who can be raised.</summary>
    [Authored(Required = true)] public Label others, pupil;

    /// <summary>Whose next level costs least of those who lost there; null without gold for any.</summary>
    internal static Character? FindPupil(GameStageLevel lost) => ProjectManager.I.GameSlot.GetLoadout(lost).GetCharacters().OfType<Character>()
        .Where(static c => CharacterLevelUpTools.CanLevelUp(c, out _)).MinBy(CharacterLevelUpTools.GetLevelUpCost);

    protected override void OnStart()
    {
        var best = FindBest(Owner.GetAbove<UIHelpPopup>()!.LostTrial);
        foreach (var way in new[] { whenVacant, whenOthersAreBetter, whenRaisable, otherwise }) way.ActiveSelf = way == best;
    }

    private SceneObject FindBest(GameStageLevel? lost)
    {
        if (lost == null) return otherwise;
        var party = ProjectManager.I.GameSlot.GetLoadout(lost);
        if (TrialEntrance.HasRecruits(party, lost)) return whenVacant;
        int now = PartyWorth.ScoreAt(lost, party.GetCharacters()), most = TrialEntrance.GetBestScore(lost);
        if (most > now * Better)
        {
            others.SetKey("Help.Defeat.Others", Write(most), Write(now));
            return whenOthersAreBetter;
        }
        if (FindPupil(lost) is not { } hero) return otherwise;
        pupil.SetKey("Help.Defeat.Level", Localization.Get(hero.Definition.NameKey));
        return whenRaisable;
    }

    private static string Write(int score) => score.ToString("N0", CultureInfo.InvariantCulture);
}
