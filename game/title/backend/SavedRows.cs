/*
 * Turns the JSON of a saved row into a UserDataChunk, giving up only the values that can't be
 * converted. Read makes a Reader for the row; its methods walk through the members and pass each
 * conversion to Try, which catches the failure and sets HasDamage. These calls are nested from row
 * to item to map entry, so a failure costs the innermost value that was being read. Once the whole
 * row has been read, HasDamage decides whether PutAside writes the untouched JSON to a file.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Wendmoor.Fablewick;

/// <summary>
/// Reads saved rows value by value. A damaged value is reported and left out, and the rest of the account loads. The next save overwrites
/// the row, so the original is first stored in a file.
/// </summary>
public static class SavedRows
{
    /// <summary>Folder for damaged rows, within the player's data folder.</summary>
    public const string DamagedFolder = "damaged";

    /// <summary>Reads a row. Returns null if it has no id; nothing will overwrite such a row.</summary>
    public static UserDataChunk? Read(JsonElement json)
    {
        // The kind is tested first because TryGetProperty throws on anything but an object.
        if (json.ValueKind != JsonValueKind.Object || !json.TryGetProperty("id", out var id) || id.ValueKind != JsonValueKind.String)
        {
            Log.Warning("[SavedRows.Read] a row without an id is left alone");
            return null;
        }
        // HasDamage is never reset, so each row needs a reader of its own; a shared one would put
        // aside intact rows after a damaged one.
        var reader = new Reader();
        var row = reader.ReadRow(id.GetString()!, json);
        if (reader.HasDamage) PutAside(json);
        return row;
    }

    private static void PutAside(JsonElement json)
    {
        // The raw text still has what the reader left out, including members with unknown names.
        string text = json.GetRawText();
        // The name comes from the content: 8 bytes of the hash make 16 hex digits. Reading the
        // same damaged row at each start therefore rewrites one file instead of adding more.
        string name = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, 8)) + ".json";
        try
        {
            string folder = Directory.CreateDirectory(Path.Combine(Application.DataFolder, DamagedFolder)).FullName;
            File.WriteAllText(Path.Combine(folder, name), text);
            Log.Warning($"[SavedRows.PutAside] the row as it was is kept in {DamagedFolder}/{name}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full or locked disk must not stop the account from loading, so this failure is
            // only logged.
            Log.Warning($"[SavedRows.PutAside] the row as it was can't be kept; {e.Message}");
        }
    }

    private sealed class Reader
    {
        public bool HasDamage { get; private set; }

        public UserDataChunk ReadRow(string id, JsonElement json)
        {
            var row = UserDataChunk.Create(id);
            foreach (var member in json.EnumerateObject())
            {
                Try(id, member, value =>
                {
                    switch (member.Name)
                    {
                        case "mb": row.mb = value.GetBoolean(); break;
                        case "mi": row.mi = value.GetInt32(); break;
                        case "mf": row.mf = ReadFloat(value); break;
                        // A JSON null is no damage here: it becomes an empty text.
                        case "ms": row.ms = value.GetString() ?? ""; break;
                        case "xd":
                            // The item is stored only after ReadItem returns. A bad value inside
                            // it is caught further in and the item stays, but an item that isn't
                            // an object is left out completely.
                            foreach (var item in value.EnumerateObject()) Try(id, item, v => row.xd[item.Name] = ReadItem(item.Name, v));
                            break;
                        default: ReadMap(row, id, member.Name, value); break;
                    }
                });
            }
            return row;
        }

        /// <summary>
        /// The list is filled at once, so a bad element throws while Try can still catch it. One
        /// such element costs the whole list: [1, 2, "x"] for "li" leaves the item's list as
        /// CreateItem made it.
        /// </summary>
        private static List<T> ReadList<T>(JsonElement json, Func<JsonElement, T> read) => [.. json.EnumerateArray().Select(read)];

        /// <summary>Reads a number. One that is too large would become infinite, and no row with it could be saved any more.</summary>
        private static float ReadFloat(JsonElement json) => json.GetSingle() is var number && float.IsFinite(number) ? number : throw new FormatException("The number is too large.");

        private UserDataChunkItem ReadItem(string id, JsonElement json)
        {
            var item = UserDataChunkItem.CreateItem(id);
            foreach (var member in json.EnumerateObject())
            {
                Try(id, member, value =>
                {
                    switch (member.Name)
                    {
                        case "lb": item.lb = ReadList(value, static v => v.GetBoolean()); break;
                        case "li": item.li = ReadList(value, static v => v.GetInt32()); break;
                        case "lf": item.lf = ReadList(value, ReadFloat); break;
                        case "ls": item.ls = ReadList(value, static v => v.GetString()); break;
                        default: ReadMap(item, id, member.Name, value); break;
                    }
                });
            }
            return item;
        }

        private void ReadMap(KeyedValues target, string owner, string name, JsonElement json)
        {
            // Unknown names, and the row's own "id", end here without counting as damage. This
            // must come before EnumerateObject, which would throw on a text such as the id.
            if (name is not ("xb" or "xi" or "xf" or "xs")) return;
            foreach (var entry in json.EnumerateObject())
            {
                Try(owner, entry, value =>
                {
                    switch (name)
                    {
                        case "xb": target.SetBoolInternally(entry.Name, value.GetBoolean()); break;
                        case "xi": target.SetIntInternally(entry.Name, value.GetInt32()); break;
                        case "xf": target.SetFloatInternally(entry.Name, ReadFloat(value)); break;
                        default: target.SetStringInternally(entry.Name, value.GetString() ?? ""); break;
                    }
                });
            }
        }

        /// <summary>
        /// Conversions throw InvalidOperationException for a wrong kind, such as "5" in quotes for
        /// a number, and FormatException for a number out of range, such as 3000000000 for an int.
        /// Other exceptions pass through and end the reading.
        /// </summary>
        private void Try(string owner, JsonProperty member, Action<JsonElement> read)
        {
            try
            {
                read(member.Value);
            }
            catch (Exception e) when (e is InvalidOperationException or FormatException)
            {
                HasDamage = true;
                Log.Warning($"[SavedRows.Read] {owner}: {member.Name} can't be read and is left out; {e.Message}");
            }
        }
    }
}
