namespace Stellan.Beta;

/// <summary>What a run has found so far, in a list that grows.</summary>
public sealed class RoguelikeRewardList : Component
{
    /// <summary>More than these scroll.</summary>
    private const int MostInView = 8;

    /// <summary>Holds the finds; it grows with them, up to a height.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>A further cell.</summary>
    [Authored(Required = true)] public Lazy<CurrencyContextHolder?> rewardTemplate;

    private List<CurrencyContextHolder>? rewards;

    public void Refresh(IReadOnlyList<RoguelikeRewardSaveData>? found)
    {
        rewards ??= scrollView.Content!.Owner.AllBelow<CurrencyContextHolder>();
        int count = 0;
        foreach (var reward in found ?? [])
        {
            if (!CurrencyFactory.Instance.Instances.TryGetValue(reward.id, out var currency)) continue;
            if (count == rewards.Count) rewards.Add(rewardTemplate.Value!.Owner.Copy(scrollView.Content!.Owner).Get<CurrencyContextHolder>()!);
            rewards[count++].SetContext(currency, reward.amount);
        }
        for (int i = count; i < rewards.Count; i++) rewards[i].RemoveContext();
        scrollView.NormalisedPosition = scrollView.NormalisedPosition with { Y = 1 };
        scrollView.Enabled = count > MostInView;
    }
}
