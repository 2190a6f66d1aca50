namespace Stellan.Beta;

/// <summary>Lesson: fight in the arena for the first time.</summary>
public sealed class ArenaTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The arena's lanes.</summary>
    [Authored] public List<GameSlotDefinition> gameSlots = [];

    /// <summary>The lines if a party has empty places, and before the duels.</summary>
    [Authored] public List<Dialogue> lobby = [], expedition = [];

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ArenaTutorialGuide(this, instance);
}

public sealed class ArenaTutorialGuide(ArenaTutorialGuideData data, GuideAssetInstance owner) : AbstractKeptTutorialGuide(data, owner)
{
    private const double SecondsToLineUp = 10;

    public override bool HasNavigation => true;

    /// <summary>Whether the player has enough heroes to fill all parties.</summary>
    private bool HasEnoughHeroes => CharacterFactory.Instance.Instances.Count >= data.gameSlots.Sum(static s => Lane(s).CharacterIds.Count);

    public override void OnNavigate()
    {
        if (!HasEnoughHeroes)
        {
            UIMessageOverlay.ShowRefusal(Owner.Asset.decoration.errorKey);
            return;
        }
        OpenWorld()?.MoveToArena();
        Screens.OpenArenaLobbyPopup();
    }

    /// <summary>The goal is also met if the player finds the way without the lesson.</summary>
    protected override void Watch() => Listen<UICanvasLaunchFinish>(e =>
    {
        if (e.canvas is not UIArenaPopup) return false;
        Owner.Achieve();
        return true;
    });

    protected override void Begin() => When(() => HasEnoughHeroes, () =>
    {
        // Turns off the player's choice to skip these pages, because the lesson shows both.
        Tools.PlayerPref.Save(UIArenaLobbyPopup.SkipSequenceKey, false);
        Tools.PlayerPref.Save(UIArenaLobbyPopup.SkipExpeditionKey, false);
        base.Begin();
    });

    protected override void FirstStep() => EnterFromMap(TrackerType.WorldArena, ArenaLobby, static world => world.MoveToArena(), IsOpen<UIArenaLobbyPopup>);

    private void ArenaLobby()
    {
        if (data.gameSlots.Exists(static s => Lane(s).HasEmptySlot)) Say(data.lobby, ArenaRoster);
        else ArenaChallenge();
    }

    private void ArenaRoster() => Point(TrackerType.ArenaRoster, ArenaRosterAutoFill, isBehind: IsOpen<UIArenaRosterPopup>);

    /// <summary>Waits for the player's answer, because the button can ask for a confirmation.</summary>
    private void ArenaRosterAutoFill() => Point(TrackerType.ArenaRosterAutoFill, () => When(static () => !IsOpen<UIAutoFillConfirmPopup>(), ArenaRosterSave));

    private void ArenaRosterSave() => Point(TrackerType.ArenaRosterSave, ArenaChallenge);

    private void ArenaChallenge() => Point(TrackerType.ArenaChallenge, ArenaExpeditionText);

    /// <summary>
    /// Waits for the order of the duels. If there is no rival, no ticket or no answer from the server, that page doesn't open and the
    /// lesson pauses.
    /// </summary>
    private void ArenaExpeditionText()
    {
        double givesUpAt = Clock.RealSeconds + SecondsToLineUp;
        When(() =>
        {
            if (UILoadOverlay.I is { IsActive: true }) givesUpAt = Clock.RealSeconds + SecondsToLineUp;
            return UIArenaExpeditionPopup.IsValid || Clock.RealSeconds > givesUpAt;
        }, () =>
        {
            if (UIArenaExpeditionPopup.IsValid) Say(data.expedition, ArenaExpeditionFirstSwap);
        });
    }

    private void ArenaExpeditionFirstSwap() => Point(TrackerType.ArenaExpeditionFirstSwap, ArenaExpeditionFifthSwap);

    private void ArenaExpeditionFifthSwap() => Point(TrackerType.ArenaExpeditionFifthSwap, ArenaExpeditionChallenge);

    private void ArenaExpeditionChallenge() => Point(TrackerType.ArenaExpeditionChallenge, Owner.Achieve);
}
