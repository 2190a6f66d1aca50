using System.Numerics;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Beta;

public readonly record struct UIPortraitPopupRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lists all portraits, beginning with the rarest. Each hero unlocks one.</summary>
public sealed class UIPortraitPopup : AbstractUIPopupCanvas<UIPortraitPopup, UIPortraitPopupRegistry>
{
    /// <summary>Template of a portrait in the list.</summary>
    [Authored(Required = true)] public UIPortraitPopupListItem listItemTemplate;

    /// <summary>Contains the portraits.</summary>
    [Authored(Required = true)] public SceneObject listItemContainer;

    private readonly List<UIPortraitPopupListItem> _listItems = [];

    public void Refresh()
    {
        foreach (var item in _listItems) item.Refresh();
    }

    protected override void ConstructPopup()
    {
        Listen<AccountChangedEvent>(_ => OnChanged());
        Listen<CharacterCreatedEvent>(_ => OnChanged());
        launchAction += () =>
        {
            foreach (var portrait in App.Instance.AccountData.PortraitIcons.OrderByDescending(static p => p.tier?.level ?? 0))
            {
                var item = listItemTemplate.Copy(listItemContainer);
                item.Initialize(portrait);
                _listItems.Add(item);
            }
            Refresh();
            if (_listItems.Find(static i => i.selectedMark.ActiveSelf) is { } chosen) Reveal((RectShape)chosen.Transform);
        };
    }

    /// <summary>
    /// Scrolls to a portrait, so that the view begins with a whole row. The lower the portrait is in the list, the lower it is in the view.
    /// </summary>
    private void Reveal(RectShape item)
    {
        var (scroll, all, grid) = (listItemContainer.GetAbove<ScrollView>()!, (RectShape)listItemContainer.Transform, listItemContainer.Get<GridGroup>()!);
        float row = grid.CellSize.Y + grid.Spacing.Y, hidden = all.Rect.Height - scroll.Viewport.Rect.Height;
        if (hidden <= 0) return;
        float place = (item.WorldRect.Y - all.WorldRect.Y) / (all.WorldRect.Height - item.WorldRect.Height);
        scroll.NormalisedPosition = new Vector2(0, MathF.Round(place * hidden / row) * row / hidden);
    }

    private bool OnChanged()
    {
        if (IsActive) Refresh();
        return IsActive;
    }
}

/// <summary>A portrait that can be chosen.</summary>
public sealed class UIPortraitPopupListItem : Component
{
    /// <summary>One of the portrait's looks.</summary>
    public sealed class View
    {
        /// <summary>Contains the look.</summary>
        [Authored(Required = true)] public SceneObject container;

        /// <summary>Shows the background for the portrait's tier.</summary>
        [Authored] public Image? background;

        /// <summary>Shows the portrait.</summary>
        [Authored(Required = true)] public Image portrait;

        internal void Set(PortraitIconAsset definition)
        {
            portrait.Sprite = definition.image;
            if (background != null) background.Sprite = definition.tier?.background;
        }
    }

    /// <summary>Looks while the portrait is locked, and otherwise.</summary>
    [Authored] public View viewOnLocked = new(), viewOnUnlocked = new();

    /// <summary>Shown if this is the player's portrait.</summary>
    [Authored(Required = true)] public SceneObject selectedMark;

    private PortraitIconAsset _definition = null!;

    public void Initialize(PortraitIconAsset definition)
    {
        _definition = definition;
        viewOnLocked.Set(definition);
        viewOnUnlocked.Set(definition);
    }

    public void Refresh()
    {
        bool isUnlocked = _definition.IsUnlocked;
        viewOnLocked.container.ActiveSelf = !isUnlocked;
        viewOnUnlocked.container.ActiveSelf = isUnlocked;
        selectedMark.ActiveSelf = _definition.IsSelected;
    }

    public void Select()
    {
        if (_definition.IsUnlocked) App.Instance.AccountData.SetLocalPlayerPortraitName(_definition.Id);
        else UIMessageOverlay.ShowRefusal(_definition.notUnlockedMessageKey);
    }
}
