namespace Stellan.Beta;

/// <summary>The reward for many summons: a draw from the shrine's better table, paid with mileage.</summary>
public sealed class UIShrineWindowPanelBasicMileage : Component
{
    /// <summary>The shrine whose rewards it draws from.</summary>
    [Authored] public ShrineType shrineType;

    /// <summary>Grade of everything that is drawn.</summary>
    [Authored(Min = 0)] public int grade;

    /// <summary>Shows how much mileage the player has.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    /// <summary>Shows the progress towards the next draw.</summary>
    [Authored(Required = true)] public ProgressBar slider;

    /// <summary>Shows this progress as text.</summary>
    [Authored(Required = true)] public TextLabelStringTextSetter sliderValueSetter;

    /// <summary>Shows the button when there is enough.</summary>
    [Authored(Required = true)] public GameObjectComparisonActiveSetter buttonComparisonSetter;

    /// <summary>The mileage, which the player gets with each summon and which pays for the draw.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>How much mileage one draw takes.</summary>
    [Authored(Min = 1)] public int cost = 1;

    public void SetShrine(ShrineType type, CurrencyDefinition mileage)
    {
        (shrineType, currency) = (type, mileage);
        contextHolder.SetContext(mileage);
    }

    public void OnSummonClick()
    {
        if (!CurrencyTools.IsConsumable(currency, cost))
        {
            ShrineSummon.Refuse(currency);
            return;
        }
        if (!ShrineTypes.CanSummon(shrineType) || ShrineTypes.FindTable(shrineType, isReward: true) is not { } table) return;
        // In development, all mileage is spent at once.
        int count = SettingHub.I.App.environment == Environments.Production ? 1 : CurrencyTools.GetAmount(currency) / cost;
        new ShrineSummon
        {
            TableId = table,
            Count = count,
            Grade = grade,
            Caller = "UIShrineWindowPanelBasicMileage.Summon",
            Type = "shrine_mileage",
            Id = shrineType.ToString(),
            Price = () => [new CurrencyExpression(currency, count * cost)],
        }.Begin();
    }

    protected override void OnCreate()
    {
        slider.Max = cost;
        (sliderValueSetter.useFormat, sliderValueSetter.format) = (true, $"{{0}} / {cost}");
        buttonComparisonSetter.SetValue(cost);
        contextHolder.SetContext(currency);
    }
}
