namespace Stellan.UI;

/// <summary>A row with a name and a value.</summary>
public sealed class KeyValueView : Component
{
    /// <summary>Shows the name.</summary>
    [Authored(Required = true)] public Label keyLabel;

    /// <summary>Shows the value.</summary>
    [Authored(Required = true)] public Label valueLabel;
}

/// <summary>Fills rows with names and values, and hides the remaining ones.</summary>
public static class KeyValueViewExtensions
{
    public static void Set(this KeyValueView view, string key, string value)
    {
        view.Owner.ActiveSelf = true;
        view.keyLabel.Text = key;
        view.valueLabel.Text = value;
    }

    public static void Hide(this KeyValueView view) => view.Owner.ActiveSelf = false;

    public static void Hide(this KeyValueView[] views) => views.HideFrom(0);

    public static void Set(this KeyValueView[] views, IReadOnlyDictionary<string, string>? data)
    {
        int row = 0;
        foreach (var (key, value) in data ?? new Dictionary<string, string>())
        {
            if (row == views.Length) break;
            views[row++].Set(key, value);
        }
        views.HideFrom(row);
    }

    /// <summary>Shows each stat's name and its value as a percentage.</summary>
    public static void Set(this KeyValueView[] views, GamePropertyAssetData[]? buffs)
    {
        int count = Math.Min(views.Length, buffs?.Length ?? 0);
        for (int i = 0; i < count; i++) views[i].Set(Localization.Get(buffs![i].property.NameKey), $"{buffs[i].Value}%");
        views.HideFrom(count);
    }

    private static void HideFrom(this KeyValueView[] views, int first)
    {
        for (int i = first; i < views.Length; i++) views[i].Hide();
    }
}
