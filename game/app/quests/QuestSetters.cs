using Debug = Stellan.DataBind.Debug;

namespace Stellan.Beta;

/// <summary>Hands a quest's reward down.</summary>
public sealed class QuestRewardSetter : HolderContextSetter<QuestContext>
{
    /// <summary>Gets the reward; hides without one.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    protected override bool Set(QuestContext context)
    {
        var quest = context.Instance!;
        bool hasReward = quest is { HasReward: true, RewardID: not null, RewardAmount: > 0 };
        if (hasReward) currencyContextHolder.SetContext(quest.RewardID!, quest.RewardAmount);
        else Clear();
        currencyContextHolder.Owner.ActiveSelf = hasReward;
        return true;
    }

    protected override void Clear() => currencyContextHolder?.RemoveContext();
}

/// <summary>Hands down what a quest's advert brings.</summary>
public sealed class QuestAdvertisementRewardSetter : HolderContextSetter<QuestContext>
{
    /// <summary>Shows what the advert brings to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    protected override bool Set(QuestContext context)
    {
        var quest = context.Instance;
        if (quest is { HasAdvertisementReward: true, AdvertisementRewardID: not null, AdvertisementRewardAmount: > 0 }) currencyContextHolder.SetContext(quest.AdvertisementRewardID, quest.AdvertisementRewardAmount);
        else Clear();
        return true;
    }

    protected override void Clear() => currencyContextHolder?.RemoveContext();
}

/// <summary>Shows what a quest is about: ground, picture and name.</summary>
public abstract class QuestBannerSetter(string kind) : HolderContextSetter<QuestContext>
{
    /// <summary>Gets the picture that lies behind the whole.</summary>
    [Authored] public Image? background;

    /// <summary>Gets the sign of what the quest is about.</summary>
    [Authored] public Image? icon;

    /// <summary>Gets the name of what the quest is about.</summary>
    [Authored] public Label? title;

    protected sealed override bool Set(QuestContext context)
    {
        if (Find(context.Instance!.Core) is not var (ground, picture, nameKey)) Debug.LogError($"ContextView: {Owner.Place()} QuestContext is not an {kind} Quest.");
        else
        {
            if (background != null) background.Sprite = ground;
            if (icon != null) icon.Sprite = picture;
            if (title != null) title.Text = Localization.Get(nameKey);
        }
        return true;
    }

    protected sealed override void Clear() { }

    protected abstract (Sprite? Background, Sprite? Icon, string NameKey)? Find(AbstractQuest quest);
}

/// <summary>The arena's tier that a quest asks for.</summary>
public sealed class QuestArenaTierSetter() : QuestBannerSetter("Arena")
{
    protected override (Sprite?, Sprite?, string)? Find(AbstractQuest quest) => quest is ArenaTierQuest tier ? (tier.background, tier.icon, tier.nameKey) : null;
}

/// <summary>The expeditions' floor that a quest asks for.</summary>
public sealed class QuestRoguelikeFloorSetter() : QuestBannerSetter("Roguelike")
{
    protected override (Sprite?, Sprite?, string)? Find(AbstractQuest quest) => quest is RoguelikeFloorQuest floor ? (floor.background, floor.icon, floor.nameKey) : null;
}
