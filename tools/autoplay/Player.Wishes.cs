namespace Autoplay;

// Lanterns that wish for a kind of hero, and letters to a certain one.
public sealed partial class Player
{
    private const int TokensForLetter = 150;

    /// <summary>The kind by turns: wishes bring copies of those whom ordinary summons rarely do.</summary>
    private static readonly string[] Kinds = ["Cleric", "Paladin", "Shaman", "Undead", "DarkElf"];

    private int _wishes;

    private void Wish()
    {
        if (!Locks.IsShrineUnlocked || Pace.Amount("WishTicket") == 0) return;
        Touch("Buttons/Shrine");
        Touch("Tabs/WishesTab");
        Touch("Parts/KindsTab");
        while (Pace.Amount("WishTicket") > 0)
        {
            Touch(Kinds[_wishes++ % Kinds.Length]);
            Touch("One", World.Find<UIShrineWindowPanelFixedMiniPopup>()!.Owner);
            CloseAll();
            // It stays open for further wishes.
            Touch("Panel/Away");
        }
        Touch("Buttons/Tours");
    }

    /// <summary>A letter as soon as there are tokens for one, to an epic hero who is missing.</summary>
    private void Write()
    {
        if (!Locks.IsShrineUnlocked || Pace.Amount("Mileage") < TokensForLetter) return;
        Touch("Buttons/Shrine");
        Touch("Tabs/WishesTab");
        Touch("Parts/ExchangeTab");
        Touch("Letter/Take");
        CloseAll();
        Touch("Letters/Write");
        var choices = World.FindAll<UICharacterPickPopupItem>();
        Touch("Face", (choices.Find(static c => !CharacterFactory.Instance.Instances.ContainsKey(c.contextHolder!.Definition!.Id)) ?? choices[0]).Owner);
        CloseAll();
        Touch("Buttons/Tours");
    }
}
