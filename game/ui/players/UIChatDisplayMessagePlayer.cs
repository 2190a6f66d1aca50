using Services;

namespace Stellan.Beta;

/// <summary>
/// A player's bubble. The player's own stand on the other side: the whole line is turned about, and each text in it is
/// turned back. Who goes on talking is shown once.
/// </summary>
public sealed class UIChatDisplayMessagePlayer : UIChatDisplayMessageNormal
{
    /// <summary>Leads to the player's profile.</summary>
    [Authored(Required = true)] public Button button;

    /// <summary>Keeps the text off the bubble's edges.</summary>
    [Authored(Required = true)] public HorizontalGroup layoutGroup;

    /// <summary>Face and name; hidden when the same player goes on.</summary>
    [Authored(Required = true)] public RectShape portraitRect, nicknameRect;

    /// <summary>The bubble of the others, and the own one.</summary>
    [Authored(Required = true)] public RectShape backgroundRect, foregroundRect;

    /// <summary>What can be done about another player's words.</summary>
    [Authored(Required = true)] public RectShape reportRect;

    /// <summary>Opens that; off for a new line.</summary>
    [Authored(Required = true)] public Toggle reportToggle;

    /// <summary>Gets the face of whoever writes.</summary>
    [Authored(Required = true)] public Image portraitIcon;

    /// <summary>Place in the journey, and name.</summary>
    [Authored(Required = true)] public Label rankText, nicknameText;

    /// <summary>Says beside another player's name that he whispers.</summary>
    [Authored(Required = true)] public SceneObject whisperMark;

    /// <summary>Says beside the own name to whom the player whispers.</summary>
    [Authored(Required = true)] public Label receiverText;

    /// <summary>The text's distance from the bubble's edges. Above there is room for the name.</summary>
    [Authored] public int leftPadding, rightPadding, topPadding, bottomPadding;

    /// <summary>The bubble's distance from the line's lower left and upper right corner.</summary>
    [Authored] public Vector2 offsetMin, offsetMax;

    /// <summary>The text's colour in the others' bubbles, and in the own ones.</summary>
    [Authored] public Colour textColour = Palette.Find("Ink"), ownTextColour = Palette.Find("Cream");

    private static ProjectManager.ChatModule Chat => ProjectManager.I.Chat;

    private bool IsAnswerable => messageInfo.MessageType != ChatMessageType.System && !Chat.IsCurrentPlayer(playerInfo);

    public void OnClick()
    {
        if (IsAnswerable) SettingHub.I.UI.OpenUserDetailPopup(playerInfo);
    }

    public void OnWhisperClick() => Answer(() => UIChatDisplay.I!.BuildMessage($"/w {playerInfo.GamerName} "));

    public void OnReportClick() => Answer(() => SettingHub.I.UI.OpenChatReportPopup(messageInfo));

    public void OnBlockClick() => Answer(() => Chat.AskToBlock(playerInfo.GamerName));

    /// <summary>Of all lines one is opened at a time.</summary>
    protected override void OnCreate() => reportToggle.Group = Owner.GetAbove<ToggleGroup>();

    protected override void OnRefresh()
    {
        bool isConsecutive = bool.TryParse(messageInfo.Metadata.GetValueOrDefault(ChatSettings.metadata_key_is_consecutive), out bool follows) && follows;
        TakeSide(Chat.IsCurrentPlayer(playerInfo));
        reportToggle.IsOn = false;

        portraitRect.Owner.ActiveSelf = nicknameRect.Owner.ActiveSelf = !isConsecutive;
        layoutGroup.Padding = new Edges(leftPadding, isConsecutive ? bottomPadding : topPadding, rightPadding, bottomPadding);
        foreach (var ground in new[] { backgroundRect, foregroundRect })
        {
            ground.LowerLeftOffset = isConsecutive ? offsetMin with { Y = 0 } : offsetMin;
            ground.UpperRightOffset = isConsecutive ? offsetMax with { Y = 0 } : offsetMax;
        }
        if (!isConsecutive)
        {
            portraitIcon.Sprite = App.Instance.AccountData.GetPortraitIcon(playerInfo.Avatar);
            nicknameText.Text = Nicknames.Show(playerInfo.GamerName);
            ShowWords();
        }
        string[] parts = messageInfo.Message.Split('\t');
        messageText.Text = ForeignText.Clean(parts.Length > 1 ? parts[1] : parts[0], SettingHub.I.Chat.maxMessageLength);
    }

    protected override void OnEnable() => Localization.OnLanguageChanged += ShowWords;

    protected override void OnDisable() => Localization.OnLanguageChanged -= ShowWords;

    /// <summary>What the game says beside the name, in the player's language: the place, and to whom he whispers.</summary>
    private void ShowWords()
    {
        (rankText.Text, rankText.Colour) = ChatRank.Of(playerInfo.Metadata);
        string name = Chat.IsCurrentPlayer(playerInfo) ? messageInfo.Metadata.GetValueOrDefault(ChatSettings.metadata_key_receiver, "") : "";
        receiverText.Owner.ActiveSelf = name.Length > 0;
        receiverText.Text = Localization.Get("Chat.WhisperTo", ForeignText.Clean(Nicknames.Show(name), ChatSettings.longest_name));
    }

    private void Answer(Action answer)
    {
        if (!IsAnswerable) return;
        reportToggle.IsOn = false;
        answer();
    }

    private void TakeSide(bool isOwn)
    {
        button.IsInteractable = !isOwn;
        reportRect.Owner.ActiveSelf = whisperMark.ActiveSelf = !isOwn;
        backgroundRect.Owner.ActiveSelf = !isOwn;
        foregroundRect.Owner.ActiveSelf = isOwn;
        messageText.Colour = isOwn ? ownTextColour : textColour;
        var turn = isOwn ? Transform.HalfTurn : Quaternion.Identity;
        foreach (var part in new Component[] { this, portraitIcon, rankText, nicknameText, receiverText, messageText }) part.Transform.Rotation = turn;
        rankText.Owner.SiblingIndex = isOwn ? int.MaxValue : 0;
    }
}

/// <summary>A player's place in the journey as it stands beside his name.</summary>
public static class ChatRank
{
    private static ChatSettings Settings => SettingHub.I.Chat;

    public static (string Text, Colour Colour) Of(IReadOnlyDictionary<string, string> metadata)
    {
        if (!long.TryParse(metadata.GetValueOrDefault(ChatSettings.metadata_key_progress_rank), CultureInfo.InvariantCulture, out long rank)) return ("[-]", Settings.normalTier);
        string text = Localization.Language == DeviceLanguage.Korean ? Localization.Get(Settings.chatRankFormat, rank) : rank.ToOrdinalString();
        return ($"[{text}]", rank switch { 1 => Settings.firstTier, 2 => Settings.secondTier, 3 => Settings.thirdTier, _ => Settings.normalTier });
    }
}
