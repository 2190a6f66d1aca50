namespace Stellan.Beta;

/// <summary>Shows the picture of a lane's land, even before the lane's party has arrived there.</summary>
public sealed class LaneLandPicture : HolderContextSetter<GameSlotContext>, IPingReceiver
{
    private const float Pale = 0.45f;

    /// <summary>Show the layers of the land's picture, the farthest first.</summary>
    [Authored] public Image[] layers = [];

    /// <summary>
    /// Fades the picture for a lane without a land, which shows the best free land instead. If left out, such a lane has no picture.
    /// </summary>
    [Authored] public CanvasGroup? waiting;

    protected override void OnBound() => this.Listen<GameStageSetSlotEvent>(OnSetSlot);

    protected override bool Set(GameSlotContext context)
    {
        // The new land is read from the lane itself, because the context learns of it only after this message.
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
