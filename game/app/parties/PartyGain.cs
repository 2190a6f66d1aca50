namespace Stellan.Beta;

/// <summary>What somebody changes of the score that a party's page shows, by taking one of its places.</summary>
public sealed class PartyGain
{
    private readonly PartyWorth _worth;
    private readonly Character[] _party, _staying;
    private readonly Character? _occupant;
    private readonly int _score;

    /// <param name="level">Where the score counts.</param>
    /// <param name="places">The party as it stands.</param>
    /// <param name="occupant">Who makes room; nobody at a free place.</param>
    public PartyGain(GameStageLevel? level, IEnumerable<Character?> places, Character? occupant)
    {
        (_worth, _occupant) = (PartyWorth.At(level), occupant);
        _party = [.. places.OfType<Character>()];
        _staying = [.. _party.Where(c => c != occupant)];
        _score = _worth.ScoreOf(_party);
    }

    /// <summary>Whoever stands in the party already only changes places.</summary>
    public int Of(Character comer) => _party.Contains(comer) ? 0 : _worth.ScoreOf([.. _staying, comer]) - _score;

    /// <summary>A rarer one begins at level 1 and looks like a loss: at whose level, or at the highest that his grade allows, he would be better than whoever makes room, and by how much. Null for all others.</summary>
    public (int Level, int Gain)? FindPromise(Character comer)
    {
        if (_occupant == null || comer.Tier!.level <= _occupant.Tier!.level || comer.Level >= _occupant.Level || _party.Contains(comer)) return null;
        int level = 0;
        int trained = HeroProspects.GetScoreAfter(comer, h =>
        {
            HeroProspects.RaiseTo(h, _occupant.Level);
            level = h.Level;
        });
        int gain = _worth.ScoreOf([.. _staying, comer], c => c == comer ? trained : c.BattleScore) - _score;
        return gain > Math.Max(0, Of(comer)) ? (level, gain) : null;
    }
}
