namespace Stellan.Beta;

/// <summary>Tells how many kinds of weapons or armour the player has, and what a second one brings: the less is left to find, the more it matters.</summary>
public sealed class ArmsAgain : Component, IPingReceiver
{
    /// <summary>What is made here.</summary>
    [Authored] public ItemCategory category;

    /// <summary>Says it.</summary>
    [Authored(Required = true)] public Label text;

    protected override void OnEnable()
    {
        Write();
        this.Listen<ItemCreatedEvent>(_ =>
        {
            Write();
            return true;
        });
        // The parts' name is one of the words.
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
        text.SetKey("Workshop.Again", kinds.Count(static d => ItemFactory.Instance.Instances.ContainsKey(d.Id)), kinds.Length, worth.Min(), worth.Max(), CurrencyWords.NameOf(kinds[0].CurrencyEquivalent!));
    }
}
