namespace Stellan.Beta;

/// <summary>Lists what a run has found so far.</summary>
public sealed class RoguelikeRewardList : Component
{
    /// <summary>Number of finds that fit into the view. With more of them, the list scrolls.</summary>
    private const int MostInView = 8;

    /// <summary>Contains the finds. It grows with them up to a certain height.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>Template of a further cell.</summary>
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
