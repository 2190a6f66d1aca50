namespace Stellan.Beta;

/// <summary>The land to which a lane goes, before its party is there.</summary>
public sealed class LaneLandPicture : HolderContextSetter<GameSlotContext>, IPingReceiver
{
    private const float Pale = 0.45f;

    /// <summary>Get its layers, the farthest first.</summary>
    [Authored] public Image[] layers = [];

    /// <summary>Shows a lane that fights nowhere yet the land that waits for it, pale; such a lane has no picture when left out.</summary>
    [Authored] public CanvasGroup? waiting;

    protected override void OnBound() => this.Listen<GameStageSetSlotEvent>(OnSetSlot);

    protected override bool Set(GameSlotContext context)
    {
        // The context learns later than this that the lane has a new land.
        context.Owned.TryGetStageLevel(out var level);
        if (waiting != null)
        {
            waiting.Alpha = level == null ? Pale : 1;
            level ??= FreeLands.FindBest(context.Owned) is { } land ? land.Definition.GetLevel(land.LevelIndex) : null;
        }
        LandPicture.Show(layers, level);
        return level != null;
    }

    protected override void Clear() { }

    private bool OnSetSlot(GameStageSetSlotEvent e)
    {
        if (Context?.ID == e.GameSlotId) Owner.ActiveSelf = Set(Context);
        return false;
    }
}
