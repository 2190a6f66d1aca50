/*
 * Offers a quest to the views by name, with its texts, counters, reward and state taken from the
 * quest's script through the entries of Table. Initialize subscribes to the quest and to the UI
 * data, and Deinitialize removes both subscriptions. Whoever shows the context reports it to
 * Watch, which counts the views. Changes lead to a Refresh only while that count is above zero,
 * and a view that starts watching gets a Refresh at once to make up for the skipped ones.
 */
namespace Stellan.DataBind;

/// <summary>Shows a quest. Battles change its value all the time, so the context is only updated while a view uses it.</summary>
public sealed class QuestContext() : TableContext<QuestContext>(Table)
{
    private const string Unachieved = "Unachieved", Available = "Available", AdvertisementAvailable = "AdvertisementAvailable", Complete = "Complete";

    private static readonly ContextTable<QuestContext> Table = new()
    {
        Constants =
        {
            { "TitleKey", static c => c.Core.TitleKey },
            { "HasCounter", static c => c.Core.MaxValue != 0 },
            { "IsClamped", static c => c.IsClamped },
            { "IsSingle", static c => c.Core.MaxValue == 1 },
        },
        Values =
        {
            { "State", static c => c.State },
            { "MaxValue", static c => c.Core.MaxValue },
            { "CurrentValue", static c => c.Core.CurrentValue },
            { "CurrentOverMax", static c => $"{c.Core.CurrentValue}/{c.Core.MaxValue}" },
            { "ClampedCurrentValue", static c => c.Clamped },
            { "ClampedCurrentOverMax", static c => $"{c.Clamped}/{c.Core.MaxValue}" },
            { "TotalRewardAmount", static c => c.TotalReward },
            { "IsClosed", static c => c.Instance!.IsClosed },
            { "ClosedKey", static c => c.Instance!.ClosedKey },
            { "IsAvailable", static c => c.State == Available },
            { "IsAdvertisementAvailable", static c => c.State == AdvertisementAvailable },
            { "IsComplete", static c => c.State == Complete },
            { "Progress", static c => $"{Abbreviate(c.IsClamped ? c.Clamped : c.Core.CurrentValue)} / {Abbreviate(c.Core.MaxValue)}" },
            { "RewardIcon", static c => c.Reward.Icon },
            { "RewardText", static c => c.Reward.Text },
        },
        Actions =
        {
            { "ShowError", static c => c.Instance?.ShowError() },
            { "Complete", static c => c.Instance?.Complete() },
            { "CompleteAdvertisement", static c => c.Instance?.CompleteAdvertisement() },
        },
    };

    /// <summary>
    /// Number of views that use the context now. Each Watch(true) needs exactly one Watch(false):
    /// one too many would leave the count too low, and changes would no longer reach a view that is
    /// still open.
    /// </summary>
    private int _views;

    /// <summary>The quest; null after <see cref="Deinitialize"/>.</summary>
    public Quest? Instance { get; private set; }

    public override string ID => Instance?.ID ?? "";

    /// <summary>
    /// Throws when Instance is null, so most entries of Table can only be read between Initialize
    /// and Deinitialize.
    /// </summary>
    private AbstractQuest Core => Instance!.Core;

    /// <summary>
    /// With a goal of 10, a value of 12 becomes 10. MaxValue must not be negative, since Math.Clamp
    /// throws if the upper bound is below the lower one.
    /// </summary>
    private int Clamped => Math.Clamp(Core.CurrentValue, 0, Core.MaxValue);

    /// <summary>
    /// Repeat quests show their value beyond the goal, such as 25 of 10; those of other types stop
    /// at the goal.
    /// </summary>
    private bool IsClamped => Instance!.type != QuestType.Repeat;

    /// <summary>
    /// Multiplied as long, because the product can exceed an int: 2,000,000 for each of 2,000
    /// settlements makes 4,000,000,000, which is cut to 2,147,483,647 instead of wrapping to a
    /// wrong number.
    /// </summary>
    private int TotalReward => (int)Math.Min((long)Core.RewardAmount * Core.SettleCount, int.MaxValue);

    /// <summary>
    /// The order of the tests matters: the advert counts only once the goal is reached and the
    /// normal reward taken. A completed quest whose advert reward is still open is
    /// AdvertisementAvailable, and one without such a reward goes straight to Complete.
    /// </summary>
    private string State =>
        !Core.IsAchieved ? Unachieved
        : !Core.IsComplete ? Available
        : Core.HasAdvertisementReward && !Core.IsAdvertisementComplete ? AdvertisementAvailable
        : Complete;

    /// <summary>The next reward. After the normal one has been taken, it is that of the advert.</summary>
    private (Sprite? Icon, string Text) Reward => State == AdvertisementAvailable
        ? (IconOf(Core.AdvertisementRewardID), "+" + Abbreviate(Core.AdvertisementRewardAmount))
        : (IconOf(Core.RewardID), Core.HasReward ? Abbreviate(TotalReward) : "");

    public void Initialize(Quest quest)
    {
        Instance = quest;
        quest.onPropertyChanged += OnPropertyChanged;
        // IsClosed also depends on the lock flags in the UI data, which can change while the quest
        // itself doesn't.
        ProjectManager.I.UI.onPropertyChanged += OnPropertyChanged;
        Refresh();
    }

    public void Deinitialize()
    {
        // Makes a second call harmless, as the handlers are removed only while a quest is set.
        if (Instance != null)
        {
            Instance.onPropertyChanged -= OnPropertyChanged;
            ProjectManager.I.UI.onPropertyChanged -= OnPropertyChanged;
        }
        Instance = null;
    }

    /// <summary>Called when a view starts or stops using the context.</summary>
    internal void Watch(bool isWatched)
    {
        _views += isWatched ? 1 : -1;
        if (isWatched && Instance != null) Refresh();
    }

    private static Sprite? IconOf(string? currencyId) => currencyId == null ? null : CurrencyFactory.Instance.Definitions[currencyId].icon;

    private static string Abbreviate(int amount) => CurrencyFactory.Instance.ToAbbreviatedString(amount);

    private void OnPropertyChanged()
    {
        if (_views > 0) Refresh();
    }
}
