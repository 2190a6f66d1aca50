namespace Autoplay;

// Expeditions, as long as there are keys.
public sealed partial class Player
{
    private const double LongestRun = 3600;
    private const string FillParty = "Filling/Fill", StartBattle = "Editor/Play", Battle = "RoomBattle/Go";

    /// <summary>
    /// Buttons that continue an expedition, the most important ones first: the next page, the party, the fight, the doors.
    /// </summary>
    private static readonly string[] WaysOn =
        ["GoOn", "Window/Take", "Buttons/Confirm", FillParty, StartBattle, "Answers/Confirm", "RoomVictory/Go", "RoomRevival/Go", "RoomRest/Go", Battle, "RoomEscape/Go"];

    /// <summary>
    /// Sends the strongest heroes on expeditions, each until the last door, until all heroes have fallen, or until a battle is lost in which
    /// nobody fell. An interrupted expedition is continued first.
    /// </summary>
    public void Explore()
    {
        if (!Locks.IsRoguelikeUnlocked) return;
        while (Begin())
        {
            double end = Clock.Seconds + LongestRun;
            int standing = 0;
            while (!Script.CanTap("Ways/Store"))
            {
                if (Clock.Seconds > end) throw new ScriptException("an expedition doesn't end");
                FillGaps();
                if (Array.Find(WaysOn, static w => Script.CanTap(w) && (w != FillParty || ProjectManager.I.Roguelike.HasEmptyParty())) is { } way)
                {
                    int former = standing;
                    if (way == StartBattle) standing = ProjectManager.I.Roguelike.Roster!.Count(static c => c.IsStanding());
                    if (way == Battle && FindDoor() is { } door) _script.Tap("Go", door);
                    // The next battle would end in the same way.
                    else if (way == StartBattle && standing == former && Script.Sees("Stage/Lost")) TurnBack();
                    else _script.Tap(way);
                }
                WaitForAdvert();
            }
            if (Script.Sees("Rewards/Waits"))
            {
                Touch("Ways/Rewards");
                ClaimEach();
                GoTo("Expedition", UIWorldUniqueNode.ItemType.Roguelike);
            }
            Touch("Ways/Store");
            Trade();
            GoHome();
        }
        GoHome();
    }

    /// <summary>Leaves the room and then the expedition, which asks first.</summary>
    private void TurnBack()
    {
        Touch("Header/Close");
        Touch("Header/Close");
        Touch("Answers/Confirm");
    }

    /// <summary>Returns the door whose element suits the strongest standing heroes best.</summary>
    private static SceneObject? FindDoor()
    {
        var run = ProjectManager.I.Roguelike;
        var best = run.Roster!.Where(static c => c.IsStanding()).Select(static c => CharacterFactory.Instance.Instances[c!.id])
            .OrderByDescending(static c => c.BattleScore).Take(run.Party!.Count).ToList();
        var rooms = run.NextRooms!.Where(static r => r.Type == RoguelikeRoomType.Battle).ToList();
        var doors = World.FindAll<UIRoguelikeStationPopupDeckItem>().FindAll(static d => d.type == RoguelikeRoomType.Battle);
        if (doors.Count != rooms.Count) return null;
        var easiest = rooms.MinBy(r => best.Sum(hero => r.GetElement()?.GetFactorTowards(hero.Element) - hero.Element?.GetFactorTowards(r.GetElement())));
        return doors[rooms.IndexOf(easiest!)].Owner;
    }

    /// <summary>
    /// Fills the gaps that fallen or unsuitable heroes have left in the party. The fill button would exchange the other heroes as well.
    /// </summary>
    private void FillGaps()
    {
        var run = ProjectManager.I.Roguelike;
        while (Script.CanTap("Editor/Play") && Script.CanTap("Vacant") && !run.HasEmptyParty() && run.Roster!.Any(IsFree))
        {
            _script.Tap("Vacant");
            host.Step(SecondsToOpen);
            // The list of heroes may be closing at this moment.
            if (World.FindAll<UIRoguelikeCharacterRoster>().Find(static r => IsFree(r.Data)) is not { } free) return;
            _script.Tap("Hero", free.Owner);
            host.Step(SecondsToOpen);
        }

        static bool IsFree(RoguelikeCharacterSaveData? hero) => hero.IsStanding() && !ProjectManager.I.Roguelike.HasCharacterParty(hero.id);
    }

    /// <summary>Continues or begins an expedition. Returns false if there is none to continue and no key for a new one.</summary>
    private bool Begin()
    {
        GoTo("Expedition", UIWorldUniqueNode.ItemType.Roguelike);
        host.Step(SecondsToOpen);
        if (Script.Sees("Answers/Confirm"))
        {
            _script.Tap("Answers/Confirm");
            host.Step(SecondsToOpen);
            return true;
        }
        if (Pace.Amount("ExpeditionKey") + Pace.Amount("ExpeditionAdKey") == 0) return false;
        Touch("Ways/Bench");
        Fill();
        Touch("Buttons/Save");
        Touch("Paper/Enter");
        WaitForAdvert();
        return true;
    }
}
