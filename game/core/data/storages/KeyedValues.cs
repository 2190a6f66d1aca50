namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// Values by key, in four dictionaries that rows and items share. Longs, doubles and dates are stored as texts, so a key can have only one
/// of these. A missing dictionary counts as empty and is created by the first write.
/// </summary>
public abstract class KeyedValues
{
    public Dictionary<string, bool>? xb;
    public Dictionary<string, int>? xi;
    public Dictionary<string, float>? xf;
    public Dictionary<string, string>? xs;

    public bool HasKeyInternally(string key) =>
        xb?.ContainsKey(key) == true || xi?.ContainsKey(key) == true || xf?.ContainsKey(key) == true || xs?.ContainsKey(key) == true;

    public void DeleteKeyInternally(string key)
    {
        xb?.Remove(key);
        xi?.Remove(key);
        xf?.Remove(key);
        xs?.Remove(key);
    }

    public void DeleteAllKeysInternally()
    {
        xb?.Clear();
        xi?.Clear();
        xf?.Clear();
        xs?.Clear();
    }

    public bool GetBoolInternally(string key, bool valueDefault) => Get(xb, key, valueDefault);
    public int GetIntInternally(string key, int valueDefault) => Get(xi, key, valueDefault);
    public float GetFloatInternally(string key, float valueDefault) => Get(xf, key, valueDefault);
    public string GetStringInternally(string key, string valueDefault) => Get(xs, key, valueDefault);

    /// <summary>Returns the number under the key. An empty text counts as missing.</summary>
    /// <exception cref="FormatException">The text under the key isn't a number.</exception>
    public long GetLongInternally(string key, long valueDefault) =>
        GetStringInternally(key, "") is { Length: > 0 } text ? long.Parse(text, CultureInfo.InvariantCulture) : valueDefault;

    /// <inheritdoc cref="GetLongInternally"/>
    public double GetDoubleInternally(string key, double valueDefault) =>
        GetStringInternally(key, "") is { Length: > 0 } text ? double.Parse(text, CultureInfo.InvariantCulture) : valueDefault;

    /// <summary>Returns the date under the key. A text that isn't a date counts as missing.</summary>
    public DateTime GetDateTimeInternally(string key, DateTime valueDefault) =>
        xs != null && xs.TryGetValue(key, out string? text) && long.TryParse(text, CultureInfo.InvariantCulture, out long ticks)
        && ticks >= DateTime.MinValue.Ticks && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks, DateTimeKind.Utc)
            : valueDefault;

    public void SetBoolInternally(string key, bool value) => (xb ??= New<bool>())[key] = value;
    public void SetIntInternally(string key, int value) => (xi ??= New<int>())[key] = value;
    public void SetFloatInternally(string key, float value) => (xf ??= New<float>())[key] = value;
    public void SetStringInternally(string key, string value) => (xs ??= New<string>())[key] = value;
    public void SetLongInternally(string key, long value) => SetStringInternally(key, value.ToString(CultureInfo.InvariantCulture));
    public void SetDoubleInternally(string key, double value) => SetStringInternally(key, value.ToString("R", CultureInfo.InvariantCulture));
    public void SetDateTimeInternally(string key, DateTime value) => SetLongInternally(key, value.ToUniversalTime().Ticks);

    /// <summary>Adds the four dictionaries as columns.</summary>
    protected void AddMaps(Services.BackendParam param) => param
        .Add(nameof(xb), xb ??= New<bool>()).Add(nameof(xi), xi ??= New<int>())
        .Add(nameof(xf), xf ??= New<float>()).Add(nameof(xs), xs ??= New<string>());

    private static T Get<T>(Dictionary<string, T>? map, string key, T valueDefault) => map != null && map.TryGetValue(key, out var value) ? value : valueDefault;

    private static Dictionary<string, T> New<T>() => new(StringComparer.Ordinal);
}
