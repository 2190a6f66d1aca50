using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick.BackEndTypes;

public enum DropTableType
{
    Character = 0,
    Item = 1,
}

/// <summary>What a table of characters goes by.</summary>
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

/// <param name="Content">A character's or an item's id.</param>
public sealed record BackEndDropTableContent(string? Content);

/// <summary>Which of the server's probability tables one kind of summon draws from.</summary>
public sealed class BackEndDropTableDefinition
{
    /// <summary>Whether heroes or items are drawn.</summary>
    [Authored] public DropTableType type;

    /// <summary>For characters: what the table goes by.</summary>
    [Authored] public DropTableCategory category;

    /// <summary>Which items are drawn; counts only for items.</summary>
    [Authored] public ItemDropTableCategory itemCategory;

    /// <summary>The shrine that draws from it.</summary>
    [Authored] public DropTableContext context;

    /// <summary>The tier that all its characters are of; left out for mixed tables.</summary>
    [Authored] public Tier? tier;

    /// <summary>The people that all its characters are of; left out for mixed tables.</summary>
    [Authored] public Race? race;

    /// <summary>The job that all its characters have; left out for mixed tables.</summary>
    [Authored] public Job? job;

    /// <summary>The element that all its characters have; left out for mixed tables.</summary>
    [Authored] public Element? element;

    /// <summary>For items: the shrine that draws from it, or that it goes by tier.</summary>
    [Authored] public ItemDropTableContext itemContext;

    /// <summary>The owners of all items are of that tier.</summary>
    [Authored] public Tier? itemTier;

    /// <summary>The title data's key under which the table's id stands.</summary>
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

    /// <summary>For developers: draws once and shows what came.</summary>
    public void Test1()
    {
        if (FindTable() is { } id) BackEndDropTableManager.Instance.PickUp(id, (content, _) => ShowTest(id, [content]), ShowNotFound);
    }

    /// <summary>The same ten times.</summary>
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
