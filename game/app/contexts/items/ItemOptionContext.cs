using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;

namespace Stellan.DataBind;

/// <summary>One of an item's rolled bonuses, as it was when this context was made. The player may lock it.</summary>
public sealed class ItemOptionContext : AbstractContext, IPingReceiver
{
    private readonly Property<bool> _isEmpty = new(), _isFaved = new();

    public Item? Instance { get; private set; }
    public int Index { get; private set; } = -1;

    public override string ID => Instance?.Id ?? "";

    private OptionData.Option Entry => Instance!.OptionData[Index];

    public void Initialize(Item item, int index)
    {
        (Instance, Index) = (item, index);
        Refresh();
        PingSystem.Listen<ItemOptionFavedEvent>(this, OnFaved);
    }

    public void Deinitialize()
    {
        PingSystem.Unlisten<ItemOptionFavedEvent>(this, OnFaved);
        (Instance, Index) = (null, -1);
    }

    protected override Dictionary<string, object?> GetDictionary()
    {
        var option = Find();
        return new()
        {
            ["NameKey"] = option?.NameKey ?? "",
            ["Value"] = option?.Factor ?? 0f,
            ["TierLevel"] = option?.Tier?.level ?? 0,
            ["IsEmpty"] = _isEmpty,
            ["IsFaved"] = _isFaved,
            ["ToggleFaved"] = (Action)(() => Instance!.SetOptionFav(Index, !Entry.isFaved)),
        };
    }

    private ItemOption? Find() => !string.IsNullOrEmpty(Entry.id) && ItemFactory.Instance.TryFindOption(Entry.id, out var option) ? option : null;

    private void Refresh()
    {
        _isEmpty.Value = Find() == null;
        _isFaved.Value = !_isEmpty.Value && Entry.isFaved;
    }

    private bool OnFaved(ItemOptionFavedEvent e)
    {
        if (e.ItemId != ID) return false;
        Refresh();
        return true;
    }
}
