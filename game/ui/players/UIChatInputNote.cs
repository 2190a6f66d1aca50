namespace Stellan.Beta;

/// <summary>Says above the field how much is written, and to whom when it is a whisper.</summary>
public sealed class UIChatInputNote : Component
{
    private const string WhisperCommand = "/w ";

    /// <summary>Letters written, and the most.</summary>
    [Authored(Required = true)] public Label counterText;

    /// <summary>Names who will hear it.</summary>
    [Authored(Required = true)] public Label receiverText;

    /// <summary>Stands there otherwise: who it is that talks here.</summary>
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
