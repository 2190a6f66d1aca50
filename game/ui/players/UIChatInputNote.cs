namespace Stellan.Beta;

/// <summary>Shows above the field how many letters the player has written and, for a whisper, who will receive them.</summary>
public sealed class UIChatInputNote : Component
{
    private const string WhisperCommand = "/w ";

    /// <summary>Shows the number of letters and its limit.</summary>
    [Authored(Required = true)] public Label counterText;

    /// <summary>Names the receiver of a whisper.</summary>
    [Authored(Required = true)] public Label receiverText;

    /// <summary>Shown instead of the receiver if the message isn't a whisper.</summary>
    [Authored(Required = true)] public SceneObject people;

    protected override void OnEnable() => Refresh("");

    public void Refresh(string text)
    {
        counterText.Text = text.Length == 0 ? "" : $"{text.Length} / {SettingHub.I.Chat.maxMessageLength}";
        string? name = !text.StartsWith(WhisperCommand, StringComparison.Ordinal) ? null
            : ProjectManager.I.Chat.CurrentChannel?.Players.Keys.Where(p => text[WhisperCommand.Length..].StartsWith(p + " ", StringComparison.Ordinal)).MaxBy(static p => p.Length);
        people.ActiveSelf = name == null;
        receiverText.Text = name == null ? "" : Localization.Get("Chat.To", ForeignText.CleanInside(name, ChatSettings.longest_name));
    }
}
