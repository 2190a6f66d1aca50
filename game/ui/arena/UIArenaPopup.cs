using Wendmoor.Fablewick.Types;

namespace Stellan.Beta;

public readonly record struct UIArenaRegistry(
    SceneObject Prefab, long PlayerScore, ArenaRivalData PlayerData, int[] PlayerSlotOrder, long RivalScore, ArenaRivalData RivalData, UIArenaRegistry.Mode SlotPlayMode) : IUICanvasRegistry
{
    /// <summary>When the next lane begins.</summary>
    public enum Mode
    {
        StartOnResult = 0,
        Interval = 1,
        StartOnBegin = 2,
    }
}

/// <summary>The arena's battles.</summary>
public sealed class UIArenaPopup : AbstractUIPopupCanvas<UIArenaPopup, UIArenaRegistry>
{
    protected override void ConstructPopup() { }
}

/// <summary>A part of the arena's popup.</summary>
public abstract class UIArenaPopupComponent : Component
{
    public UIArenaPopup Parent { get; private set; } = null!;

    /// <summary>Called by the popup each time it opens.</summary>
    public void Initialize()
    {
        Parent = Owner.GetAbove<UIArenaPopup>()!;
        OnInitialize();
    }

    protected abstract void OnInitialize();
}

/// <summary>The badge of a tier of the arena.</summary>
public sealed class ArenaTierView : Component
{
    public void Set(ArenaTier? tier) { }
}

/// <summary>How an arena battle ended.</summary>
public sealed class UIArenaPopupResultWrap : Component
{
    public void Set(int victoryCount, int defeatCount, long lastScore, long newScore, long scoreDiff, ArenaTier? lastTier, ArenaTier? newTier, IReadOnlyList<CurrencyExpression>? resultRewards) { }
}

public static class ArenaTierViewExtensions
{
    public static void Set(this IReadOnlyList<ArenaTierView> views, ArenaTier? tier)
    {
        foreach (var view in views) view.Set(tier);
    }
}

public static class UIArenaPopupResultWrapExtensions
{
    public static void Set(this UIArenaPopupResultWrap[] wraps, int victoryCount, int defeatCount, long lastScore, long newScore, long scoreDiff, ArenaTier? lastTier, ArenaTier? newTier,
        IReadOnlyList<CurrencyExpression>? resultRewards)
    {
        foreach (var wrap in wraps) wrap.Set(victoryCount, defeatCount, lastScore, newScore, scoreDiff, lastTier, newTier, resultRewards);
    }
}
