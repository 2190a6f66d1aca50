/*
 * Builds three stage views and a popup from inline markup and drives them through named steps. The
 * constructor does all the work: it sets the language, copies the views under Root, looks up their
 * components and registers the steps in the order in which they are meant to run. Many steps
 * continue from the state that an earlier one left, so their order matters. The popup comes last
 * and reports back through a counter, which the final check reads.
 */
using Wendmoor.Fablewick.UI.Components;
using Wendmoor.Fablewick.UI.Views;

namespace Scenes.UI;

/// <summary>Shows the views that the screens of stages contain, and the simplest popup.</summary>
public sealed class StageViewsScene : TestScene
{
    /// <summary>
    /// The attributes of each view refer to objects by name: formationIcons="A B C D" means the
    /// four objects A to D below, and the separators 1 to 3 stand between them. A renamed object
    /// must be renamed in the attribute, too. Names such as Shown, Name, Key and Value occur more
    /// than once, each time under another parent.
    /// </summary>
    private const string Views = """
        <Object anchor="stretch">
          <Canvas/><CanvasScaler/>
          <Box colour="Teal"/>
          <Include part="TitledPanel" name="Formation" title="Formation" anchor="top" offset="0 -40" size="1040 420">
            <GameSlotFormationPreview formationName="Name" formationIcons="A B C D" formationIconSeparators="1 2 3" formationBuffs="First Second"/>
            <Label name="Name" size="40" wraps="false" anchor="top" offset="0 -90"/>
            <Object name="Icons" anchor="top" size="0 110" offset="0 -160">
              <HorizontalGroup spacing="12" verticalAlign="Middle"/>
              <Object name="A" size="100 100"><Image keepsAspect="true"/></Object><Object name="1" size="26 26"><Image sprite="icons/plus" colour="Faded" keepsAspect="true"/></Object>
              <Object name="B" size="100 100"><Image keepsAspect="true"/></Object><Object name="2" size="26 26"><Image sprite="icons/plus" colour="Faded" keepsAspect="true"/></Object>
              <Object name="C" size="100 100"><Image keepsAspect="true"/></Object><Object name="3" size="26 26"><Image sprite="icons/plus" colour="Faded" keepsAspect="true"/></Object>
              <Object name="D" size="100 100"><Image keepsAspect="true"/></Object>
            </Object>
            <Object name="Buffs" anchor="top" size="600 0" offset="0 -290">
              <VerticalGroup spacing="8"/>
              <Object name="First" size="600 44">
                <KeyValueView keyLabel="Key" valueLabel="Value"/>
                <Label name="Key" size="30" wraps="false" anchor="left"/><Label name="Value" size="30" wraps="false" anchor="right"/>
              </Object>
              <Object name="Second" size="600 44">
                <KeyValueView keyLabel="Key" valueLabel="Value"/>
                <Label name="Key" size="30" wraps="false" anchor="left"/><Label name="Value" size="30" wraps="false" anchor="right"/>
              </Object>
            </Object>
          </Include>
          <Include part="TitledPanel" name="Tips" title="Tips" anchor="top" offset="0 -500" size="1040 240">
            <GameStageTipView container="Shown" listItems="One Two"/>
            <Object name="Shown" anchor="stretch">
              <Label name="One" text="Bring what beats the foes' element." size="34" anchor="stretch"/>
              <Label name="Two" active="false" text="Three of one people fight better." size="34" anchor="stretch"/>
            </Object>
          </Include>
          <Include part="TitledPanel" name="Rules" title="Rules" anchor="top" offset="0 -780" size="1040 300">
            <GameStageModifierView container="Shown" hasIcon="true" hasName="true" hasDescription="true" iconImage="Icon" nameLabel="Name" descLabel="Text"/>
            <Object name="Shown" anchor="stretch">
              <Object name="Icon" anchor="left" size="120 120" offset="40 -20"><Image keepsAspect="true"/></Object>
              <Label name="Name" size="36" wraps="false" align="Left" anchor="top stretch" margin="190 100 30 0"/>
              <Label name="Text" size="28" colour="Faded" align="Left" anchor="top stretch" margin="190 160 30 0"/>
            </Object>
          </Include>
        </Object>
        """;

