namespace Stellan.Beta;

/// <summary>A screen whose list of characters is filtered by a panel.</summary>
public interface ICharacterFilterable
{
    CharacterFilterControl Filter { get; }

    void InitializeFilter();

    /// <summary>Fills the list according to the current choice.</summary>
    void ApplyFilter();
}

/// <summary>The values by which a list of characters is filtered. If nothing of a kind is chosen, all of that kind pass.</summary>
public sealed class CharacterFilterControl
{
    private readonly FilterValues<Race> _races = new();
    private readonly FilterValues<Element> _elements = new();
    private readonly FilterValues<Job> _jobs = new();
    private readonly FilterValues<Tier> _tiers = new();

    /// <summary>Counts the values that can be chosen. One toggle of each kind stands for all values, so it isn't counted itself.</summary>
    public void Initialize(UICharacterFilterPanel panel)
    {
        _races.Count = panel.RaceCount - 1;
        _elements.Count = panel.ElementCount - 1;
        _jobs.Count = panel.JobCount - 1;
        _tiers.Count = panel.TierCount - 1;
    }

    public void OnRaceFilterClick(Race? race) => _races.Toggle(race);

    public void OnElementFilterClick(Element? element) => _elements.Toggle(element);

    public void OnJobFilterClick(Job? job) => _jobs.Toggle(job);

    public void OnTierFilterClick(Tier? tier) => _tiers.Toggle(tier);

    public void Reset()
    {
        _races.Toggle(null);
        _elements.Toggle(null);
        _jobs.Toggle(null);
        _tiers.Toggle(null);
    }

    public bool IsRaceFiltered(Race? race) => _races.Hides(race);

    public bool IsElementFiltered(Element? element) => _elements.Hides(element);

    public bool IsJobFiltered(Job? job) => _jobs.Hides(job);

    public bool IsTierFiltered(Tier? tier) => _tiers.Hides(tier);

    /// <summary>Number of chosen values of all kinds.</summary>
    public int ChosenCount => _races.ChosenCount + _elements.ChosenCount + _jobs.ChosenCount + _tiers.ChosenCount;

    /// <summary>Returns whether any of the four kinds hides the character. A job that refines another job counts as that one.</summary>
    public bool IsFiltered(CharacterDefinition character) =>
        IsRaceFiltered(character.race) || IsElementFiltered(character.element)
        || IsJobFiltered(character.job?.Prototype ?? character.job) || IsTierFiltered(character.tier);

    private sealed class FilterValues<T> where T : class
    {
        private readonly List<T> _chosen = [];

        /// <summary>Number of values that can be chosen.</summary>
        public int Count { get; set; }

        public int ChosenCount => _chosen.Count;

        public void Toggle(T? value)
        {
            if (value == null) _chosen.Clear();
            else if (!_chosen.Remove(value))
            {
                // Choosing all values is the same as choosing none.
                if (_chosen.Count + 1 == Count) _chosen.Clear();
                else _chosen.Add(value);
            }
        }

        public bool Hides(T? value) => _chosen.Count > 0 && _chosen.Count != Count && !_chosen.Contains(value!);
    }
}
