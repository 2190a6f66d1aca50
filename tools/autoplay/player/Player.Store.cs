namespace Autoplay;

// The store and its shelves, as far as goods cost nothing but time.
public sealed partial class Player
{
    private const int MostGifts = 8, MostTrades = 60;

    /// <summary>Takes today's gift, and watches an advert for each good that can be paid for with one.</summary>
    public void Shop()
    {
        if (!Locks.IsStoreUnlocked) return;
        Touch("Buttons/Store");
        if (Script.Sees("Gift/Pay/Take")) Get("Gift/Pay/Take");
        if (Script.Sees("Ticket/Pay/Watch")) Get("Ticket/Pay/Watch");
        if (Locks.IsLoftUnlocked) Visit("Doors/Loft");
        if (Locks.IsOreUnlocked) Visit("Doors/Ore");
        if (Locks.IsPubUnlocked) Visit("Doors/Pub");
        Touch("Buttons/Tours");
    }

    private void Visit(string door)
    {
        Touch(door);
        TakeNewGoods();
        for (int i = 0; i < MostGifts; i++)
        {
            Touch(door);
            if (!Script.Sees("Watch/Can")) break;
            Get("Watch/Can");
        }
        CloseAll();
    }

    /// <summary>Takes the new goods of a shelf whose time is up.</summary>
    private void TakeNewGoods()
    {
        if (!Script.Sees("New/Ready")) return;
        Touch("Redraw");
        Touch("Free/Take");
    }

    /// <summary>Exchanges what was won for goods: a hero first, then everything for which there is enough.</summary>
    private void Trade()
    {
        if (Script.CanTap("Hero/Pay/Can")) Accept("Hero/Pay/Can");
        for (int i = 0; i < MostTrades && Script.CanTap("Pay/Can"); i++) Accept("Pay/Can");
        CloseAll();
    }

    /// <summary>Takes a good and closes the pages that follow, such as the introduction of a hero from the pub.</summary>
    private void Get(string price)
    {
        Touch(price);
        WaitForAdvert();
        CloseAll();
    }
}
