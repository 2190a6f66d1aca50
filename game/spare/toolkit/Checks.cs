/*
 * Capitalizes text, and reads and writes typed entries of an untyped Hashtable. A getter returns
 * the default if the key is missing and otherwise casts the stored object, so an entry has to be
 * read with the getter that matches its setter. Big integers are kept as text and read through
 * GetString.
 */
using System.Collections;

public static class StringExtensions
{
    /// <summary>
    /// Changes only the first character, independent of culture: "gold coin" becomes "Gold coin".
    /// </summary>
    public static string Capitalize(this string input)
    {
        ArgumentNullException.ThrowIfNull(input);
        if (input == "") throw new ArgumentException("input cannot be empty", nameof(input));
        return char.ToUpperInvariant(input[0]) + input[1..];
    }
}

/// <summary>Reads typed values from a table. A value of another type throws an exception.</summary>
public static class HashTableExtensions
{
    public static bool GetBool(this Hashtable hashTable, string key, bool defaultValue) => hashTable.ContainsKey(key) ? (bool)hashTable[key]! : defaultValue;
    public static int GetInt(this Hashtable hashTable, string key, int defaultValue) => hashTable.ContainsKey(key) ? (int)hashTable[key]! : defaultValue;
    /// <summary>
    /// Unboxing doesn't convert, so even an int stored under the key throws here.
    /// </summary>
    public static float GetFloat(this Hashtable hashTable, string key, float defaultValue) => hashTable.ContainsKey(key) ? (float)hashTable[key]! : defaultValue;
    /// <summary>
    /// A key that holds null returns null, not the default.
    /// </summary>
    public static string? GetString(this Hashtable hashTable, string key, string? defaultValue) => hashTable.ContainsKey(key) ? (string?)hashTable[key] : defaultValue;

    /// <summary>
    /// Missing, null and empty entries give the default; other text that isn't a whole number
    /// throws.
    /// </summary>
    public static BigInteger GetBigInteger(this Hashtable hashTable, string key, BigInteger defaultValue) =>
        hashTable.GetString(key, null) is { Length: > 0 } text ? BigInteger.Parse(text, CultureInfo.InvariantCulture) : defaultValue;

    public static void SetBool(this Hashtable hashtable, string key, bool value) => hashtable[key] = value;
    public static void SetInt(this Hashtable hashtable, string key, int value) => hashtable[key] = value;
    public static void SetFloat(this Hashtable hashtable, string key, float value) => hashtable[key] = value;
    public static void SetString(this Hashtable hashtable, string key, string? value) => hashtable[key] = value;
    /// <summary>
    /// Stored as text because GetBigInteger casts the entry to a string.
    /// </summary>
    public static void SetBigInteger(this Hashtable hashtable, string key, BigInteger value) => hashtable[key] = value.ToString(CultureInfo.InvariantCulture);
}
