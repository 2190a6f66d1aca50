namespace Stellan.DataBind;

/// <summary>Tells views whether the player is in a chat channel, and opens the chat.</summary>
public sealed class ChatManagerContext() : AbstractManagerContext<ChatManagerContext, ProjectManager.ChatModule>(Table)
{
    private static readonly ContextTable<ChatManagerContext> Table = new()
    {
        Values =
        {
            { "HasCurrentChannel", static c => c.Module.CurrentChannel != null },
        },
        Actions =
        {
            { "OpenChatPopup", static c => c.Module.OpenChatPopup() },
        },
    };

    protected override void Follow(ProjectManager.ChatModule module, Action refresh) => module.onPropertyChanged += refresh;
}

/// <summary>Provides the state of the chat to all objects below it.</summary>
public sealed class ChatManagerContextHolder : ContextHolder<ChatManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Chat.Context;
}
