namespace Stellan.Beta;

/// <summary>One way to upgrade characters.</summary>
public abstract class UICharacterUpgradeDisplayAbstractPanel : AbstractUpgradePanel<Character, CharacterUpgradeType>
{
    /// <summary>Shows the chosen character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    public Character? Character => Chosen;

    protected override string NotSelectedKey => SettingHub.I.Character.notSelectedMsgKey;

    public override void Show(Character? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    /// <summary>Supplies are scarce: those in lanes come first, of them those who still have levels to win. Otherwise the list's order holds.</summary>
    protected static IOrderedEnumerable<Character> PutFightersFirst(List<Character> characters) =>
        characters.OrderByDescending(static c => c.HasSlot).ThenBy(static c => c.HasSlot && DataHub.GameSlotContexts[c.Slot!.Id] is { IsLandDone: true });

    /// <summary>The same, and of those who fight whoever is lowest in level comes first.</summary>
    protected static Character[] SortByNeed(List<Character> characters) => [.. PutFightersFirst(characters).ThenBy(static c => c.HasSlot ? c.Level : 0)];

    /// <summary>Says who has risen with all others.</summary>
    protected static void TellRisen(List<Character> risen)
    {
        if (risen.Count > 0) UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Upgrade.Risen", HeroNames.Join([.. risen.Select(static c => c.Id)])), "");
    }
}
