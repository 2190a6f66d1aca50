/*
 * Turns an account's public profile into one line of text and back. Live data enters through the
 * snapshot interfaces, from which the snapshot Parse methods copy the values into records.
 * Received text goes to the string Parse, which detects the format, cuts the text into sections
 * and passes each section's pieces to the record that owns them. ToString writes only the newest
 * format, so its order of sections and pieces must stay in step with Parse.
 */
namespace Wendmoor.Fablewick.Types;

/// <summary>An account's name as other players see it.</summary>
public interface IAccountNicknameSnapshot
{
    string Nickname { get; }
    string NicknamePrefixName { get; }
    string NicknameSuffixName { get; }
}

public interface IAccountPortraitSnapshot
{
    string PortraitIconName { get; }
    string PortraitBackgroundName { get; }
    string PortraitForegroundName { get; }
}

public interface IAccountAchievementsSnapshot
{
    long TourScore { get; }
    long ArenaScore { get; }
}

public interface IAccountProfileSnapshot
{
    string InDate { get; }
    IAccountNicknameSnapshot Nickname { get; }
    IAccountPortraitSnapshot Portrait { get; }
    IAccountAchievementsSnapshot Achievements { get; }
}

/// <summary>A leaderboard that adds its own texts to profiles.</summary>
public interface IAccountProfileExtraDataProvider
{
    /// <summary>
    /// The result becomes the last section of the profile. Null leaves that section without
    /// entries, and an entry that contains the sub-delimiter would be read back as two.
    /// </summary>
    IReadOnlyList<string>? BuildExtraDataToUpload(object? data);
}

public readonly record struct AccountNicknameData(string? Nickname, string? PrefixAssetName, string? SuffixAssetName)
{
    public static AccountNicknameData Default { get; } = new(AccountProfileData.Placeholder, null, null);

    public static AccountNicknameData Parse(IAccountNicknameSnapshot snapshot) => new(snapshot.Nickname, snapshot.NicknamePrefixName, snapshot.NicknameSuffixName);

    public static AccountNicknameData Parse(IReadOnlyList<string>? pieces) => new(pieces.At(0), pieces.At(1), pieces.At(2));

    public override string ToString() => $"{Nickname};{PrefixAssetName};{SuffixAssetName}";
}

public readonly record struct AccountPortraitData(string? PortraitAssetName, string? BackgroundAssetName, string? ForegroundAssetName)
{
    public static AccountPortraitData Default => default;

    /// <summary>
    /// All three parts are strings, so a swapped order would compile unnoticed; it must be icon,
    /// background, foreground here, in the pieces and in ToString.
    /// </summary>
    public static AccountPortraitData Parse(IAccountPortraitSnapshot snapshot) => new(snapshot.PortraitIconName, snapshot.PortraitBackgroundName, snapshot.PortraitForegroundName);

    public static AccountPortraitData Parse(IReadOnlyList<string>? pieces) => new(pieces.At(0), pieces.At(1), pieces.At(2));

    public override string ToString() => $"{PortraitAssetName};{BackgroundAssetName};{ForegroundAssetName}";
}

public readonly record struct AccountAchievementsData(long TourScore, long ArenaScore)
{
    public static AccountAchievementsData Default => default;

    public static AccountAchievementsData Parse(IAccountAchievementsSnapshot snapshot) => new(snapshot.TourScore, snapshot.ArenaScore);

    /// <summary>Reads the scores. A text that isn't a number counts as 0.</summary>
    public static AccountAchievementsData Parse(IReadOnlyList<string>? pieces) => new(NumberOf(pieces.At(0)), NumberOf(pieces.At(1)));

    /// <summary>
    /// Written with the invariant culture because NumberOf reads with it; scores of 1200 and 35
    /// become 1200;35 on any device.
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{TourScore};{ArenaScore}");

    /// <summary>
    /// Null, an overflowing number and one with group separators, such as 1,200, also give 0.
    /// </summary>
    private static long NumberOf(string? text) => long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0;
}

/// <summary>
/// The public profile that others see beside a score. It is sent as one line of text; older accounts may still have one of two earlier
/// formats. Nothing is escaped, so names must not contain the separators.
/// </summary>
public readonly record struct AccountProfileData(
    string? InDate, AccountNicknameData Nickname, AccountPortraitData Portrait, AccountAchievementsData Achievements, IReadOnlyList<string>? Extra)
{
    public const string DelimiterV1 = "<>", DelimiterV2 = "\\", DelimiterV3 = "\t";
    /// <summary>
    /// Pieces splits every format with the V3 value, which works only while all three are equal.
    /// </summary>
    public const string SubDelimiterV1 = ";", SubDelimiterV2 = ";", SubDelimiterV3 = ";";
    public const string Placeholder = "--";

    public static AccountProfileData Default { get; } = new(null, AccountNicknameData.Default, AccountPortraitData.Default, AccountAchievementsData.Default, null);

    public static AccountProfileData Parse(IAccountProfileSnapshot snapshot, IAccountProfileExtraDataProvider? provider, object? extraData) => new(snapshot.InDate,
        AccountNicknameData.Parse(snapshot.Nickname), AccountPortraitData.Parse(snapshot.Portrait), AccountAchievementsData.Parse(snapshot.Achievements),
        provider?.BuildExtraDataToUpload(extraData));

    /// <summary>Reads a profile in any of the formats. Missing or invalid parts stay empty.</summary>
    public static AccountProfileData Parse(string text)
    {
        // Either older delimiter anywhere in the text decides the format, with V1 tested first.
        // Text without both is read as V3.
        string? former = text.Contains(DelimiterV1, StringComparison.Ordinal) ? DelimiterV1 : text.Contains(DelimiterV2, StringComparison.Ordinal) ? DelimiterV2 : null;
        string[] sections = text.Split(former ?? DelimiterV3);
        // The older formats start with the portrait, then the name and the extra texts, and carry
        // neither InDate nor scores. In V3, InDate comes first and the portrait follows the name.
        // Split returns at least one section, so sections[0] exists even for empty text.
        return former != null
            ? new(null, AccountNicknameData.Parse(Pieces(1)), AccountPortraitData.Parse(Pieces(0)), AccountAchievementsData.Default, Pieces(2))
            : new(sections[0], AccountNicknameData.Parse(Pieces(1)), AccountPortraitData.Parse(Pieces(2)), AccountAchievementsData.Parse(Pieces(3)), Pieces(4));

        // A section beyond the end gives null, which At turns into null parts and NumberOf into 0,
        // so a shortened text doesn't throw.
        string[]? Pieces(int section) => section < sections.Length ? sections[section].Split(SubDelimiterV3) : null;
    }

    public override string ToString() =>
        string.Join(DelimiterV3, InDate, Nickname, Portrait, Achievements, Extra == null ? "" : string.Join(SubDelimiterV3, Extra));
}

file static class Pieces
{
    /// <summary>
    /// Accepts null so that a missing section and a section with too few pieces end alike: index 2
    /// of two pieces gives null.
    /// </summary>
    public static string? At(this IReadOnlyList<string>? pieces, int index) => pieces != null && index < pieces.Count ? pieces[index] : null;
}
