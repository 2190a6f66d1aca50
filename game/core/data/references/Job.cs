namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A character's role in battle.</summary>
public sealed class Job : AbstractReference<Job>, ICurrencyEquivalentOwner
{
    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Frame around pictures of the job.</summary>
    [Authored] public Sprite? frame;

    /// <summary>Percentages of the stats' default values that characters with this job have in addition.</summary>
    [Authored] public GamePropertyAssetData[] specBonus = [];

    /// <summary>Whether the job has a currency as its equivalent. Jobs that inherit from it have the same one.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>Currency that is the job's equivalent. Counts only with hasCurrencyEquivalent.</summary>
    [Authored] public CurrencyDefinition? currencyEquivalent;

    public override string TypeName => "Job";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Job.{Id}.Name";
    public override string DescKey => $"Job.{Id}.Desc";
    public bool HasCurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent) != null;
    public CurrencyDefinition? CurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent)?.currencyEquivalent;
}

public sealed class JobFactory : AbstractReferenceFactory<JobFactory, Job>;
