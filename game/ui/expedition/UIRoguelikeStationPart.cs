namespace Stellan.Beta;

/// <summary>Base of the station's parts, which are drawn again when the next rooms are known.</summary>
public abstract class UIRoguelikeStationPart : Component, IPingReceiver
{
    private bool isDirty;

    protected override void OnEnable() => this.Listen<RoguelikeNextRoomsUpdatedEvent>(OnNextRooms);

    protected override void OnStart()
    {
        isDirty = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (!isDirty) return;
        isDirty = false;
        Refresh();
    }

    protected abstract void Refresh();

    /// <summary>Draws the part again in the next frame.</summary>
    protected bool SetDirty() => isDirty = true;

    private bool OnNextRooms(RoguelikeNextRoomsUpdatedEvent _) => SetDirty();
}
