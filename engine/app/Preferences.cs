using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Values that this device remembers: an int, a float or a text for each key. They are kept in memory and written within a second of a
/// change and at quit; a value that changes all the time is written less often. Each save replaces the whole file.
/// </summary>
public static class Preferences
{
    private const double SecondsUntilSave = 0.5, SecondsWhileChanging = 10;

    private static readonly SortedDictionary<string, string> Values = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, double> ChangedAt = [];
    private static string? _file;
    private static double? _saveAt;

    /// <summary>Whether another program has kept the file from being read. It is then read before the next save.</summary>
    private static bool _isUnread;

    static Preferences() => World.Resetting += () =>
    {
        Values.Clear();
        ChangedAt.Clear();
        (_file, _saveAt, _isUnread) = (null, null, false);
    };

    /// <summary>Reads the file and keeps it up to date from now on. Without this call everything stays in memory.</summary>
    public static void Open(string file)
    {
        Values.Clear();
        _file = file;
        Read();
    }

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int fallback = 0) =>
        Values.TryGetValue(key, out string? text) && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        Values.TryGetValue(key, out string? text) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value) ? value : fallback;

    public static string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);

    public static void SetInt(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetFloat(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void SetString(string key, string value) => Set(key, value);

    public static void Delete(string key)
    {
        if (Values.Remove(key)) Touch();
    }

    public static void DeleteAll()
    {
        Values.Clear();
        Touch();
    }

    /// <summary>Writes the file now if anything has changed or if the file has been deleted. The host calls this at quit.</summary>
    public static void Save()
    {
        if (_file == null || (_saveAt == null && (Values.Count == 0 || File.Exists(_file)))) return;
        _saveAt = null;
        if (_isUnread) Read();
        if (_isUnread) return;
        string next = _file + ".next";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_file))!);
            using (var stream = new FileStream(next, FileMode.Create, FileAccess.Write))
            {
                stream.Write(Encoding.UTF8.GetBytes(JsonSerializer.Serialize(Values)));
                // The new file must be on the disk before it replaces the old one: then a power cut always leaves one complete file.
                stream.Flush(true);
            }
            File.Move(next, _file, true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Touch();
            Log.Warning($"[{nameof(Preferences)}.{nameof(Save)}] not written, tried again soon; {e.Message}");
        }
    }

    internal static void SaveWhenDue()
    {
        if (_saveAt <= Clock.RealSeconds) Save();
    }

    private static void Set(string key, string value)
    {
        if (Values.TryGetValue(key, out string? old) && old == value) return;
        Values[key] = value;
        double now = Clock.RealSeconds;
        Touch(ChangedAt.TryGetValue(key, out double last) && now - last < SecondsUntilSave ? SecondsWhileChanging : SecondsUntilSave);
        ChangedAt[key] = now;
    }

    /// <summary>Adds the values of the file to those that have been set already.</summary>
    private static void Read()
    {
        _isUnread = false;
        if (!File.Exists(_file)) return;
        try
        {
            // Somebody who edits the file may forget the quotation marks around a number.
            foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(_file)) ?? throw new JsonException("empty"))
                if (value.ValueKind is JsonValueKind.String or JsonValueKind.Number) Values.TryAdd(key, value.ToString());
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            Log.Warning($"[{nameof(Preferences)}.{nameof(Open)}] unreadable; {e.Message}");
            PutAside(_file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _isUnread = true;
            Touch();
            Log.Warning($"[{nameof(Preferences)}.{nameof(Open)}] not read, tried again soon; {e.Message}");
        }
    }

    private static void PutAside(string file)
    {
        try
        {
            File.Copy(file, file + ".broken", true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[{nameof(Preferences)}.{nameof(Open)}] and can't be kept; {e.Message}");
        }
    }

    private static void Touch(double seconds = SecondsUntilSave) => _saveAt = Math.Min(_saveAt ?? double.MaxValue, Clock.RealSeconds + seconds);
}
