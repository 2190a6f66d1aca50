using System.Text.Json;

namespace Autoplay;

/// <summary>State of the game, as the command "state" writes it.</summary>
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

    /// <summary>Number of subscriptions to the message bus.</summary>
    public int Listeners { get; set; }

    public string ToJson() => JsonSerializer.Serialize(this, Format);
}

/// <summary>A lane: its land, the level there, and the heroes who fight.</summary>
public sealed record LaneState(string Id, string Stage, int Level, IReadOnlyList<string> Party);
