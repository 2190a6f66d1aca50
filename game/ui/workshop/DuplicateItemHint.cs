namespace Stellan.Beta;

/// <summary>
/// Says how many kinds of weapons or armour the player has, and what a second one of a kind brings. This matters more and more the fewer
/// kinds are left to find.
/// </summary>
public sealed class DuplicateItemHint : Component, IPingReceiver
{
    /// <summary>The category of items that are made here.</summary>
    [Authored] public ItemCategory category;

    /// <summary>Shows these words.</summary>
    [Authored(Required = true)] public Label text;

    protected override void OnEnable()
    {
        Write();
        this.Listen<ItemCreatedEvent>(_ =>
        {
            Write();
            return true;
        });
        // The words contain the name of a currency, which depends on the language.
        this.Listen<LanguageChanged>(_ =>
        {
            Write();
            return true;
        });
    }

    private void Write()
    {
        var kinds = ItemFactory.Instance.Definitions.Values.Where(d => d.category == category).ToArray();
        var worth = ItemGradeTable.Instance.SheetObjects.Where(static r => r.Grade == 0).Select(static r => r.SalvageAmount).ToArray();
        text.SetKey("Workshop.Again", kinds.Count(static d => ItemFactory.Instance.Instances.ContainsKey(d.Id)), kinds.Length,
            worth.Min(), worth.Max(), CurrencyWords.NameOf(kinds[0].CurrencyEquivalent!));
    }
}
