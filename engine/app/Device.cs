namespace Engine;

/// <summary>Facts about the player's machine. The host fills in what it knows.</summary>
public static class Device
{
    /// <summary>The player's language as an English name ("English", "Korean").</summary>
    public static string Language { get; set; } = "English";

    public static string Model { get; set; } = "Desktop";

    public static string OperatingSystem { get; set; } = Environment.OSVersion.Platform.ToString();

    /// <summary>Random id that stays the same for this player on this machine. Never written to a log.</summary>
    public static string Id { get; set; } = "";

    public static bool HasNetwork { get; set; } = true;

    /// <summary>Battery charge from 0 to 1; negative if there is no battery.</summary>
    public static float Battery { get; set; } = -1;

    public static int MemoryMegabytes { get; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>The wall clock of the machine, replaceable in tests. Game dates come from the server instead.</summary>
#pragma warning disable RS0030 // the one place that reads it
    public static Func<DateTime> Clock { get; set; } = static () => DateTime.Now;
#pragma warning restore RS0030

    public static DateTime LocalTime => Clock();
}
