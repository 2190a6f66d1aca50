/*
 * Takes the chat, its report and block popups, a player's profile, the leaderboards and the
 * settings through a list of named steps. The constructor signs in, waits for a group and a chat
 * channel, and then registers the steps. Their actions rely on what earlier steps left open, so
 * the order counts: the report, the blocks and the profile are shown while the chat is still open.
 * Lines from other players are built by Say and handed straight to the chat's receiving method,
 * while the player's own go through SendMessage.
 */
using Services;

namespace Scenes.Game;

/// <summary>Shows the chat, rankings and profiles, including texts that a malicious player could send.</summary>
public sealed class PlayersScene : GameScene
{
    public PlayersScene()
    {
        SignIn();
        ProjectManager.I.Groups.ValidateMyGroup();
        // Say and the profile step use CurrentChannel without a null check, so the channel has to
        // be there before any step runs.
        StepUntil(static () => ProjectManager.I.Groups.HasMyGroup && Chat.CurrentChannel != null);
        AddStep("Chat", () => Open(Chat.OpenChatPopup));
        AddStep("What can be done", () => Tap("Player/Bubble/Touch"));
        AddStep("Talk", Talk);
        AddStep("Report", () => Open(() => Screens.OpenChatReportPopup(new ChatMessage())));
        AddStep("Reported", Close<UIChatReportPopup>);
        AddStep("Blocked", Block);
        AddStep("Blocked closed", Close<UIChatBlocksPopup>);
        AddStep("A profile", () => Open(() => Screens.OpenUserDetailPopup(Chat.CurrentChannel!.Players["Pebble"])));
        AddStep("Profile closed", Close<UIUserDetailPopup>);
        AddStep("Chat closed", Close<UIChatDisplay>);
        // Two steps per configured leaderboard, so the number of steps in this scene follows the
        // settings.
        foreach (var ranking in SettingHub.I.Leaderboard.leaderboards)
        {
            AddStep(ranking.Id, () => Open(ranking.OpenPopup));
            AddStep($"{ranking.Id} closed", Close<UILeaderboardPopup>);
        }
        AddStep("News at home", () =>
        {
            // The chat was closed above, so this announcement arrives while the tours window is on
            // the screen.
            Screens.OpenToursWindow();
            Say("Pebble", "fablewick.announce\tcharacter.instantiated\tIlvane");
        }, 2);
        AddStep("Settings", () => Open(Screens.OpenSettingsPopup));
    }

    protected override bool HasHost => true;

    private static ProjectManager.ChatModule Chat => ProjectManager.I.Chat;

    private void Open(Action open)
    {
        open();
        Step(1);
    }

    private void Close<T>() where T : AbstractUICanvas
    {
        // Finds the popup by its type and fails if there is none, so a popup that didn't open
        // shows up here at the latest.
        World.Find<T>()!.OnExitClick();
        Step(0.5);
    }

    private void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
        Step(0.3);
    }

    private void Talk()
    {
        // Announcements are tab-separated: a marker, the kind of event, then its arguments, for
        // example a hero's name and the number 4 for an upgrade.
        Say("Pebble", "fablewick.announce\tcharacter.instantiated\tKarrog");
        Say("Hollin", "fablewick.announce\tcharacter.upgraded\tIlvane\t4");
        Say("Hollin", "fablewick.announce\tgamestage.rc.cleared\tOverseerStage");
        Say("Brisa", "<color=red><size=200>Look at me</size></color>\nand\nme\tand me");
        Say(new string('W', 10000), new string('W', 10000));
        Chat.SendMessage("Well done, everybody!");
        Chat.SendMessage("/w Pebble Shall we try floor 48 tonight? I have a plan that can't fail.");
        Step(0.5);
        Say("Pebble", "Of course. After supper?");
        Step(0.5);
    }

    private static void Say(string name, string text)
    {
        // A name that isn't among the channel's players still gets its message through, with an
        // empty avatar and empty metadata.
        var (channel, speaker) = (Chat.CurrentChannel!, Chat.CurrentChannel!.Players.GetValueOrDefault(name));
        Chat.OnChatMessage(new ChatMessage
        {
            ChannelGroup = channel.ChannelGroup, ChannelName = channel.ChannelName, ChannelNumber = channel.ChannelNumber,
            GamerName = name, Avatar = speaker?.Avatar ?? "", Metadata = new(speaker?.Metadata ?? []), Message = text,
        });
    }

    private void Block()
    {
        foreach (string name in new[] { "Pebble", "Hollin", "Brisa" }) Chat.SendAddBlockGamer(name);
        Step(0.5);
        Open(Screens.OpenChatBlocksPopup);
    }
}
