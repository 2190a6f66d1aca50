using Debug = Stellan.DataBind.Debug;

namespace Stellan.Beta;

/// <summary>Shows a quest's reward.</summary>
public sealed class QuestRewardSetter : HolderContextSetter<QuestContext>
{
    /// <summary>The holder that provides the reward. Hidden if there is none.</summary>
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

/// <summary>Shows the reward of a quest's advert.</summary>
public sealed class QuestAdvertisementRewardSetter : HolderContextSetter<QuestContext>
{
    /// <summary>The holder that provides the reward.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    protected override bool Set(QuestContext context)
    {
        var quest = context.Instance;
        if (quest is { HasAdvertisementReward: true, AdvertisementRewardID: not null, AdvertisementRewardAmount: > 0 })
            currencyContextHolder.SetContext(quest.AdvertisementRewardID, quest.AdvertisementRewardAmount);
        else Clear();
        return true;
    }

    protected override void Clear() => currencyContextHolder?.RemoveContext();
}

/// <summary>Shows what a quest is about: a background, an icon and a name. They stay when the quest has gone.</summary>
public abstract class QuestBannerSetter(string kind) : HolderContextSetter<QuestContext>
{
    /// <summary>The image for the background.</summary>
    [Authored] public Image? background;

    /// <summary>The image for the icon.</summary>
    [Authored] public Image? icon;

    /// <summary>The label for the name.</summary>
    [Authored] public Label? title;

    protected sealed override bool HidesItself => false;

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

/// <summary>Shows the arena's tier that a quest asks for.</summary>
public sealed class QuestArenaTierSetter() : QuestBannerSetter("Arena")
{
    protected override (Sprite?, Sprite?, string)? Find(AbstractQuest quest) => quest is ArenaTierQuest tier ? (tier.background, tier.icon, tier.nameKey) : null;
}

/// <summary>Shows the floor of the expeditions that a quest asks for.</summary>
public sealed class QuestRoguelikeFloorSetter() : QuestBannerSetter("Roguelike")
{
    protected override (Sprite?, Sprite?, string)? Find(AbstractQuest quest) => quest is RoguelikeFloorQuest floor ? (floor.background, floor.icon, floor.nameKey) : null;
}
