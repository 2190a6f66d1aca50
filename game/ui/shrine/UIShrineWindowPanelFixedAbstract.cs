using Wendmoor.Fablewick.BackEndSingletons;
using Wendmoor.Fablewick.BackEndTypes;

namespace Stellan.Beta;

/// <summary>
/// Base of panels that summon only one kind, such as one element. They are paid with tickets of their own, one for each draw.
/// </summary>
public abstract class UIShrineWindowPanelFixedAbstract : Component, IPingReceiver
{
    /// <summary>Grade of everything that is drawn.</summary>
    [Authored(Min = 0)] public int grade;

    /// <summary>Shows the tickets. When left out, the first one on or below the object.</summary>
    [Authored] public CurrencyContextHolder? contextHolder;

    /// <summary>Shows the name of the kind.</summary>
    [Authored(Required = true)] public Label nameText;

    /// <summary>Shows the icon of the kind.</summary>
    [Authored(Required = true)] public Image iconImage;

    /// <summary>The tickets that pay for the draws, one for each.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>The mileage, which rises by one with every draw. May be left out.</summary>
    [Authored] public CurrencyDefinition? mileage;

    /// <summary>ID of the kind in quests and reports.</summary>
    public abstract string Id { get; }

    public abstract string NameKey { get; }

    public abstract Sprite? Icon { get; }

    /// <summary>ID of the server's table. Null if the server doesn't name one.</summary>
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

/// <summary>Summons characters of one element.</summary>
public sealed class UIShrineWindowPanelFixedCharacterElement : UIShrineWindowPanelFixedAbstract
{
    /// <summary>The element of the characters.</summary>
    [Authored(Required = true)] public Element element;

    public override string Id => $"element_{element.Id}";
    public override string NameKey => element.NameKey;
    public override Sprite? Icon => element.Icon;
    public override string? SummonId => Tables.GetDropElementId(element, out string? id) ? id : null;
}

/// <summary>Summons characters of one job.</summary>
public sealed class UIShrineWindowPanelFixedCharacterJob : UIShrineWindowPanelFixedAbstract
{
    /// <summary>The job of the characters.</summary>
    [Authored(Required = true)] public Job job;

    public override string Id => $"job_{job.Id}";
    public override string NameKey => job.NameKey;
    public override Sprite? Icon => job.Icon;
    public override string? SummonId => Tables.GetDropJobId(job, out string? id) ? id : null;
}

/// <summary>Summons characters of one race.</summary>
public sealed class UIShrineWindowPanelFixedCharacterRace : UIShrineWindowPanelFixedAbstract
{
    /// <summary>The race of the characters.</summary>
    [Authored(Required = true)] public Race race;

    public override string Id => $"race_{race.Id}";
    public override string NameKey => race.NameKey;
    public override Sprite? Icon => race.Icon;
    public override string? SummonId => Tables.GetDropRaceId(race, out string? id) ? id : null;
}

/// <summary>Summons characters of one tier. The panel has the name and the icon of its tickets.</summary>
public sealed class UIShrineWindowPanelFixedCharacterTier : UIShrineWindowPanelFixedAbstract
{
    /// <summary>The tier of the characters.</summary>
    [Authored(Required = true)] public Tier tier;

    public override string Id => $"tier_{tier.Id}";
    public override string NameKey => currency.NameKey;
    public override Sprite? Icon => currency.Icon;
    public override string? SummonId => Tables.GetDropTierId(tier, out string? id) ? id : null;
}

/// <summary>Summons weapons or armour for characters of one tier. The panel has the name and the icon of its tickets.</summary>
public sealed class UIShrineWindowPanelFixedItemTier : UIShrineWindowPanelFixedAbstract
{
    /// <summary>Whether the panel summons weapons or armour.</summary>
    [Authored] public ItemDropTableCategory category;

    /// <summary>The tier of the items' owners.</summary>
    [Authored(Required = true)] public Tier tier;

    public override string Id => $"tier_{tier.Id}";
    public override string NameKey => currency.NameKey;
    public override Sprite? Icon => currency.Icon;
    public override string? SummonId => Tables.GetItemDropTierId(category, tier, out string? id) ? id : null;
}
