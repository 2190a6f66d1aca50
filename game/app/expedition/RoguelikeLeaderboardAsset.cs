namespace Stellan.Beta;

/// <summary>Ranks the highest floors of expeditions; of two equal ones the earlier stands first. The run's end uploads them.</summary>
public sealed class RoguelikeLeaderboardAsset : AbstractLeaderboardAsset<long, RoguelikeLeaderboardItemView>
{
    private const long SuffixScale = 100_000_000_000_000;

    /// <summary>Text key: how the date of a record is written; "{0}" when left out.</summary>
    [Authored, TextKey] public string timestampFormatKey = "";

    /// <summary>The floor, and behind it the time that is left until the last date there is: it only shrinks.</summary>
    public override long EncodeScore(long rawScore) => rawScore * SuffixScale + long.Parse((DateTime.MaxValue - ProjectManager.I.ServerTime.UtcNow).ToYMDString(), CultureInfo.InvariantCulture);

    public override long DecodeScore(long encodedScore) => encodedScore / SuffixScale;

    public override IReadOnlyList<string> BuildExtraDataToUpload(long timestamp)
    {
        var date = new DateTime(timestamp, DateTimeKind.Utc);
        return [timestampFormatKey.Length > 0 ? Localization.Get(timestampFormatKey, date) : string.Format(CultureInfo.InvariantCulture, "{0}", date)];
    }
}
