namespace Stellan.DataBind;

/// <summary>Shows one quest. Battles raise its value all the time, so it is only worked out while a view looks.</summary>
public sealed class QuestContext() : TableContext<QuestContext>(Table)
{
    private static readonly ContextTable<QuestContext> Table = new()
    {
        Constants =
        {
            { "TitleKey", static c => c.Core.TitleKey },
            { "HasCounter", static c => c.Core.MaxValue != 0 },
            { "IsClamped", static c => c.Instance!.type != QuestType.Repeat },
        },
        Values =
        {
            { "State", static c => c.State },
            { "MaxValue", static c => c.Core.MaxValue },
            { "CurrentValue", static c => c.Core.CurrentValue },
            { "CurrentOverMax", static c => $"{c.Core.CurrentValue}/{c.Core.MaxValue}" },
            { "ClampedCurrentValue", static c => c.Clamped },
            { "ClampedCurrentOverMax", static c => $"{c.Clamped}/{c.Core.MaxValue}" },
            { "TotalRewardAmount", static c => (int)Math.Min((long)c.Core.RewardAmount * Math.Max(1, c.Core.CompleteEstimate), int.MaxValue) },
        },
        Actions =
        {
            { "ShowError", static c => c.Instance?.ShowError() },
            { "Complete", static c => c.Instance?.Complete() },
            { "CompleteAdvertisement", static c => c.Instance?.CompleteAdvertisement() },
        },
    };

    private int _views;

    /// <summary>Null after the end.</summary>
    public Quest? Instance { get; private set; }

    public override string ID => Instance?.ID ?? "";

    private AbstractQuest Core => Instance!.Core;

    private int Clamped => Math.Clamp(Core.CurrentValue, 0, Core.MaxValue);

    private string State =>
        !Core.IsAchieved ? "Unachieved"
        : !Core.IsComplete ? "Available"
        : Core.HasAdvertisementReward && !Core.IsAdvertisementComplete ? "AdvertisementAvailable"
        : "Complete";

    public void Initialize(Quest quest)
    {
        Instance = quest;
        quest.onPropertyChanged += OnPropertyChanged;
        Refresh();
    }

    public void Deinitialize()
    {
        if (Instance != null) Instance.onPropertyChanged -= OnPropertyChanged;
        Instance = null;
    }

    /// <summary>A view begins to look, or looks away.</summary>
    internal void Watch(bool isWatched)
    {
        _views += isWatched ? 1 : -1;
        if (isWatched && Instance != null) Refresh();
    }

    private void OnPropertyChanged()
    {
        if (_views > 0) Refresh();
    }
}
