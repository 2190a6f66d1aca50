using System.Text.Json;
using System.Text.Json.Serialization;

namespace Stellan.Beta;

/// <summary>A run as the server keeps it. Its members are named by the stored text's keys and written in this order.</summary>
public sealed class RoguelikeModuleSaveData
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, IgnoreReadOnlyProperties = true, RespectNullableAnnotations = true };

    /// <summary>The floor of the doors that are offered, from 0, and the one on which the run began.</summary>
    public int fi, fs;

    /// <summary>The room entered last.</summary>
    public RoguelikeRoomSaveData? lr;

    /// <summary>The rooms behind the doors.</summary>
    public List<RoguelikeRoomSaveData> nr = [];

    /// <summary>The party, and all who came along. Both hold the same records.</summary>
    public RoguelikeCharacterSaveData?[] c0 = [], c1 = [];

    /// <summary>What was found, each currency once.</summary>
    public List<RoguelikeRewardSaveData> rw = [];

    /// <summary>The run is over.</summary>
    public bool ended;

    /// <summary>The stored text has no gaps: whatever is missing is written as a record without an id.</summary>
    public string ToJson() => JsonSerializer.Serialize(new RoguelikeModuleSaveData
    {
        fi = fi, fs = fs, lr = lr ?? new RoguelikeRoomSaveData(), nr = nr, c0 = Filled(c0), c1 = Filled(c1), rw = rw, ended = ended,
    }, Options);

    /// <summary>Null for a text that is no run.</summary>
    public static RoguelikeModuleSaveData? FromJson(string? json)
    {
        try
        {
            return string.IsNullOrEmpty(json) ? null : JsonSerializer.Deserialize<RoguelikeModuleSaveData>(json, Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static RoguelikeCharacterSaveData[] Filled(RoguelikeCharacterSaveData?[] places) => Array.ConvertAll(places, static c => c ?? new RoguelikeCharacterSaveData());
}

/// <summary>A hero on a run, with the health that is left.</summary>
public sealed class RoguelikeCharacterSaveData : ICharacterGameObjectSnapshot
{
    /// <summary>Whose; empty for a free place.</summary>
    public string id = "";

    /// <summary>The part of the health that is left, from 0 to 1.</summary>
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

/// <summary>An amount that was found.</summary>
public sealed class RoguelikeRewardSaveData
{
    /// <summary>The currency.</summary>
    public string id = "";

    /// <summary>How much.</summary>
    public int amount;

    [JsonConstructor]
    public RoguelikeRewardSaveData() { }

    public RoguelikeRewardSaveData(string currencyId, int amount) => (id, this.amount) = (currencyId, amount);
}

public static class RoguelikeCharacterExtensions
{
    /// <summary>Somebody has this place.</summary>
    public static bool IsTaken([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this RoguelikeCharacterSaveData? character) => character is { id.Length: > 0 };

    /// <summary>Somebody has this place who can fight.</summary>
    public static bool IsStanding([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this RoguelikeCharacterSaveData? character) => character.IsTaken() && character.GetHealthPercent() > 0;

    /// <summary>Whose place it is; null for a free one.</summary>
    public static Character? Find(this RoguelikeCharacterSaveData? character) => RosterContainerExtensions.FindCharacter(character?.id);
}
