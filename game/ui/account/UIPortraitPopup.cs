using System.Numerics;
using Wendmoor.Fablewick.UI.EventTypes;

namespace Stellan.Beta;

public readonly record struct UIPortraitPopupRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>All portraits, the rarest first. Each hero brings one.</summary>
public sealed class UIPortraitPopup : AbstractUIPopupCanvas<UIPortraitPopup, UIPortraitPopupRegistry>
{
    /// <summary>A copy of it shows each portrait.</summary>
    [Authored(Required = true)] public UIPortraitPopupListItem listItemTemplate;

    /// <summary>The copies are put into it.</summary>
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

    /// <summary>The lower it stands in the list, the lower in the view, which begins with a whole row.</summary>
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
    /// <summary>A look of the portrait.</summary>
    public sealed class View
    {
        /// <summary>Holds the look.</summary>
        [Authored(Required = true)] public SceneObject container;

        /// <summary>Gets what lies behind portraits of the tier.</summary>
        [Authored] public Image? background;

        /// <summary>Gets the face.</summary>
        [Authored(Required = true)] public Image portrait;

        internal void Set(PortraitIconAsset definition)
        {
            portrait.Sprite = definition.image;
            if (background != null) background.Sprite = definition.tier?.background;
        }
    }

    /// <summary>The look while the portrait can't be chosen, and otherwise.</summary>
    [Authored] public View viewOnLocked = new(), viewOnUnlocked = new();

    /// <summary>The player wears it.</summary>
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
