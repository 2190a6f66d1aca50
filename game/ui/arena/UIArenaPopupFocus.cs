using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>Shows one duel large and the others small. When that one has ended, it goes on to one that is still fought; a tap brings any.</summary>
public sealed class UIArenaPopupFocus : UIArenaPopupComponent
{
    private const double SecondsAfterEnd = 1.2;

    /// <summary>The large place first, then the small ones.</summary>
    [Authored] public RectShape[] places = [];

    private UIArenaPopupItem? _shown;
    private double _endedAt;

    public void Look(UIArenaPopupItem duel)
    {
        (_shown, _endedAt) = (duel, 0);
        int place = 1;
        foreach (var view in Parent.slotViews)
        {
            var target = view == duel ? places[0] : places[place++];
            var shape = (RectShape)view.Transform;
            (shape.Offset, shape.Size) = (target.Offset, target.Size);
        }
    }

    protected override void OnInitialize() => Look(Parent.slotViews[0]);

    protected override void OnFrame()
    {
        if (_shown?.State is not (UIArenaPopupItemState.Victory or UIArenaPopupItemState.Defeat)) return;
        if (Array.Find(Parent.slotViews, static v => v.State == UIArenaPopupItemState.Playing) is not { } next) return;
        if (_endedAt == 0) _endedAt = Clock.Seconds;
        if (Clock.Seconds - _endedAt > SecondsAfterEnd) Look(next);
    }
}

/// <summary>Tells how many still stand in a duel, and how much health each side has left.</summary>
public sealed class UIArenaPopupItemForces : Component
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder? contextHolder;

    /// <summary>How many stand.</summary>
    [Authored(Required = true)] public Label? playerCount, rivalCount;

    /// <summary>What is left of their health, from 0 to 1.</summary>
    [Authored(Required = true)] public ProgressBar? playerHealth, rivalHealth;

    protected override void OnFrame()
    {
        if (contextHolder!.GameSlot?.Manager is not { IsStarted: true } battle) return;
        Show(battle.PlayerCharacters.OfType<CharacterGameObject>(), playerCount!, playerHealth!);
        Show(battle.Wave, rivalCount!, rivalHealth!);
    }

    private static void Show(IEnumerable<CharacterGameObject> side, Label count, ProgressBar health)
    {
        long left = 0, full = 0;
        int standing = 0;
        foreach (var fighter in side)
        {
            full += fighter.HealthMax;
            if (!fighter.isLive) continue;
            standing++;
            left += fighter.Health;
        }
        count.Text = standing.ToString(CultureInfo.InvariantCulture);
        health.Value = full == 0 ? 0 : left / (float)full;
    }
}
