namespace Stellan.Beta;

/// <summary>Calculates how the score on a party's page changes if a hero takes one of the places.</summary>
public sealed class PartyGain
{
    private readonly PartyWorth _worth;
    private readonly Character[] _party, _staying;
    private readonly Character? _occupant;
    private readonly int _score;

    /// <param name="level">The level for which the score counts.</param>
    /// <param name="places">The heroes in the party's places.</param>
    /// <param name="occupant">The hero who leaves. Null for a free place.</param>
    public PartyGain(GameStageLevel? level, IEnumerable<Character?> places, Character? occupant)
    {
        (_worth, _occupant) = (PartyWorth.At(level), occupant);
        _party = [.. places.OfType<Character>()];
        _staying = [.. _party.Where(c => c != occupant)];
        _score = _worth.ScoreOf(_party);
    }

    /// <summary>Returns how many points the hero adds to the score. 0 for heroes of the party, who would only change places.</summary>
    public int Of(Character comer) => _party.Contains(comer) ? 0 : _worth.ScoreOf([.. _staying, comer]) - _score;

    /// <summary>
    /// Returns the level at which a rarer hero would be better than the one who leaves, and by how many points. A rarer hero begins at
    /// level 1, and looks like a loss at first. The level is that of the hero who leaves, or the highest one that the new hero's grade
    /// allows. Null for all other heroes.
    /// </summary>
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
