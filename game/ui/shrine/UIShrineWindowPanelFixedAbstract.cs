using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;

namespace Stellan.Beta;

/// <summary>A summon of one kind only, such as one element: paid with tickets of its own, one a draw.</summary>
public abstract class UIShrineWindowPanelFixedAbstract : Component, IPingReceiver
{
    /// <summary>Of everything that comes.</summary>
    [Authored(Min = 0)] public int grade;

    /// <summary>Shows the tickets; the first below when left out.</summary>
    [Authored] public CurrencyContextHolder? contextHolder;

    /// <summary>Gets the name of the kind.</summary>
    [Authored(Required = true)] public Label nameText;

    /// <summary>Gets the sign of the kind.</summary>
    [Authored(Required = true)] public Image iconImage;

    /// <summary>The tickets that pay for it, one a draw.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>Grows by one with every draw; may be left out.</summary>
    [Authored] public CurrencyDefinition? mileage;

    /// <summary>As quests and reports know it.</summary>
    public abstract string Id { get; }

    public abstract string NameKey { get; }

    public abstract Sprite? Icon { get; }

    /// <summary>The server's table; null when the server doesn't name one.</summary>
    public abstract string? SummonId { get; }

    protected static BackEndDropTableManager Tables => BackEndDropTableManager.Instance;

    public void OnButtonClick(int amount)
    {
        if (SummonId is not { Length: > 0 } table || amount < 1) return;
        if (!CurrencyTools.IsConsumable(currency, amount))
        {
            ShrineSummon.Refuse(currency);
            return;
        }
        new ShrineSummon
        {
            TableId = table,
            Count = amount,
            Grade = grade,
            Caller = $"{nameof(UIShrineWindowPanelFixedAbstract)}.{nameof(OnButtonClick)}",
            Type = "fixed",
            Id = Id,
            Price = () => [new CurrencyExpression(currency, amount)],
            OnPaid = () =>
            {
                if (mileage != null) CurrencyTools.AddAmount(mileage, amount);
            },
        }.Begin();
    }

    protected override void OnReset() => contextHolder ??= Owner.GetBelow<CurrencyContextHolder>();

    protected override void OnEnable()
    {
        nameText.Text = Localization.Get(NameKey);
        iconImage.Sprite = Icon;
        this.Listen<LanguageChanged>(OnLanguageChanged);
    }

    protected override void OnStart() => contextHolder!.SetContext(currency);

    private bool OnLanguageChanged(LanguageChanged _)
    {
        nameText.Text = Localization.Get(NameKey);
        return true;
    }
}

/// <summary>Characters of one element.</summary>
public sealed class UIShrineWindowPanelFixedCharacterElement : UIShrineWindowPanelFixedAbstract
{
    /// <summary>Only characters of this element come.</summary>
    [Authored(Required = true)] public Element element;

    public override string Id => $"element_{element.Id}";
    public override string NameKey => element.NameKey;
    public override Sprite? Icon => element.Icon;
    public override string? SummonId => Tables.GetDropElementId(element, out string? id) ? id : null;
}

/// <summary>Characters of one job.</summary>
public sealed class UIShrineWindowPanelFixedCharacterJob : UIShrineWindowPanelFixedAbstract
{
    /// <summary>Only characters of this job come.</summary>
    [Authored(Required = true)] public Job job;

    public override string Id => $"job_{job.Id}";
    public override string NameKey => job.NameKey;
    public override Sprite? Icon => job.Icon;
    public override string? SummonId => Tables.GetDropJobId(job, out string? id) ? id : null;
}

/// <summary>Characters of one race.</summary>
public sealed class UIShrineWindowPanelFixedCharacterRace : UIShrineWindowPanelFixedAbstract
{
    /// <summary>Only characters of this people come.</summary>
    [Authored(Required = true)] public Race race;

    public override string Id => $"race_{race.Id}";
    public override string NameKey => race.NameKey;
    public override Sprite? Icon => race.Icon;
    public override string? SummonId => Tables.GetDropRaceId(race, out string? id) ? id : null;
}

/// <summary>Characters of one tier. Its tickets give it name and sign.</summary>
public sealed class UIShrineWindowPanelFixedCharacterTier : UIShrineWindowPanelFixedAbstract
{
    /// <summary>Only characters of this tier come.</summary>
    [Authored(Required = true)] public Tier tier;

    public override string Id => $"tier_{tier.Id}";
    public override string NameKey => currency.NameKey;
    public override Sprite? Icon => currency.Icon;
    public override string? SummonId => Tables.GetDropTierId(tier, out string? id) ? id : null;
}

/// <summary>Weapons or armour of characters of one tier. Its tickets give it name and sign.</summary>
public sealed class UIShrineWindowPanelFixedItemTier : UIShrineWindowPanelFixedAbstract
{
    /// <summary>Whether weapons or armour come.</summary>
    [Authored] public ItemDropTableCategory category;

    /// <summary>Only items whose owners are of this tier come.</summary>
    [Authored(Required = true)] public Tier tier;

    public override string Id => $"tier_{tier.Id}";
    public override string NameKey => currency.NameKey;
    public override Sprite? Icon => currency.Icon;
    public override string? SummonId => Tables.GetItemDropTierId(category, tier, out string? id) ? id : null;
}
