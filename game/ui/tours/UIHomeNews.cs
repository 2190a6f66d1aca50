namespace Stellan.Beta;

/// <summary>Tells at home what has opened, one thing at a time, with the next step.</summary>
public sealed class UIHomeNews : Component, IPingReceiver
{
    /// <summary>What a new lane is shown by.</summary>
    [Authored(Required = true)] public Sprite lanePicture;

    private readonly Queue<GameSlot> _lanes = new();
    private readonly Queue<GameStage> _lands = new();

    protected override void OnCreate()
    {
        this.Listen<GameSlotUnlockedEvent>(OnLaneUnlocked);
        this.Listen<GameStageUnlockedEvent>(OnStageUnlocked);
    }

    private static string NameOf(GameStage land) => Localization.Get(land.Definition.GetLevel(0).NameKey);

    /// <summary>Null when the player has taken the next step already, or heard of it with something else.</summary>
    private UINewsPopup? TellNext()
    {
        var ui = SettingHub.I.UI;
        if (_lanes.TryDequeue(out var lane))
        {
            if (lane.HasCharacters) return null;
            // The lane goes where the new land is: one step, not two.
            var goal = _lands.FirstOrDefault(static l => !l.HasSlot);
            _lands.Clear();
            int number = Array.FindIndex(SettingHub.I.GameSlot.tours, d => d.Id == lane.Id) + 1;
            bool hasFree = CharacterFactory.Instance.HasFree;
            string meaning = !hasFree ? Localization.Get("Trial.LaneOpened.Nobody") : goal == null ? Localization.Get("Trial.LaneOpened.Body") : Localization.Get("Trial.LaneOpened.Land", NameOf(goal), Localization.Get(goal.Definition.GetLevel(0).DescKey));
            return ui.OpenNewsPopup(new UINews(goal?.Definition.Icon ?? lanePicture, Localization.Get("Trial.LaneOpened", number), meaning, hasFree ? "Tours.Recruit" : "Tours.Call", () =>
            {
                if (hasFree) ui.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
                else GameSlotContext.CallHeroes();
            }));
        }
        if (!_lands.TryDequeue(out var land) || land.HasSlot) return null;
        return ui.OpenNewsPopup(new UINews(land.Definition.Icon, Localization.Get("Trial.LandOpened", NameOf(land)), Localization.Get("Trial.LandOpened.Body"), "Travel.SendTo",
            () => ui.OpenGameSlotSelectDisplay(land)));
    }

    private bool OnLaneUnlocked(GameSlotUnlockedEvent e)
    {
        // Everybody begins with the first one.
        if (Array.FindIndex(SettingHub.I.GameSlot.tours, d => d.Id == e.GameSlotId) <= 0) return false;
        _lanes.Enqueue(GameSlotFactory.Instance.Instances[e.GameSlotId]);
        Floor.Ask(Turn.HomeNews, TellNext);
        return false;
    }

    private bool OnStageUnlocked(GameStageUnlockedEvent e)
    {
        var stage = GameStageFactory.Instance.Instances[e.GameStageId];
        if (stage.Definition.mode is not Corvane.Halcyte.GameModes.Tour || stage.LevelCleared >= 0) return false;
        _lands.Enqueue(stage);
        Floor.Ask(Turn.HomeNews, TellNext);
        return false;
    }
}
