namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public ChatSettings Chat = new();
}

/// <summary>Limits, colours and texts of the chat, and the names that its data has in messages.</summary>
public sealed class ChatSettings : AbstractAsset
{
    /// <summary>Number of letters of a name that are shown.</summary>
    public const int longest_name = 20;

    public const string gamer_name_system = "SYSTEM";
    public const string gamer_name_announce = "ANNOUNCE";
    public const string message_tag_whisper = "fablewick.whisper";
    public const string message_tag_announce = "fablewick.announce";
    public const string message_tag_instantiate = "character.instantiated";
    public const string message_tag_upgrade = "character.upgraded";
    public const string message_tag_rc_cleared = "gamestage.rc.cleared";
    public const string metadata_key_uuid = "UUID";
    public const string metadata_key_indate = "UserIndate";
    public const string metadata_key_progress_score = "ProgressScore";
    public const string metadata_key_progress_rank = "ProgressRank";
    public const string metadata_key_season_score = "SeasonScore";
    public const string metadata_key_is_consecutive = "IsConsecutive";
    public const string metadata_key_time = "Time";
    public const string metadata_key_receiver = "Receiver";

    /// <summary>Id of the hero or stage that an announcement is about.</summary>
    public const string metadata_key_subject = "Subject";

    /// <summary>Time in seconds for which a message is shown on the home screen.</summary>
    [Authored] public float simpleMessageDuration = 5;

    /// <summary>Shortest time in seconds between two messages, and between two announcements.</summary>
    [Authored] public float messageCooldown = 1, announceCooldown = 10;

    /// <summary>Highest number of letters in a message.</summary>
    [Authored] public int maxMessageLength = 100;

    /// <summary>Highest number of players that can be blocked.</summary>
    [Authored] public int maxBlockCount = 50;

    /// <summary>Format of the rank that is shown next to a name.</summary>
    [Authored] public string chatRankFormat = "{0}";

    /// <summary>Colours of the names of the first, second and third player in the ranking, and of all others.</summary>
    [Authored] public Colour firstTier = Colour.White, secondTier = Colour.White, thirdTier = Colour.White, normalTier = Colour.White;

    /// <summary>Number of similar messages within <see cref="abuseCheckWindow"/> that counts as spam.</summary>
    [Authored] public int abuseCheckCount = 3;

    /// <summary>Period in seconds in which similar messages are counted.</summary>
    [Authored] public float abuseCheckWindow = 10;

    /// <summary>Text keys of the announcements that a player has got a hero, upgraded a hero or cleared a stage.</summary>
    [Authored, TextKey] public string characterInstantiateAnnouncementKey = "", characterUpgradeAnnouncementKey = "", rcClearedAnnouncementKey = "";

    /// <summary>Colours of the names and the grade in announcements.</summary>
    [Authored] public Colour characterInstantiateNameColor = Colour.White, characterUpgradeNameColor = Colour.White, characterUpgradeGradeColor = Colour.White, rcClearedNameColor = Colour.White;

    /// <summary>Stages whose clearing is announced.</summary>
    [Authored] public GameStageDefinition[] rcs = [];

    /// <summary>Text keys of the messages that explain why something isn't possible.</summary>
    [Authored, TextKey] public string chatNotInitializedErrorMsgKey = "", chatBannedErrorMsgKey = "",
        tooManyReportErrorMsgKey = "", notMyReportErrorMsgKey = "", limitReportMessageDaysErrorMsgKey = "",
        noCurrentChannelErrorMsgKey = "", channelFullErrorMsgKey = "",
        messageEmptyErrorMsgKey = "", messageTooLongErrorMsgKey = "", messageUnsendableErrorMsgKey = "", messageOnCooldownErrorMsgKey = "",
        messageFilteredErrorMsgKey = "", messageSpamErrorMsgKey = "",
        whisperPlayerNotFoundErrorMsgKey = "", whisperOfflineErrorMsgKey = "",
        blockGamerMaxErrorMsgKey = "", alreadyBlockPlayerErrorMsgKey = "", alreadyUnblockPlayerErrorMsgKey = "";

    /// <summary>Text keys of the messages that confirm a report, a block or its end.</summary>
    [Authored, TextKey] public string reportMsgKey = "", addBlockPlayerMsgKey = "", removeBlockPlayerMsgKey = "";

    /// <summary>Text keys of the question before a player is blocked.</summary>
    [Authored, TextKey] public string blockConfirmTitleKey = "", blockConfirmMessageKey = "";

    public override string ID => nameof(ChatSettings);
}
