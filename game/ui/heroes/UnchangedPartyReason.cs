namespace Stellan.Beta;

/// <summary>Explains why "Best party" changes nothing although the list of heroes names one who would raise the score.</summary>
internal static class UnchangedPartyReason
{
    /// <summary>
    /// Names the hero who would raise the party's score most by taking one place, and says why they don't come. Empty if nobody would raise
    /// it.
    /// </summary>
    /// <param name="level">The level at which the party fights.</param>
    /// <param name="places">The heroes at the party's places.</param>
    /// <param name="isKept">Returns whether the hero at a place has to stay.</param>
    public static string Describe(GameStageLevel? level, IEnumerable<Character?> places, Predicate<int>? isKept = null)
    {
        Character?[] party = [.. places];
        var best = (Hero: default(Character), Gain: 0);
        for (int i = 0; i < party.Length; i++)
        {
            if (party[i] is not { } occupant || isKept?.Invoke(i) == true) continue;
            var gain = new PartyGain(level, party, occupant);
            foreach (var hero in CharacterFactory.Instance.Instances.Values)
                if (!hero.HasNode && (level == null || TrialEntrance.Admits(level, hero)) && gain.Of(hero) is var rise && rise > best.Gain) best = (hero, rise);
        }
        if (best.Hero is not { } comer) return "";
        string name = Localization.Get(comer.Definition.NameKey), more = $"{best.Gain:N0}";
        return isKept != null && comer.Slot is { } lane
            ? Localization.Get("Party.AddsElsewhere", name, more, Localization.Get(lane.Definition.NameKey)) : Localization.Get("Party.AddsLittle", name, more);
    }
}
