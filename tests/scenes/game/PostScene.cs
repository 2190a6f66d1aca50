/*
 * Opens the mailbox, a mail, the coupon, event and notice screens one after the other, in Korean,
 * and closes each before the next. AddScreen turns one screen into two steps, one that opens it
 * and one that finds it by its type and leaves it. The constructor first waits until mails,
 * notices and events have arrived, because some steps take the first entry of a list.
 */
namespace Scenes.Game;

/// <summary>Mail, coupons, news and the player's account.</summary>
public sealed class PostScene : GameScene
{
    public PostScene()
    {
        SignIn();
        ProjectManager.I.Groups.ValidateMyGroup();
        StepUntil(static () => ProjectManager.I.Groups.HasMyGroup && ProjectManager.I.Mailbox.Mails.Count > 0
            && ProjectManager.I.ServerNotices.Notices.Count > 0 && ProjectManager.I.ServerEvents.Events.Count > 0);
        Localization.Language = DeviceLanguage.Korean;
        AddScreen<UIMailboxPopup>("Mail", static () => Screens.OpenMailboxPopup());
        AddScreen<UIMailboxDetailPopup>("A mail", static () => Screens.OpenMailboxDetailPopup(null!, ProjectManager.I.Mailbox.Mails[0]));
        AddScreen<UICouponPopup>("Coupon", static () => Screens.OpenCouponPopup());
        AddScreen<UIEventPopup>("Events", Screens.OpenEventPopup);
        AddScreen<UIEventDetailPopup>("An event", static () => Screens.OpenEventDetailPopup(ProjectManager.I.ServerEvents.Events[0]));
        AddScreen<UINoticePopup>("Notices", static () => Screens.OpenNoticePopup(null));
        AddStep("English again", static () => Localization.Language = DeviceLanguage.English);
    }

    protected override bool HasHost => true;

    private void AddScreen<T>(string name, Action open) where T : AbstractUICanvas
    {
        AddStep(name, () =>
        {
            // Otherwise, pictures would be decoded in the background, which takes real time.
            Content.LoadsAtOnce = true;
            // The flag stays set during the second that follows, so that pictures requested after
            // the opening call are covered too.
            open();
            Step(1);
            Content.LoadsAtOnce = false;
        });
        AddStep($"{name} closed", () =>
        {
            World.Find<T>()!.OnExitClick();
            Step(0.5);
        });
    }
}
