namespace Tests.Store;

/// <summary>Tests that no single click spends three hundred gems, whatever they buy.</summary>
public sealed class GemQuestionTests : StoreTest
{
    private static readonly Dictionary<string, Action> Pages = new()
    {
        ["Thirty/Can"] = static () => Screens.OpenLootPopup(),
        ["Ten/Can"] = static () => Screens.OpenLootPopup(),
        ["Weapon/Buttons/Ten"] = static () => Screens.OpenEquipmentDisplay(0),
    };

    [Theory]
    [InlineData("Thirty/Can", 1200)]
    [InlineData("Ten/Can", 450)]
    [InlineData("Weapon/Buttons/Ten", 1000)]
    public void Many_gems_at_once_are_asked_for_until_a_yes_with_the_switch(string button, int price)
    {
        Play();
        // Players who have turned off the question for calling heroes are still asked here.
        Tools.Data.Save(GemQuestion.TicketsKey, true);
        Open();
        Tap(button);
        Run(0.5);
        Assert.Contains($": {price:N0} gems", TextOf<UIConfirmPopup>());
        Answer("Cancel", 0);
        Tap(button);
        Run(0.5);
        Tap("Silence/Switch");
        Answer("Confirm", price);
        Open();
        Tap(button);
        Assert.Null(World.Find<UIConfirmPopup>());
        Run(2);
        Assert.InRange(Amount("Gem"), 5000 - price, 5000 - price + 40);

        void Open()
        {
            Hold("Gem", 5000);
            Pages[button]();
            Run(1);
        }
    }

    [Fact]
    public void The_settings_bring_the_question_back()
    {
        Play();
        Tools.Data.Save(GemQuestion.TicketsKey, true);
        Screens.OpenSettingsPopup();
        Run(0.5);
        foreach (bool isQuiet in new[] { false, true, false })
        {
            Tap("Gems/Switch");
            Assert.Equal((isQuiet, isQuiet), (Tools.Data.Load(GemQuestion.TicketsKey, false), Tools.Data.Load(GemQuestion.GoodsKey, false)));
        }
    }

    [Theory]
    [InlineData(299, false)]
    [InlineData(300, true)]
    public void Small_change_goes_by_itself_wherever_it_goes(int price, bool isAsked)
    {
        Play();
        Assert.Contains("300", Localization.Get("Options.AskForGems"));
        Hold("Gem", 5000);
        var (gem, ticket) = (CurrencyFactory.Instance.Definitions["Gem"], CurrencyFactory.Instance.Definitions["ArenaTicket"]);
        int gone = 0;
        Action[] purchases = [() => GemQuestion.Ask(new TicketPrice(ticket, 0, gem, price), () => gone++), () => GemQuestion.Ask("Soup", gem, price, () => gone++)];
        for (int i = 0; i < purchases.Length; i++)
        {
            purchases[i]();
            Run(1);
            Assert.Equal((isAsked ? i : i + 1, isAsked), (gone, World.Find<UIConfirmPopup>() != null));
            if (isAsked) Tap("Answers/Confirm");
            Run(1);
            Assert.Equal(i + 1, gone);
        }
    }

    /// <summary>An offer that opens by itself asks before it takes any number of gems.</summary>
    [Fact]
    public void Who_wants_no_question_about_an_offers_few_gems_is_still_asked_about_many()
    {
        Play();
        Hold("Gem", 5000);
        int gone = 0;
        Ask(20);
        Tap("Silence/Switch");
        Tap("Answers/Confirm");
        Run(1);
        Ask(20);
        Assert.Equal((2, null), (gone, World.Find<UIConfirmPopup>()));
        Ask(300);
        Assert.Equal(2, gone);
        Popup<UIConfirmPopup>();

        void Ask(int price)
        {
            GemQuestion.Ask("Soup", CurrencyFactory.Instance.Definitions["Gem"], price, () => gone++, isAnyDue: true);
            Run(1);
        }
    }

    /// <summary>Tolerates a few more gems, because the lanes may win some in the meantime.</summary>
    private static void Answer(string answer, int paid)
    {
        Tap($"Answers/{answer}");
        Run(3);
        Assert.InRange(Amount("Gem"), 5000 - paid, 5000 - paid + 40);
        for (int i = 0; i < 12 && World.FindAll<AbstractUICanvas>().Find(static c => c is { IsActive: true } and (UIFindDisplay or UIGrantOverlay or UICraftDisplay)) is { } shown; i++)
        {
            shown.Escape();
            Run(0.5);
        }
    }
}
