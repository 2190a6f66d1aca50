namespace Wendmoor.Fablewick.UI.Views;

public interface IGameStageModifierViewContainer
{
    bool HasModifierView { get; }
    GameStageModifierView ModifierView { get; }
}

public interface IGameStageTipViewContainer
{
    bool HasTipView { get; }
    GameStageTipView TipView { get; }
}

public interface IGameSlotRosterViewContainer
{
    bool HasRosterView { get; }
    GameSlotRosterView RosterView { get; }
}

/// <summary>Shows a stage's rules, one at a time.</summary>
public sealed class GameStageModifierView : Component
{
    /// <summary>Object that is visible if there are rules.</summary>
    [Authored(Required = true)] public SceneObject container;

    /// <summary>Which parts the template has: the icon, the name, the description.</summary>
    [Authored] public bool hasIcon, hasName, hasDescription;

    /// <summary>Shows the rule's icon.</summary>
    [Authored(Required = true)] public Image iconImage;

    /// <summary>Show the rule's name and its effect.</summary>
    [Authored(Required = true)] public Label nameLabel, descLabel;

    private AbstractDamageModifier[] listItems = [];

    public int index { get; private set; }

    public void Show(IEnumerable<AbstractDamageModifier> modifiers)
    {
        container.ActiveSelf = true;
        listItems = [.. modifiers];
        Show(0);
    }

    /// <summary>Shows the rule at this index. The first one follows after the last one, and the other way round.</summary>
    public void Show(int value)
    {
        if (listItems.Length == 0) return;
        index = Carousel.Wrap(value, listItems.Length);
        var shown = listItems[index];
        if (hasIcon) iconImage.Sprite = shown.Icon;
        if (hasName) nameLabel.Text = Localization.Get(shown.NameKey);
        if (hasDescription) descLabel.Text = Localization.Get(shown.DescKey);
    }

    public void Next() => Show(index + 1);

    public void Hide() => container.ActiveSelf = false;
}

/// <summary>Shows tips for a stage without rules, one at a time.</summary>
public sealed class GameStageTipView : Component
{
    /// <summary>Object that is visible if there are tips.</summary>
    [Authored(Required = true)] public SceneObject container;

    /// <summary>An object for each tip.</summary>
    [Authored] public SceneObject[] listItems = [];

    public int index { get; private set; }

    public void Show()
    {
        container.ActiveSelf = true;
        Show(0);
    }

    /// <summary>Shows the tip at this index. The first one follows after the last one, and the other way round.</summary>
    public void Show(int value)
    {
        if (listItems.Length == 0) return;
        index = Carousel.Wrap(value, listItems.Length);
        for (int i = 0; i < listItems.Length; i++) listItems[i].ActiveSelf = i == index;
    }

    public void Next() => Show(index + 1);

    public void Hide() => container.ActiveSelf = false;
}

/// <summary>Shows the characters of a party side by side.</summary>
public sealed class GameSlotRosterView : Component
{
    /// <summary>The places of the party.</summary>
    [Authored] public GameSlotRosterViewListItem[] listItems = [];

    public void Refresh(string[] characterIds)
    {
        for (int i = 0; i < listItems.Length; i++) listItems[i].Initialize(i < characterIds.Length ? characterIds[i] : null);
    }
}

/// <summary>A place of a party. Shows a copy of the figure that has the character's name.</summary>
public sealed class GameSlotRosterViewListItem : Component
{
    /// <summary>Name of the figure's first animation. If it is left out, the figure begins with its own default.</summary>
    [Authored] public string initialAnimationStateName = "";

    /// <summary>The characters' figures, named by their ids.</summary>
    [Authored] public SceneObject[] prefabs = [];

    /// <summary>Object to which the figure is added.</summary>
    [Authored(Required = true)] public SceneObject pivot;

    public void Initialize(string? name)
    {
        pivot.DestroyChildren();
        var figure = Array.Find(prefabs, p => p.Name == name)?.Copy(pivot);
        if (initialAnimationStateName.Length > 0) figure?.Get<Animator>()?.Play(initialAnimationStateName);
    }
}

public static class GameStageModifierViewExtensions
{
    public static void RefreshModifierView(this IGameStageModifierViewContainer container, GameStageLevel? level)
    {
        if (!container.HasModifierView) return;
        if (level is { HasModifiers: true }) container.ModifierView.Show(level.Modifiers!.OfType<AbstractDamageModifier>());
        else container.ModifierView.Hide();
    }
}

public static class GameStageTipViewExtensions
{
    /// <summary>Shows tips only for a stage without rules, because both use the same place.</summary>
    public static void RefreshTipView(this IGameStageTipViewContainer container, GameStageLevel? level)
    {
        if (!container.HasTipView) return;
        if (level is { HasModifiers: false }) container.TipView.Show();
        else container.TipView.Hide();
    }
}

public static class GameSlotRosterViewExtensions
{
    public static void RefreshRosterView(this IGameSlotRosterViewContainer container, string[] characterIds)
    {
        if (container.HasRosterView) container.RosterView.Refresh(characterIds);
    }
}

internal static class Carousel
{
    public static int Wrap(int index, int count) => (index % count + count) % count;
}
