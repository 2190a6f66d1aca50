using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

public readonly record struct UIToursRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The home screen, with a card for every lane in which a party fights by itself.</summary>
public sealed class UIToursWindow : AbstractUIWindowCanvas<UIToursWindow, UIToursRegistry>
{
    private const double CardPause = 0.5;

    /// <summary>Contains the cards.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>The template of the cards, which is copied for each lane.</summary>
    [Authored(Required = true)] public UIToursWindowItem item;

    /// <summary>Opens the chat. Hidden while the player has turned off the chat.</summary>
    [Authored] public SceneObject? chat;

    private List<UIToursWindowItem> _items = [];
    private UIScrollViewContentSnapper _snapper = null!;

    static UIToursWindow() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether the home screen is open.</summary>
    public static bool IsValid { get; private set; }

    /// <summary>
    /// Whether all lanes have their card. The last one may be missing, because it appears before the player can scroll there.
    /// </summary>
    public static bool IsFilled => IsValid && I!._items.Count >= SettingHub.I.GameSlot.tours.Length - 1;

    /// <summary>The cards, in the order of the lanes.</summary>
    public IReadOnlyList<UIToursWindowItem> Cards => _items;

    public override bool IsEventDisposable => false;

    /// <summary>Scrolls to the card with the given index, or to the nearest one if there is none.</summary>
    public void Focus(int index)
    {
        if (_items.Count > 0) _snapper.MoveRequest(_items[Math.Clamp(index, 0, _items.Count - 1)].Rect, UIScrollViewContentSnapper.SnappingType.Elastic);
    }

    public void UseChat(bool value)
    {
        if (chat != null) chat.ActiveSelf = value;
    }

    /// <summary>Asks whether to leave the game. Everything is saved before it ends.</summary>
    public override bool Escape()
    {
        var app = SettingHub.I.App;
        SettingHub.I.UI.OpenConfirmPopup(Localization.Get(app.exitTitleKey), Localization.Get(app.exitMessageKey), Quit, null, false, "Answer.Leave", "Answer.Stay");
        return true;
    }

    protected override void ConstructWindow()
    {
        initializeAction += () => _snapper = scrollView.Owner.Add<UIScrollViewContentSnapper>();
        activateAction += static () => IsValid = true;
        deactivateAction += static () => IsValid = false;
        launchAction += () =>
        {
            UseChat(ProjectManager.I.Preferences.UseChat);
            StartRoutine(GameSlotRoutine());
        };
    }

    private static void Quit()
    {
        PingSystem.Ping(ProjectManager.I.UI, new UILoadActivateRequest("", 0));
        BackEndTransactionManager.Instance.FlushAll(static _ => CopyKeeper.KeepLast(App.Instance.Quit));
    }

    private IEnumerator<Wait?> GameSlotRoutine()
    {
        _items.RemoveAll(static i => !i.Exists);
        yield return null;
        foreach (var definition in SettingHub.I.GameSlot.tours)
        {
            if (_items.Exists(i => i.GameSlotDefinition?.Id == definition.Id)) continue;
            var card = item.Copy(scrollView.Content!.Owner);
            card.Initialize(definition);
            _items.Add(card);
            yield return Wait.Seconds(CardPause);
        }
        _items = [.. _items.OrderBy(static i => i.Index)];
        foreach (var card in _items) card.Owner.SiblingIndex = int.MaxValue;
    }
}
