/*
 * Checks that a tap on the backdrop closes a help popup, but leaves a confirm popup open and calls
 * neither of the two callbacks that share one counter.
 */
namespace Tests.Game.Screens;

public sealed class ClickBesideTests : ScreenTest
{
    [Fact]
    public void Closes_a_popup_but_no_question()
    {
        Screens.OpenElementHelpPopup();
        Run(1);
        Tap("ElementHelp/Backdrop", 1);
        Assert.Null(World.Find("ElementHelp"));

        int answers = 0;
        Screens.OpenConfirmPopup("Title", "Message", () => answers++, () => answers++, false);
        Run(1);
        Tap("ConfirmPopup/Backdrop", 1);
        Assert.Equal((1, 0), (World.FindAll<UIConfirmPopup>().Count, answers));
    }
}
