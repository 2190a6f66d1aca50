namespace Stellan;

/// <summary>Small functions for preferences, random values and numbers.</summary>
public static class Tools
{
    /// <summary>Typed access to the device's preferences. A bool is stored as 1 or 0, and each value above 0 counts as true.</summary>
    public static class PlayerPref
    {
        public static bool Exists(string key) => Preferences.Has(key);
        public static void Delete(string key) => Preferences.Delete(key);
        public static void DeleteAll() => Preferences.DeleteAll();

        public static bool Load(string key, bool fallback) => Preferences.GetInt(key, fallback ? 1 : 0) > 0;
        public static int Load(string key, int fallback) => Preferences.GetInt(key, fallback);
        public static float Load(string key, float fallback) => Preferences.GetFloat(key, fallback);
        public static string Load(string key, string fallback) => Preferences.GetString(key, fallback);

        /// <summary>Returns a stored date; the earliest date if the stored text isn't one.</summary>
        public static DateTime Load(string key, DateTime fallback)
        {
            if (!Exists(key)) return fallback;
            return DateTime.TryParse(Preferences.GetString(key), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var date) ? date : DateTime.MinValue;
        }

        /// <summary>Returns a stored value of an enumeration; its zero value if the stored text isn't one of its names.</summary>
        public static T LoadEnum<T>(string key, T fallback) where T : struct, Enum
        {
            if (!Exists(key)) return fallback;
            return Enum.TryParse<T>(Preferences.GetString(key), false, out var value) && Enum.IsDefined(value) ? value : default;
        }

        public static void Save(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);
        public static void Save(string key, int value) => Preferences.SetInt(key, value);
        public static void Save(string key, float value) => Preferences.SetFloat(key, value);
        public static void Save(string key, string value) => Preferences.SetString(key, value);
        public static void Save(string key, DateTime value) => Preferences.SetString(key, value.ToString("O", CultureInfo.InvariantCulture));
        public static void SaveEnum<T>(string key, T value) where T : struct, Enum => Preferences.SetString(key, value.ToString());
    }

    /// <summary>Access to the same preferences, under the name that most screens use.</summary>
    public static class Data
    {
        public static void Delete(string key) => PlayerPref.Delete(key);
        public static void DeleteAll() => PlayerPref.DeleteAll();

        public static bool Load(string key, bool fallback) => PlayerPref.Load(key, fallback);
        public static int Load(string key, int fallback) => PlayerPref.Load(key, fallback);
        public static float Load(string key, float fallback) => PlayerPref.Load(key, fallback);
        public static string Load(string key, string fallback) => PlayerPref.Load(key, fallback);

        public static void Save(string key, bool value) => PlayerPref.Save(key, value);
        public static void Save(string key, int value) => PlayerPref.Save(key, value);
        public static void Save(string key, float value) => PlayerPref.Save(key, value);
        public static void Save(string key, string value) => PlayerPref.Save(key, value);
    }

    public static class Random
    {
        private const string Characters = "1234567890qwertyuiopasdfghjklzxcvbnm";

        public static bool Bool => Chance.Float() < 0.5f;

        public static int Sign => Chance.Float() < 0.5f ? -1 : 1;

        public static string String(int length) =>
            string.Create(Math.Max(length, 0), 0, static (text, _) =>
            {
                for (int i = 0; i < text.Length; i++) text[i] = Characters[Chance.Int(0, Characters.Length)];
            });

        /// <summary>Returns a random whole number with the given number of digits, at least one.</summary>
        public static int Int(int length) => (int)Math.Clamp(MathF.Floor(Float(length)), 0, int.MaxValue);

        /// <summary>Returns a random number between the smallest and the largest number with the given number of digits.</summary>
        public static float Float(int length)
        {
            int digits = Math.Max(length, 1);
            return Chance.Float(MathF.Pow(10, digits - 1), MathF.Pow(10, digits) - 1);
        }

        /// <summary>Returns a random point in a ring around the origin. All radii have the same chance.</summary>
        public static Vector2 InsideUnitDonut(float minRadius, float maxRadius)
        {
            float radius = Chance.Float(minRadius, maxRadius), angle = Chance.Float(0, MathF.Tau);
            return new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * radius;
        }
    }

    public static class Utilities
    {
        /// <summary>Returns where a value lies between two others (0 to 1). These must not be equal.</summary>
        public static float FindPercentOfValue(float value, float min, float max) => Math.Clamp((value - min) / (max - min), 0, 1);

        public static float FindValueOfPercent(float percent, float min, float max) => min + (max - min) * Math.Clamp(percent, 0, 1);
    }
}
