namespace Stellan.Beta;

/// <summary>Shows a few heroes in small, and how many more there are.</summary>
public sealed class UIHeroRow : Component
{
    /// <summary>One for each hero, from the left.</summary>
    [Authored] public CharacterContextHolder[] places = [];

    /// <summary>Counts those who have no place.</summary>
    [Authored(Required = true)] public Label more;

    public void Show(IReadOnlyList<string> heroes)
    {
        for (int i = 0; i < places.Length; i++)
        {
            places[i].Owner.ActiveSelf = i < heroes.Count;
            if (i < heroes.Count) places[i].SetContext(CharacterFactory.Instance.Instances[heroes[i]]);
        }
        more.Text = heroes.Count > places.Length ? $"+{heroes.Count - places.Length}" : "";
    }
}