    /// <summary>
    /// The buttons and the frame's close button call the popup's methods by the names written here,
    /// so renaming a method in code means changing this text as well. messageText must match the
    /// name of the label Message.
    /// </summary>
    private const string Popup = """
        <Include part="ScreenRoot">
          <UISimplePopup order="300" messageText="Message"/>
          <Include part="Backdrop"/>
          <Include part="PopupFrame" name="Window" size="860 620" title="A question" onClose="UISimplePopup.OnExitClick()">
            <Label name="Message" size="36" anchor="stretch" margin="60 210 60 190"/>
            <Include part="TealButton" name="No" text="No" size="340 110" anchor="bottomLeft" offset="60 48" onClick="UISimplePopup.OnAbortClick()"/>
            <Include part="GoldButton" name="Yes" text="Yes" size="340 110" anchor="bottomRight" offset="-60 48" onClick="UISimplePopup.OnConfirmClick()"/>
          </Include>
        </Include>
        """;

    /// <summary>
    /// Raised only by the callback given in the step "Ask", and not reset. The last check expects
    /// exactly 1, so it holds for one run of the steps on this instance.
    /// </summary>
    private int _answers;

    public StageViewsScene()
    {
        // The texts are prepared before any markup is read, and the language is set explicitly, so
        // that the scene shows English whatever the machine uses.
        Localization.InitializeByAutoLoadedAssets(null, true);
        Localization.Language = DeviceLanguage.English;
        var screen = Content.Read(Views, nameof(StageViewsScene)).Copy(Root);
        // The components are taken from the copy under Root, not from the markup that was read, as
        // only the copy is on the screen.
        var preview = screen.GetBelow<GameSlotFormationPreview>()!;
        var tips = screen.GetBelow<GameStageTipView>()!;
        var rules = screen.GetBelow<GameStageModifierView>()!;
        // If several formations have the same number of validators, MinBy and MaxBy take the first
        // of them.
        AddStep("Small formation", () => preview.Refresh(Content.All<Formation>().MinBy(static f => f.validators.Length)));
        AddStep("Full formation", () => preview.Refresh(Content.All<Formation>().MaxBy(static f => f.validators.Length)));
        AddStep("No formation", () => preview.Refresh(null));
        AddStep("A tip", tips.Show);
        // The tip list has two items, One and Two, so going to -1 must wrap round to index 2 - 1 =
        // 1, which the next check confirms.
        AddStep("The one before the first", () => tips.Show(-1));
        AddCheck("that is the last one", () => tips.index == tips.listItems.Length - 1);
        AddStep("A rule", () => rules.Show(Content.All<AbstractDamageModifier>()));
        // Moves on within the list that the step before has handed to Show, so it can't come
        // first.
        AddStep("The next rule", rules.Next);
        AddStep("No rules", rules.Hide);
        // Unlike the views, the popup isn't copied to Root here. It serves as the template in the
        // registry, and only Open brings it into the world.
        var template = Content.Read(Popup, "SimplePopup").Get<UISimplePopup>()!;
        AddStep("Ask", () => UISimplePopup.Open(new UISimpleRegistry(template, "Common.LevelLong", () => _answers++, null, [7])));
        // Both clicks fall into one step. The second lookup must still find the popup, so a popup
        // that disappeared at once on the first click would break this step with a null reference.
        AddStep("Yes, twice", () =>
        {
            World.Find<UISimplePopup>()!.OnConfirmClick();
            World.Find<UISimplePopup>()!.OnConfirmClick();
        }, 1);
        // A second click that got through would make the counter 2. The popup must also be gone by
        // now, though it was still there between the clicks.
        AddCheck("it counts once", () => _answers == 1 && World.Find<UISimplePopup>() == null);
    }
}
