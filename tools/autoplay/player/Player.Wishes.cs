namespace Autoplay;

// Wishes for a kind of hero, and letters to a certain hero.
public sealed partial class Player
{
    private const int TokensForLetter = 150;

    /// <summary>The fighting hero with the lowest grade, who needs copies of himself most.</summary>
    private static Character Neediest =>
        CharacterFactory.Instance.Instances.Values.Where(static h => h.HasSlot && !IsFirst(h)).MinBy(static h => h.Grade)
        ?? CharacterFactory.Instance.Instances.Values.First();

    private void Wish()
    {
        if (!Locks.IsShrineUnlocked || Pace.Amount("WishTicket") == 0) return;
        Touch("Buttons/Shrine");
        Touch("Tabs/WishesTab");
        Touch("Parts/KindsTab");
        while (Pace.Amount("WishTicket") > 0)
        {
            Touch(Neediest.Job!.Id);
            Touch("One", World.Find<UIShrineWindowPanelFixedMiniPopup>()!.Owner);
            CloseAll();
            // The panel stays open for further wishes.
            Touch("Panel/Away");
        }
        Touch("Buttons/Tours");
    }

    /// <summary>
    /// Writes a letter as soon as there are enough tokens: to an epic hero whom the player doesn't have yet, else to a fighting one.
    /// </summary>
    private void Write()
    {
        if (!Locks.IsShrineUnlocked || Pace.Amount("Mileage") < TokensForLetter) return;
        Touch("Buttons/Shrine");
        Touch("Tabs/WishesTab");
        Touch("Parts/ExchangeTab");
        Touch("Letters/Ways/Take");
        CloseAll();
        Touch("Letters/Ways/Write");
        var choices = World.FindAll<UICharacterPickPopupItem>();
        var choice = choices.Find(static c => !CharacterFactory.Instance.Instances.ContainsKey(c.contextHolder!.Definition!.Id))
            ?? choices.MinBy(static c => CharacterFactory.Instance.Instances[c.contextHolder!.Definition!.Id] is { HasSlot: true } hero ? hero.Grade : int.MaxValue)!;
        Touch("Face", choice.Owner);
        CloseAll();
        Touch("Buttons/Tours");
    }
}
