namespace Stellan.Beta;

/// <summary>Opens the event's stamp card when the player first enters its world in each run of the game.</summary>
public sealed class EventDimension(DimensionAssetInstance owner, EventDimensionData data) : AbstractDimension(owner)
{
    private const double PauseBeforeCard = 0.25;

    private readonly StampAsset stamp = data.stamp;
    private readonly string questId = data.tutorial?.Id ?? "";
    private bool stampOpenTried;

    public override void Initialize() => Listen<DimensionEnter>(OnEnter);

    private bool OnEnter(DimensionEnter message)
    {
        if (stampOpenTried || message.index != Owner.Index || message.parent.Type != IWorld.WorldType.World) return false;
        stampOpenTried = true;
        ProjectManager.I.StartRoutine(TryOpenStamp());
        return true;
    }

    /// <summary>Waits until the event's first quest is completed and then opens the card.</summary>
    private IEnumerator<Wait?> TryOpenStamp()
    {
        yield return Wait.Seconds(PauseBeforeCard);
        if (StellanManager.I.Quest.TryGetValue(questId, out var quest) && !quest.IsAchieved) yield return Wait.Until(() => quest.IsComplete);
        string card = $"[EventDimension.TryOpenStamp][{stamp.ID}]";
        if (!stamp.IsConsumable)
        {
            Log.Info($"{card} not progressed; progressLevel = {stamp.ProgressLevel}, consumeLevel = {stamp.ConsumeLevel}");
            yield break;
        }
        Log.Info($"{card} opening popup; progressLevel = {stamp.ProgressLevel} , consumeLevel =  {stamp.ConsumeLevel}");
        SettingHub.I.UI.OpenStampPopup(stamp);
    }
}
