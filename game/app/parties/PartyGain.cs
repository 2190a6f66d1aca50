namespace Stellan.Beta;

/// <summary>What somebody changes of the score that a party's page shows, by taking one of its places.</summary>
public sealed class PartyGain
{
    private readonly PartyWorth _worth;
    private readonly Character[] _party, _staying;
    private readonly int _score;

    /// <param name="level">Where the score counts.</param>
    /// <param name="places">The party as it stands.</param>
    /// <param name="occupant">Who makes room; nobody at a free place.</param>
    public PartyGain(GameStageLevel? level, IEnumerable<Character?> places, Character? occupant)
    {
        _worth = PartyWorth.At(level);
        _party = [.. places.OfType<Character>()];
        _staying = [.. _party.Where(c => c != occupant)];
        _score = _worth.ScoreOf(_party);
    }

    /// <summary>Whoever stands in the party already only changes places.</summary>
    public int Of(Character comer) => _party.Contains(comer) ? 0 : _worth.ScoreOf([.. _staying, comer]) - _score;
}
