namespace Stellan.Beta;

/// <summary>
/// Ranks players by the highest floor that they have reached on expeditions. Of two equal results, the earlier one ranks higher. Uploaded
/// at the end of each expedition.
/// </summary>
public sealed class RoguelikeLeaderboardAsset : AbstractLeaderboardAsset<long, RoguelikeLeaderboardItemView>
{
    private const long SuffixScale = 100_000_000_000_000;

    /// <summary>Text key of the format in which a record's date is written; "{0}" if left out.</summary>
    [Authored, TextKey] public string timestampFormatKey = "";

    /// <summary>
    /// Returns the floor, followed by the time left until the latest possible date. This time decreases, so that earlier results get a
    /// higher score.
    /// </summary>
    public override long EncodeScore(long rawScore) => rawScore * SuffixScale + long.Parse((DateTime.MaxValue - ProjectManager.I.ServerTime.UtcNow).ToYMDString(), CultureInfo.InvariantCulture);

    public override long DecodeScore(long encodedScore) => encodedScore / SuffixScale;

    public override IReadOnlyList<string> BuildExtraDataToUpload(long timestamp)
    {
        var date = new DateTime(timestamp, DateTimeKind.Utc);
        return [timestampFormatKey.Length > 0 ? Localization.Get(timestampFormatKey, date) : string.Format(CultureInfo.InvariantCulture, "{0}", date)];
    }
}
