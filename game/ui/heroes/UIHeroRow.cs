namespace Stellan.Beta;

/// <summary>Shows some heroes as small pictures, and the number of further ones.</summary>
public sealed class UIHeroRow : Component
{
    /// <summary>The pictures, from the left.</summary>
    [Authored] public CharacterContextHolder[] places = [];

    /// <summary>Shows the number of heroes without a picture.</summary>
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
