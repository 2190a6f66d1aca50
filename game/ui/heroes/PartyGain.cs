namespace Stellan.Beta;

/// <summary>What somebody changes of the score that a party's page shows, by taking one of its places.</summary>
/// <param name="level">Where the score counts.</param>
/// <param name="places">The party as it stands.</param>
/// <param name="occupant">Who makes room; nobody at a free place.</param>
public sealed class PartyGain(GameStageLevel? level, IEnumerable<Character?> places, Character? occupant)
{
    private readonly PartyWorth _worth = PartyWorth.At(level);
    private readonly Character[] _party = [.. places.OfType<Character>()];

    /// <summary>Whoever stands in the party already only changes places.</summary>
    public int Of(Character comer) => _party.Contains(comer) ? 0 : _worth.ScoreOf([.. _party.Where(c => c != occupant), comer]) - _worth.ScoreOf(_party);
}
