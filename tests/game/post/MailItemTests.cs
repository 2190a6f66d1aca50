/*
 * Checks how a mail attachment that holds a hero is shown, first while the player lacks the hero,
 * then when owning it turns the gift into echoes.
 */
using Scenes.Game;

namespace Tests.Game.Screens;

public sealed class MailItemTests : ScreenTest
{
    [Fact]
    public void A_hero_whom_the_player_has_shows_the_echoes_that_then_come()
    {
        var item = Content.Get<SceneObject>("MailItem").Copy().Get<UIMailboxItemView>()!;
        var gift = new MailAttachment(new("", MailAttachmentType.Character, "Isha"), 2);
        item.Initialize(gift);
        Assert.Equal((false, 2), (item.again.Owner.Parent!.ActiveSelf, GradeOf(item)));
        GameScene.Own("Isha");
        item.Initialize(gift);
        Assert.Equal(2, GradeOf(item));
        // The label was written before the grant, so comparing it with the real rise of the
        // balance shows that it foretold the right amount.
        var echoes = CurrencyFactory.Instance.Instances["IshaSoul"];
        int before = echoes.Amount;
        WrapperExtensions.Grant(new CharacterSummonWrapper("Isha", 2), null, null);
        Assert.Equal(Localization.Get("Mail.Echoes", echoes.Amount - before), item.again.Text);

        static int GradeOf(UIMailboxItemView view) => (int)((IProperty)view.characterContextHolder.Context!["GradeLevel"]!).Value!;
    }
}
