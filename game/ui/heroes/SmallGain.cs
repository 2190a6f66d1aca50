namespace Stellan.Beta;

/// <summary>Why "Best party" leaves everybody in place though the list of heroes shows somebody with more.</summary>
internal static class SmallGain
{
    /// <summary>Names whoever would add most by taking one place, and why he doesn't come; "" when nobody would add anything.</summary>
    /// <param name="level">Where the party fights.</param>
    /// <param name="places">The party as it stands.</param>
    /// <param name="isKept">Whoever stands at that place isn't asked to leave.</param>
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
        return isKept != null && comer.Slot is { } lane ? Localization.Get("Party.AddsElsewhere", name, more, Localization.Get(lane.Definition.NameKey)) : Localization.Get("Party.AddsLittle", name, more);
    }
}
