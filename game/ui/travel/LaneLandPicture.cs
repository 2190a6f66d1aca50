namespace Stellan.Beta;

/// <summary>The land to which a lane goes, before its party is there.</summary>
public sealed class LaneLandPicture : HolderContextSetter<GameSlotContext>, IPingReceiver
{
    /// <summary>Get its layers, the farthest first.</summary>
    [Authored] public Image[] layers = [];

    protected override void OnBound() => this.Listen<GameStageSetSlotEvent>(OnSetSlot);

    protected override bool Set(GameSlotContext context)
    {
        LandPicture.Show(layers, context.TargetStageLevel);
        return context.TargetStageLevel != null;
    }

    protected override void Clear() { }

    private bool OnSetSlot(GameStageSetSlotEvent e)
    {
        if (Context?.ID == e.GameSlotId) Owner.ActiveSelf = Set(Context);
        return false;
    }
}
