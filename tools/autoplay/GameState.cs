using System.Text.Json;

namespace Autoplay;

/// <summary>What the command "state" writes.</summary>
public sealed class GameState
{
    private static readonly JsonSerializerOptions Format = new() { WriteIndented = true, PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    /// <summary>Names of the visible canvases, the topmost last.</summary>
    public List<string> Screens { get; init; } = [];

    /// <summary>Amounts by currency id.</summary>
    public SortedDictionary<string, double> Currencies { get; } = new(StringComparer.Ordinal);

    /// <summary>Levels by hero id.</summary>
    public SortedDictionary<string, int> Heroes { get; } = new(StringComparer.Ordinal);

    public List<LaneState> Lanes { get; } = [];

    public double GameSeconds { get; init; }

    public double RealSeconds { get; init; }

    public int Objects { get; init; }

    /// <summary>Receivers on the game's bus.</summary>
    public int Listeners { get; set; }

    public string ToJson() => JsonSerializer.Serialize(this, Format);
}

/// <summary>One battle: its stage, that stage's level, and who fights.</summary>
public sealed record LaneState(string Id, string Stage, int Level, IReadOnlyList<string> Party);
