using System.Text.Json;
using System.Text.Json.Serialization;

namespace Stellan.Beta;

/// <summary>
/// An expedition in the form in which the server saves it. The names of the members are the keys of the saved text, and they are written in
/// this order.
/// </summary>
public sealed class RoguelikeModuleSaveData
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, IgnoreReadOnlyProperties = true, RespectNullableAnnotations = true };

    /// <summary>Index of the floor whose doors are offered, and index of the floor on which the expedition started.</summary>
    public int fi, fs;

    /// <summary>The room that was entered last.</summary>
    public RoguelikeRoomSaveData? lr;

    /// <summary>The rooms behind the doors.</summary>
    public List<RoguelikeRoomSaveData> nr = [];

    /// <summary>The party, and all heroes who take part. Both contain the same records.</summary>
    public RoguelikeCharacterSaveData?[] c0 = [], c1 = [];

    /// <summary>The rewards found, with one entry for each currency.</summary>
    public List<RoguelikeRewardSaveData> rw = [];

    /// <summary>Whether the expedition has ended.</summary>
    public bool ended;

    /// <summary>
    /// Returns the text to be saved. Missing heroes and rooms are written as records without an id, because the text must not have gaps.
    /// </summary>
    public string ToJson() => JsonSerializer.Serialize(new RoguelikeModuleSaveData
    {
        fi = fi, fs = fs, lr = lr ?? new RoguelikeRoomSaveData(), nr = nr, c0 = Filled(c0), c1 = Filled(c1), rw = rw, ended = ended,
    }, Options);

    /// <summary>
    /// Reads a saved expedition. Missing rooms and rewards without a positive amount, which only damaged texts have, are left out. Returns
    /// null if the text can't be read.
    /// </summary>
    public static RoguelikeModuleSaveData? FromJson(string? json)
    {
        try
        {
            if (string.IsNullOrEmpty(json) || JsonSerializer.Deserialize<RoguelikeModuleSaveData>(json, Options) is not { } run) return null;
            run.nr.RemoveAll(static r => r is null);
            foreach (var rewards in run.nr.Select(static r => r.rw).Append(run.rw)) rewards.RemoveAll(static r => r is not { amount: > 0 });
            return run;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static RoguelikeCharacterSaveData[] Filled(RoguelikeCharacterSaveData?[] places) => Array.ConvertAll(places, static c => c ?? new RoguelikeCharacterSaveData());
}

/// <summary>A hero on an expedition, with the remaining health.</summary>
public sealed class RoguelikeCharacterSaveData : ICharacterGameObjectSnapshot
{
    /// <summary>The hero's id; empty for a free place.</summary>
    public string id = "";

    /// <summary>Remaining health as a fraction of the hero's maximum, from 0 to 1.</summary>
    public float hn;

    [JsonConstructor]
    public RoguelikeCharacterSaveData() { }

    public RoguelikeCharacterSaveData(string characterId) => (id, hn) = (characterId, 1);

    public string Id => id;

    public void SetHealthToMax() => hn = 1;

    public float GetHealthPercent() => Limit(hn);

    public void SetHealthPercent(float value) => hn = Limit(value);

    public int GetHealthMax() => RosterContainerExtensions.FindCharacter(id) is { } character ? character.Specs[CharacterFactory.Instance.specBase.GetHealth().Id] : 0;

    public int GetHealth() => (int)MathF.Round(GetHealthPercent() * GetHealthMax());

    private static float Limit(float value) => float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
}

/// <summary>A reward that was found.</summary>
public sealed class RoguelikeRewardSaveData
{
    /// <summary>Id of the currency.</summary>
    public string id = "";

    /// <summary>Amount of the currency.</summary>
    public int amount;

    [JsonConstructor]
    public RoguelikeRewardSaveData() { }

    public RoguelikeRewardSaveData(string currencyId, int amount) => (id, this.amount) = (currencyId, amount);
}

public static class RoguelikeCharacterExtensions
{
    /// <summary>Returns whether the place is taken by a hero.</summary>
    public static bool IsTaken([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this RoguelikeCharacterSaveData? character) => character is { id.Length: > 0 };

    /// <summary>Returns whether the place is taken by a hero who can fight.</summary>
    public static bool IsStanding([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this RoguelikeCharacterSaveData? character) => character.IsTaken() && character.GetHealthPercent() > 0;

    /// <summary>Returns the hero who has this place; null for a free place.</summary>
    public static Character? Find(this RoguelikeCharacterSaveData? character) => RosterContainerExtensions.FindCharacter(character?.id);
}
