namespace Stellan;

/// <summary>The second host: bonuses, quests and automation.</summary>
public sealed class StellanManager
{
    public static StellanManager I { get; } = new();

    public BuffModule Buff { get; } = new();

    public AutomationModule Automation { get; } = new();

    public QuestModule Quest { get; } = new();

    public sealed class BuffModule
    {
        public FirstActivation First { get; } = new();

        public AdvertisementActivation Advertisement { get; } = new();
    }

    /// <summary>The bonus of the first days.</summary>
    public sealed class FirstActivation
    {
        public bool IsActive => false;
    }

    /// <summary>Bonuses for a while.</summary>
    public sealed class AdvertisementActivation
    {
        public bool IsGoldActive => false;

        public bool IsExpActive => false;

        public bool IsSpeedActive => false;
    }

    public sealed class AutomationModule
    {
        /// <summary>Trials begin by themselves.</summary>
        public bool IsTrialAutomated => false;
    }

    /// <summary>All quests of the player.</summary>
    public sealed class QuestModule
    {
        public bool TryGetValue(string questId, [NotNullWhen(true)] out Quest? quest) => (quest = null) != null;
    }
}

/// <summary>One of the player's quests.</summary>
public sealed class Quest
{
    /// <summary>Its goal is reached.</summary>
    public bool IsAchieved => false;

    /// <summary>Its reward was taken.</summary>
    public bool IsComplete => false;

    public void Reset() { }
}
