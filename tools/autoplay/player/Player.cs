using System.Numerics;
using Corvane.Halcyte.Components.Characters;

namespace Autoplay;

/// <summary>
/// Plays like a sensible player. Every minute, it reads its mail, summons heroes, fills the parties, sends them on, levels up the weakest
/// heroes, and upgrades all that it can. It only taps on the real screens, so that dead ends are found.
/// </summary>
public sealed partial class Player(HeadlessHost host)
{
    private const double SecondsBetween = 60, SecondsBetweenLooks = 3, SecondsToOpen = 0.6;
    private const float ListHeight = 900, MuchStronger = 1.05f, Stronger = 1.02f;

    /// <summary>
    /// Part of the recommended score from which on a lane tries a battle. It is lower than for trials that cost a key, because a lane that
    /// loses begins again.
    /// </summary>
    private const float Boldness = 0.68f;

    private const int GemsForSummon = 300, MostClosings = 60;

    /// <summary>
    /// Number of rounds for which a lane tries a level that it doesn't win. After that, another party may suit the land better.
    /// </summary>
    private const int Patience = 20;

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    /// <summary>
    /// For how many rounds each lane has stood before a land's next level, and how strong it was at first. Players remember this between
    /// visits.
    /// </summary>
    private static readonly Dictionary<(string Lane, string Stage), (int Level, int Score, int Rounds)> Stands = [];

    private readonly Script _script = new(host);
    private readonly Follower _follower = new(new Script(host));
    private int _gemsForHeroes, _gemsForArms;
    private bool _wasInterrupted;

    /// <summary>
    /// Goes from the start of the game to the home screen. A returning player has agreed to everything already, and closes what has come in
    /// the meantime.
    /// </summary>
    public void Enter()
    {
        new WayHome(host, _script).Enter();
        // The lanes' cards appear one after the other.
        _script.Wait(3);
        _follower.Follow();
        CloseAll();
    }

    public void Play(double minutes)
    {
        for (double end = Clock.Seconds + minutes * 60; Clock.Seconds < end;)
        {
            double next = Math.Min(Clock.Seconds + SecondsBetween, end);
            foreach (var chore in (Action[])[ReadMail, Pursue, Summon, Wish, Write, Craft, Study, Dig, Promote, LeadAll, Challenge, Forge, Upgrade, Claim]) Do(chore);
            WatchHome(Math.Max(next, Clock.Seconds + 1));
        }
    }

    /// <summary>Does a chore. If a lesson interrupts it, the rest waits until the next round.</summary>
    public void Do(Action chore)
    {
        _wasInterrupted = false;
        try
        {
            chore();
            // The lesson may have ended in another house.
            if (_wasInterrupted) Settle();
        }
        catch (ScriptException) when (_wasInterrupted || Floor.IsWantedBy(Turn.Hand) || HasNews()
            || World.Find<UIEventPopup>() != null || World.Find<UIDialogueOverlay>() != null || World.Find<UINicknamePopup>() != null)
        {
            Settle();
        }
    }

    private void LeadAll()
    {
        var lanes = Lanes();
        for (int i = 0; i < lanes.Count; i++) Lead(lanes[i], lanes.Count - i);
    }

    private static List<UIToursWindowItem> Lanes() => [.. World.FindAll<UIToursWindowItem>().Where(static c => c.GameSlot is { IsUnlocked: true })];

    /// <summary>Calls as many heroes as the tickets and half of the gems pay for.</summary>
    private void Summon()
    {
        if (CountSummons() == 0) return;
        Touch("Buttons/Shrine");
        while (CountSummons() is > 0 and var count)
        {
            int gems = Pace.Amount("Gem");
            Touch(count >= 10 ? "Heroes/Buttons/Ten" : "Heroes/Buttons/One");
            if (World.Find<UIGemQuestionToggle>() != null) Touch("Answers/Confirm");
            CloseAll();
            _gemsForHeroes += Math.Max(gems - Pace.Amount("Gem"), 0);
        }
        Touch("Buttons/Tours");
    }

    private int CountSummons() => !Locks.IsShrineUnlocked ? 0 : Pace.Amount("SummonTicket") + (_gemsForHeroes <= _gemsForArms ? Pace.Amount("Gem") / GemsForSummon : 0);

    /// <summary>Looks after a lane's party, and leaves the remaining lanes their share of the gold.</summary>
    private void Lead(UIToursWindowItem card, int lanesLeft)
    {
        var lane = card.GameSlot!;
        Open(card);
        // The home screen also says when the party should be filled.
        bool isAsked = LaneProgress.Of(lane)!.Need == NeedKind.Party;
        if (isAsked || (lane.HasEmptySlot && CharacterFactory.Instance.HasFree)) Fill();
        int least = Pace.Amount("Gold") * (lanesLeft - 1) / lanesLeft;
        while (FindWeakest(lane) is { } place && Pace.Amount("Gold") - least >= CharacterLevelUpTools.GetLevelUpCost(Member(lane, place)!))
            _script.Tap($"Place{place}/LevelUp");
        Travel(lane);
        CloseAll();
        CloseNews();
        if (Script.Sees("Goals/Progress", card.Owner)) TakeTrial(card);
        Conquer(card);
    }

