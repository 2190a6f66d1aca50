using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick.BackEndTypes;

public enum DropTableType
{
    Character = 0,
    Item = 1,
}

/// <summary>Property of the characters by which a table is chosen.</summary>
public enum DropTableCategory
{
    Context = 0,
    Tier = 1,
    Race = 2,
    Job = 3,
    Element = 4,
}

public enum ItemDropTableCategory
{
    Armor = 0,
    Weapon = 1,
}

public enum DropTableContext
{
    Normal = 0,
    NormalReward = 1,
    Advanced = 2,
    AdvancedReward = 3,
    NormalPickUp = 4,
    NormalPickUpReward = 5,
    SpecialPickUp = 6,
    SpecialPickUpReward = 7,
}

public enum ItemDropTableContext
{
    Normal = 0,
    NormalReward = 1,
    Advanced = 2,
    AdvancedReward = 3,
    Tier = 10,
}

/// <param name="Content">Id of a character or an item.</param>
public sealed record BackEndDropTableContent(string? Content);

/// <summary>Connects one kind of summon with one of the server's probability tables.</summary>
public sealed class BackEndDropTableDefinition
{
    /// <summary>Whether characters or items are drawn.</summary>
    [Authored] public DropTableType type;

    /// <summary>Property by which a table of characters is chosen.</summary>
    [Authored] public DropTableCategory category;

    /// <summary>Category of the items. Counts only for items.</summary>
    [Authored] public ItemDropTableCategory itemCategory;

    /// <summary>Shrine that draws from the table.</summary>
    [Authored] public DropTableContext context;

    /// <summary>Tier of all characters in the table; left out for mixed tables.</summary>
    [Authored] public Tier? tier;

    /// <summary>Race of all characters in the table; left out for mixed tables.</summary>
    [Authored] public Race? race;

    /// <summary>Job of all characters in the table; left out for mixed tables.</summary>
    [Authored] public Job? job;

    /// <summary>Element of all characters in the table; left out for mixed tables.</summary>
    [Authored] public Element? element;

    /// <summary>Shrine that draws items from the table, or Tier if the table is chosen by the tier.</summary>
    [Authored] public ItemDropTableContext itemContext;

    /// <summary>Tier of the owners of all items in the table.</summary>
    [Authored] public Tier? itemTier;

    /// <summary>Key of the title data that contains the table's id.</summary>
    [Authored] public string titleDataKey = "";

    public DropTableType Type => type;

    public DropTableCategory Category => category;

    public string TitleDataKey => titleDataKey;

    public bool IsMatching(DropTableContext context) => IsOf(DropTableCategory.Context) && this.context == context;

    public bool IsMatching(Tier target) => IsOf(DropTableCategory.Tier) && tier?.Id == target.Id;

    public bool IsMatching(Race target) => IsOf(DropTableCategory.Race) && race?.Id == target.Id;

    public bool IsMatching(Job target) => IsOf(DropTableCategory.Job) && job?.Id == target.Id;

    public bool IsMatching(Element target) => IsOf(DropTableCategory.Element) && element?.Id == target.Id;

    public bool IsItemMatching(ItemDropTableCategory category, ItemDropTableContext context) =>
        type == DropTableType.Item && itemCategory == category && itemContext == context;

    public bool IsItemMatching(ItemDropTableCategory category, Tier target) =>
        IsItemMatching(category, ItemDropTableContext.Tier) && itemTier?.Id == target.Id;

    /// <summary>Draws once and shows the result, for testing.</summary>
    public void Test1()
    {
        if (FindTable() is { } id) BackEndDropTableManager.Instance.PickUp(id, (content, _) => ShowTest(id, [content]), ShowNotFound);
    }

    /// <summary>Draws ten times and shows the results, for testing.</summary>
    public void Test10()
    {
        if (FindTable() is { } id) BackEndDropTableManager.Instance.PickUp(id, 10, (contents, _) => ShowTest(id, contents), ShowNotFound);
    }

    private static void ShowTest(string dropTableId, BackEndDropTableContent[] contents) => Show(contents.Length > 0
        ? $"({contents.Length}){string.Join(',', contents.Select(static c => c.Content))}"
        : $"dropTable not found (or remote error); dropTableId = {dropTableId}");

    private static void Show(string text) => UIMessageOverlay.ShowMessage(MessageType.System, text, "");

    private string? FindTable()
    {
        if (BackEndDropTableManager.TryConvertTitleDateKeyToDropTableId(titleDataKey, out string? id)) return id;
        ShowNotFound(default);
        return null;
    }

    private void ShowNotFound(BaseSaveResult _) => Show($"dropTableId not found; titleData = {titleDataKey}");

    private bool IsOf(DropTableCategory kind) => type == DropTableType.Character && category == kind;
}
