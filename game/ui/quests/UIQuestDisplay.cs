namespace Stellan.Beta;

public readonly record struct UIQuestRegistry(SceneObject Prefab, QuestType Type) : IUICanvasRegistry;

/// <summary>Shows the quests of the kingdom's board: daily, repeating and growing ones, with a tab for each type.</summary>
public sealed class UIQuestDisplay : AbstractUIDisplayCanvas<UIQuestDisplay, UIQuestRegistry>
{
    /// <summary>Contains a tab for each type, in the order of the types.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Lists the quests of the chosen tab.</summary>
    [Authored(Required = true)] public UIQuestList list;

    /// <summary>Show how many rewards can be claimed in each tab. If there are none, the label's parent is hidden.</summary>
    [Authored] public Label[] marks = [];

    /// <summary>Shows how many daily quests are done, including those whose reward hasn't been claimed yet.</summary>
    [Authored(Required = true)] public Label done;

    /// <summary>Shows the time until there are new daily quests.</summary>
    [Authored(Required = true)] public Countdown countdown;

    private List<Quest> dailyQuests = [], repeatQuests = [], achievementQuests = [];

    /// <summary>The type of the chosen tab.</summary>
    public QuestType CurrentType { get; private set; }

    private static StellanManager.QuestModule Quests => StellanManager.I.Quest;

    public void OnDailyClick() => Show(QuestType.Daily, dailyQuests);

    public void OnRepeatClick() => Show(QuestType.Repeat, repeatQuests);

    public void OnAchievementClick() => Show(QuestType.Achievement, achievementQuests);

    /// <summary>Claims all rewards of the chosen tab in one grant.</summary>
    public void CompleteAll() => Quests.CompleteQuests(QuestCategory.Normal, CurrentType);

    /// <summary>Tells the player that there is nothing to claim.</summary>
    public void OnDisabledClick() => UIMessageOverlay.ShowRefusal("Quests.NothingToClaim");

    protected override void ConstructDisplay()
    {
        // Quests of the other tabs matter, too, because each tab shows how many rewards wait there.
        Listen<QuestAchieve>(_ => OnAchieved());
        initializeAction += Initialize;
        launchAction += () => tabGroup.Select(Array.IndexOf(Enum.GetValues<QuestType>(), Registry.Type));
    }

    private static List<Quest> ListOf(QuestType type) => Quests.FindAll(q => q.category == QuestCategory.Normal && q.type == type);

    private void Initialize()
    {
        (dailyQuests, repeatQuests, achievementQuests) = (ListOf(QuestType.Daily), ListOf(QuestType.Repeat), ListOf(QuestType.Achievement));
        list.onRefresh += Refresh;
    }

    private bool OnAchieved()
    {
        if (IsActive) Refresh();
        return IsActive;
    }

    private void Show(QuestType type, List<Quest> quests)
    {
        CurrentType = type;
        list.Show(quests);
    }

    private void Refresh()
    {
        var tabs = new[] { dailyQuests, repeatQuests, achievementQuests };
        for (int i = 0; i < marks.Length; i++)
        {
            int count = tabs[i].Count(static q => q.IsAchieved && StellanManager.QuestModule.IsCompletable(q));
            marks[i].Owner.Parent!.ActiveSelf = count > 0;
            marks[i].Text = count.ToString(CultureInfo.InvariantCulture);
        }
        done.Text = Localization.Get("Quests.Done", dailyQuests.Count(static q => q.IsComplete) + UIQuestList.CountWaiting(dailyQuests), dailyQuests.Count);
        countdown.Until = ProjectManager.I.ServerTime.UtcNow.Date.AddDays(1);
    }
}