    /// <summary>Opens the page of the lane's party.</summary>
    private void Open(UIToursWindowItem card)
    {
        var lane = card.GameSlot!;
        Settle();
        // At least two cards fit above each other.
        _script.Drag("Lanes", new Vector2(0, card.Index < 2 ? -ListHeight : ListHeight));
        _script.Wait(SecondsToOpen);
        // A stronger lane may have taken this lane's stage.
        Touch(!lane.HasCharacters ? CharacterFactory.Instance.HasFree ? "Free/Button" : "Nobody/Move" : lane.HasStage ? "View/Battle" : "Choose/Button", card.Owner);
    }

    /// <summary>Fills the party with the heroes who do best, even if others lose their places.</summary>
    private void Fill(string button = "Buttons/Fill")
    {
        Touch(button);
        if (World.Find<UIAutoFillConfirmPopup>() is { } question) Touch("Buttons/Confirm", question.Owner);
        else if (World.Find<UIConfirmPopup>() is { } exchange) Touch("Answers/Confirm", exchange.Owner);
    }

    private static Character? Member(GameSlot lane, int place) => CharacterFactory.Instance.Instances.GetValueOrDefault(lane.CharacterIds[place] ?? "");

    /// <summary>Returns the place of the hero with the lowest level who can be levelled up.</summary>
    private static int? FindWeakest(GameSlot lane) => Enumerable.Range(0, lane.CharacterIds.Count)
        .Where(i => Member(lane, i) is { } hero && CharacterLevelUpTools.CanLevelUp(hero, out _))
        .OrderBy(i => Member(lane, i)!.Level).Cast<int?>().FirstOrDefault();

    /// <summary>
    /// Sends the party to the furthest open land that it is strong enough for and that no other lane plays. A much weaker lane has to
    /// change places. A land that opens early waits for those before it, because they open lanes.
    /// </summary>
    private void Travel(GameSlot lane)
    {
        if (lane.GetStage() is { IsCleared: false } here)
            Stands[(lane.Id, here.Id)] = RoundsAt(here, lane) is { } rounds ? Stands[(lane.Id, here.Id)] with { Rounds = rounds + 1 } : (here.LevelMax, ScoreOf(lane), 0);
        var open = OpenLands().Where(s => !s.HasSlot || s.Slot == lane || DoesBetter(lane, s)).ToList();
        var best = open.Find(s => IsWanted(s, lane)) ?? open.LastOrDefault(s => IsWithinReach(s, lane)) ?? (lane.HasStage ? null : open.FirstOrDefault());
        if (lane.HasCharacters && best != null && best != lane.GetStage()) Send(best);
    }

    /// <summary>Sends the lanes to the lands that pay most while the player is away, even if they wouldn't win there.</summary>
    public void Leave()
    {
        var wanted = OpenLands().OrderByDescending(static s => s.Definition.GetLevel(s.LevelIndex).offlineRewards![0].AmountBase).Take(Lanes().Count).ToList();
        var free = new Queue<GameStage>(wanted.Where(static s => !s.HasSlot));
        foreach (var card in Lanes().Where(c => c.GameSlot!.HasCharacters && !wanted.Contains(c.GameSlot!.GetStage()!)))
        {
            if (!free.TryDequeue(out var stage)) return;
            Do(() =>
            {
                Open(card);
                Send(stage);
                CloseAll();
            });
        }
    }

    private static IEnumerable<GameStage> OpenLands() => News.Lands.TakeWhile(static s => s.IsUnlocked);

    /// <summary>Sends the party to the stage, starting from the party's page.</summary>
    private void Send(GameStage stage)
    {
        Touch("Window/Stage/Travel");
        // The far lands are on another page of the map.
        bool isFar = SettingHub.I.GameStage.GetPage(stage.Definition) > 0;
        string portal = isFar ? "Portals/Enter" : "Portals/Leave";
        if (Script.Sees(portal))
        {
            Touch(portal);
            _script.Wait(1);
        }
        UIGameStageSelectDisplay.I!.MoveRequest(World.FindAll<UIWorldNodeInstantiator>(includeHidden: true).First(n => n.gameStage == stage.Definition && n.Owner.IsActive).Rect);
        _script.Wait(SecondsToOpen);
        Touch($"{stage.Id}/StageNode");
        if (World.Find<UIConfirmPopup>() is { } question) Touch("Answers/Confirm", question.Owner);
    }

    /// <summary>Returns whether the current goal asks for a level of the stage that the lane wins according to the game.</summary>
    private static bool IsWanted(GameStage stage, GameSlot lane) =>
        ProjectManager.I.Guide.Current is { IsAchieved: false } goal && GoalRule.FindLand(goal.Asset.spec.data) == stage && !stage.IsCleared
        && stage.Definition.GetLevel(stage.LevelMax) is var next && next.RecommendedBattleScore <= PartyWorth.ScoreAt(next, lane.GetCharacters());

