using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>
/// Gives rewards to the player; all rewards go through this class. They are given at once, then saved if a character or an item was
/// created, and then shown one after the other.
/// </summary>
public static class WrapperExtensions
{
    private const float OverlayDelay = 0.5f;

    public static CurrencyWrapper ToWrapper(CurrencyExpression expression) => new(expression.Currency, expression.ValueFiltered);

    public static List<CurrencyWrapper> ToWrappers(CurrencyExpression[] expressions) => [.. expressions.Select(ToWrapper)];

    public static CharacterDisplayWrapper ToDisplayWrapper(Character character) => new(character);

    public static List<CharacterDisplayWrapper> ToDisplayWrappers(Character[] characters) => [.. characters.Select(ToDisplayWrapper)];

    public static CharacterUpgradeWrapper ToUpgradeWrapper(Character character) => new(character);

    /// <summary>
    /// Grants a reward. The first callback runs when it has been given, before it is saved or shown; the second one when the last result
    /// has been closed.
    /// </summary>
    public static void Grant(AbstractWrapper? wrapper, Action? onSuccess, Action? onFinish)
    {
        var run = new GrantRun(onFinish);
        wrapper = Sort(wrapper);
        string? refusal = wrapper switch
        {
            null => "[Grant] null data requested.",
            CharacterSummonWrapper summon => run.Give(summon) ? null : "[Grant] null character summon requested.",
            CharacterUpgradeWrapper upgrade => run.Give(upgrade) ? null : "[Grant] null character upgrade requested.",
            ItemCraftWrapper craft => run.Give(craft) ? null : "[Grant] null item craft requested.",
            ArtifactCollectWrapper artifact => run.Give(artifact) ? null : "[Grant] null artifact create requested.",
            CurrencyWrapper { currency: null } => "[Grant] null currency requested.",
            CurrencyWrapper currency => run.Give(currency) ? null : "[Grant] zero currency requested.",
            _ => $"[{nameof(Grant)}] unknown wrapper type; {wrapper.GetType().Name}",
        };
        if (refusal == null) Complete(run, [wrapper!], onSuccess);
        else Refuse(refusal);
    }

    public static void Grant(List<CurrencyWrapper> wrappers, Action? onSuccess, Action? onFinish) => Grant([.. wrappers.Cast<AbstractWrapper?>()], onSuccess, onFinish);

    /// <summary>
    /// Grants several rewards. Those that can't be given are removed from the list, and the rest is sorted to be shown. Currencies alone
    /// are saved before that only with <paramref name="alwaysSaves"/>.
    /// </summary>
    public static void Grant(List<AbstractWrapper?>? data, Action? onSuccess, Action? onFinish, bool alwaysSaves = false, Func<bool>? mayShow = null, bool isFind = false)
    {
        if (data == null)
        {
            Refuse("[Grant] null data requested.");
            return;
        }
        var run = new GrantRun(onFinish, isFind);
        data.RemoveAll(static w => w == null);
        for (int i = 0; i < data.Count; i++) data[i] = Sort(data[i]);
        data.RemoveAll(w => w is CharacterSummonWrapper summon && !run.Give(summon));
        data.RemoveAll(w => w is CharacterUpgradeWrapper upgrade && !run.Give(upgrade));
        data.RemoveAll(w => w is ItemCraftWrapper craft && !run.Give(craft));
        data.RemoveAll(w => w is ArtifactCollectWrapper artifact && !run.Give(artifact));
        data.RemoveAll(w => w is CurrencyWrapper currency && !run.Give(currency));
        if (data.Count == 0) Refuse("[Grant] empty data requested.");
        else Complete(run, data!, onSuccess, alwaysSaves, mayShow);
    }

    /// <summary>Sorts rewards: new characters, upgraded characters by tier, items, and currencies by tier.</summary>
    public static void SortWrappers(List<AbstractWrapper> wrappers)
    {
        var sorted = wrappers.OrderBy(static w => w switch { CharacterSummonWrapper => 0, CharacterUpgradeWrapper => 1, CurrencyWrapper => 3, _ => 2 })
            .ThenByDescending(static w => w switch { CharacterUpgradeWrapper u => u.Definition.tier?.level, CurrencyWrapper c => c.Definition.tier?.level, _ => 0 } ?? 0)
            .ThenBy(static w => (w as CurrencyWrapper)?.Definition.Id, StringComparer.Ordinal)
            .ToList();
        wrappers.Clear();
        wrappers.AddRange(sorted);
    }

    /// <summary>
    /// Converts the reward for an artifact. Products, mail and coupons describe all items in the same way, but artifacts have no grades,
    /// and further copies of them become dust.
    /// </summary>
    private static AbstractWrapper? Sort(AbstractWrapper? wrapper) =>
        wrapper is ItemCraftWrapper { definition: { category: ItemCategory.Artifact } artifact } ? new ArtifactCollectWrapper(artifact) : wrapper;

    private static void Refuse(string message)
    {
        Log.Warning(message);
        HideOverlay();
    }

    private static void Complete(GrantRun run, List<AbstractWrapper> data, Action? onSuccess, bool alwaysSaves = false, Func<bool>? mayShow = null)
    {
        onSuccess?.Invoke();
        if (!run.HasCreated && !alwaysSaves)
        {
            Show();
            return;
        }
        // Input is blocked only before something is revealed. Currencies have been added already, so the player can go on during the save.
        if (run.HasCreated) PingSystem.Ping(null, new UILoadActivateRequest("", OverlayDelay));
        BackEndTransactionManager.Instance.FlushAll(_ =>
        {
            if (run.HasCreated) HideOverlay();
            if (mayShow == null || mayShow()) Show();
            else ProjectManager.I.StartRoutine(ShowLater());
        });
        IEnumerator<Wait?> ShowLater()
        {
            yield return Wait.Until(mayShow);
            Show();
        }
        void Show()
        {
            SortWrappers(data);
            run.Show(data);
        }
    }

    private static void HideOverlay() => PingSystem.Ping(null, new UILoadDeactivateRequest(OverlayDelay));
}
