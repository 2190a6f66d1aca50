using System.Globalization;
using Wendmoor.Fablewick.Types;

namespace Autoplay;

// Duels in the arena, as long as there are tickets.
public sealed partial class Player
{
    /// <summary>Sets up the parties, fights a rival for each ticket, and claims the rewards of the tiers.</summary>
    public void Duel()
    {
        if (!Locks.IsArenaUnlocked || Pace.Amount("ArenaTicket") == 0) return;
        SetUpParties();
        while (Pace.Amount("ArenaTicket") > 0)
        {
            MeetRival();
            Watch();
        }
        if (Script.Sees("Rewards/Mark"))
        {
            Touch("Season/Rewards");
            ClaimEach();
            GoTo("Arena");
        }
        Touch("Season/Store");
        Trade();
        GoHome();
    }

    /// <summary>
    /// Fights a number of rivals, with free tickets, and writes a row for each: both players' points, the scores of both sides' parties,
    /// the number of duels won, their average duration, and how strong the line-up had rated the player's party in the duels that were won
    /// and in those that were lost.
    /// </summary>
    public void Duel(int rivals, TextWriter table)
    {
        SetUpParties();
        for (int i = 0; i < rivals; i++)
        {
            if (Pace.Amount("ArenaTicket") == 0) CurrencyFactory.Instance.Instances["ArenaTicket"].SetAmount(1, clientTypeName: nameof(Player));
            // The button is enabled one frame after the ticket has been added.
            _script.Wait(0.1);
            MeetRival();
            var duels = World.Find<UIArenaPopup>()!;
            double first = 0;
            while (duels.VictoryCount + duels.DefeatCount < duels.slotViews.Length)
            {
                if (first == 0 && duels.slotViews[0].State == UIArenaPopupItemState.Playing) first = Clock.Seconds;
                _script.Wait(0.1);
            }
            var (own, rival) = (duels.Registry.PlayerData, duels.Registry.RivalData);
            table.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{duels.Registry.PlayerScore,5} {duels.Registry.RivalScore,5} {Worth(own),8} {Worth(rival),8} "
                + $"{duels.VictoryCount}:{duels.DefeatCount} {(Clock.Seconds - first) / duels.slotViews.Length,5:F1} s  {rival.User.Nickname}  "
                + $"won {Foretold(UIArenaPopupItemState.Victory)}  lost {Foretold(UIArenaPopupItemState.Defeat)}"));
            Watch();

            string Foretold(UIArenaPopupItemState end) => string.Join(' ', duels.slotViews.Index().Where(v => v.Item.State == end)
                .Select(v => DuelForecast.StrengthOf(own.Roster[duels.Registry.PlayerSlotOrder[v.Index]], rival.Roster[v.Index]).ToString("F2", CultureInfo.InvariantCulture)));
        }

        static long Worth(ArenaRivalData side) => side.Roster.Sum(static p => (long)p!.BattleScore);
    }

    private void SetUpParties()
    {
        GoTo("Arena");
        Touch("Paper/SetUp");
        Fill();
        Touch("Buttons/Save");
        _script.Wait(1);
    }

    private void MeetRival()
    {
        Touch("Paper/Fight");
        _script.WaitFor("Paper/Enter", 20);
        // The two players are announced first.
        _script.Wait(3);
        _script.Tap("Paper/Enter");
        _script.Wait(2);
    }
}