    /// <summary>
    /// Returns whether the lane's party is much stronger in the land than the party that fights there. Battle scores alone don't tell that:
    /// "Best party" chooses the heroes for their land, and the lanes would change places again and again.
    /// </summary>
    private static bool DoesBetter(GameSlot lane, GameStage land)
    {
        var next = land.Definition.GetLevel(land.LevelMax);
        return PartyWorth.ScoreAt(next, land.Slot!.GetParty()) * MuchStronger < PartyWorth.ScoreAt(next, lane.GetParty());
    }

    private static bool IsWithinReach(GameStage stage, GameSlot lane) =>
        stage.Definition.GetLevel(stage.LevelMax).RecommendedBattleScore * Boldness <= ScoreOf(lane) && !(RoundsAt(stage, lane) >= Patience);

    /// <summary>
    /// Returns for how many rounds the lane has stood before the land's next level. Null if it is new there, or stronger than at first.
    /// </summary>
    private static int? RoundsAt(GameStage stage, GameSlot lane) =>
        Stands.TryGetValue((lane.Id, stage.Id), out var stand) && stand.Level == stage.LevelMax && ScoreOf(lane) < stand.Score * Stronger ? stand.Rounds : null;

    private static int ScoreOf(GameSlot lane) => lane.SumUp(static c => c.BattleScore);

    /// <summary>
    /// Taps a button, and gives its screen time to open. This doesn't use the game's own time, because questions stop it.
    /// </summary>
    public void Touch(string name, SceneObject? within = null)
    {
        CloseNews();
        _script.Tap(name, within);
        // A screen that opened at that moment has caught the tap.
        _wasInterrupted |= HasNews();
        host.Step(SecondsToOpen);
        // On a first visit, a character speaks, and may lead into another house.
        if (Listen()) CloseAll();
    }

    private bool Listen()
    {
        bool isLed = _follower.Listen();
        _wasInterrupted |= isLed;
        return isLed;
    }

    /// <summary>
    /// Does at once what players do when they look at home: begins trials that wait, buys levels with enough gold, and does what the game
    /// asks for.
    /// </summary>
    private void WatchHome(double until)
    {
        while (Clock.Seconds < until)
        {
            Settle();
            Do(TakeTrials);
            while (Script.Sees("LevelUp/Mark")) Touch("LevelUp/Button");
            _script.Wait(SecondsBetweenLooks);
        }
    }

    private void TakeTrials()
    {
        foreach (var card in World.FindAll<UIToursWindowItem>())
        {
            if (!Script.Sees("Goals/Progress", card.Owner)) continue;
            UIToursWindow.I!.Focus(card.Index);
            _script.Wait(SecondsToOpen);
            if (Script.Sees("Goals/Progress", card.Owner)) TakeTrial(card);
        }
    }

    /// <summary>Begins a trial. If the party is too weak for the boss, watches the fight.</summary>
    private void TakeTrial(UIToursWindowItem card)
    {
        Touch("Goals/Progress", card.Owner);
        if (card.GameSlot is not { } lane || lane.GetStageLevel() is not { BossVariantCount: > 0 } trial || ScoreOf(lane) >= trial.RecommendedBattleScore) return;
        while (!trial.IsLevelCleared() && lane.StageLevelIndex == trial.StageLevel && lane.StageId == trial.StageId)
        {
            if (Script.Sees("Help/Heal", card.Owner) && card.Owner.GetBelow<UIFightHelp>() is { CanHeal: true }) Touch("Help/Heal", card.Owner);
            else Touch("Buttons/Tours");
        }
    }

    /// <summary>Does what the game asks for, and then returns to the home screen.</summary>
    private void Settle()
    {
        _follower.Follow();
        CloseAll();
        // Lessons can end on any screen.
        if (!UIToursWindow.IsValid) _script.Tap("Buttons/Tours");
    }

    /// <summary>Closes news, which may open at home at any moment.</summary>
    private void CloseNews()
    {
        while (Listen() || HasNews())
        {
            _wasInterrupted = true;
            CloseAll();
            // A screen that is already closing needs some time.
            _script.Step();
        }
    }

    private static bool HasNews() =>
        World.Find<UINewsPopup>() != null || World.Find<UINoticePopup>() != null || World.Find<UIReviewThisGamePopup>() != null
        || UIToursWindow.IsValid && (World.Find<UIStampPopup>() != null || World.Find<UIPopupDetailPopup>() != null);

    /// <summary>Closes pages until only the window is left.</summary>
    public void CloseAll()
    {
        for (int i = 0; Script.FindPages().Exists(static c => c is not UIGuideOverlay { IsClosing: true }); i++)
        {
            if (i == MostClosings) throw new ScriptException($"can't go back; open screens: {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
            Watch();
            _wasInterrupted |= Floor.IsWantedBy(Turn.Hand) || World.Find<UIDialogueOverlay>() != null;
            if (_follower.FollowOnce()) continue;
            if (World.Find<UIOfflineRewardPopup>() is { IsActive: true } away && Pointer.FindPoint(away.Owner) != null)
            {
                // An advert doubles what the time away brought.
                _script.Tap("Buttons/Watch", away.Owner);
                WaitForAdvert();
                continue;
            }
            _script.GoBack();
            _script.Wait(0.4);
        }
    }
}
