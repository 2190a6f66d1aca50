namespace Stellan.Beta;

public readonly record struct UICharacterPickRegistry(SceneObject Prefab, Tier tier, string currencyId) : IUICanvasRegistry;

/// <summary>Lets the player choose a character of one tier, for one unit of a currency.</summary>
public sealed class UICharacterPickPopup : AbstractUIPopupCanvas<UICharacterPickPopup, UICharacterPickRegistry>
{
    /// <summary>Number of characters that fit without scrolling, and the number in a row.</summary>
    private const int MostWithoutScrolling = 12, RowLength = 4;

    /// <summary>Grade of the chosen character.</summary>
    private const int Grade = 2;

    /// <summary>The popup's paper, which is lower if there are fewer rows.</summary>
    [Authored(Required = true)] public RectShape window;

    /// <summary>Scrolls the characters.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>Contains the characters.</summary>
    [Authored(Required = true)] public SceneObject container;

    /// <summary>Template of a character who can be chosen.</summary>
    [Authored(Required = true)] public UICharacterPickPopupItem itemPrefab;

    public void OnItemClick(CharacterDefinition characterDefinition)
    {
        if (!IsActive) return;
        new Bargain
        {
            Price = [new CurrencyExpression(Registry.currencyId, 1)],
            Goods = [new CharacterSummonWrapper(characterDefinition, Grade)],
            OnGiven = () =>
            {
                IsActive = false;
                PingSystem.Ping(this, new CharacterSummonComplete("pick", characterDefinition.Id, 1));
            },
        }.Begin();
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        int count = 0;
        foreach (var definition in CharacterFactory.Instance.Definitions.Values)
        {
            if (!definition.isPlayer || definition.tier?.Id != Registry.tier.Id) continue;
            itemPrefab.Copy(container).SetItem(definition);
            count++;
        }
        scrollView.IsVertical = count > MostWithoutScrolling;
        int emptyRows = (MostWithoutScrolling - Math.Clamp(count, 1, MostWithoutScrolling)) / RowLength;
        var grid = container.Get<GridGroup>()!;
        window.Size -= new System.Numerics.Vector2(0, emptyRows * (grid.CellSize.Y + grid.Spacing.Y));
    };
}

/// <summary>A character who can be chosen.</summary>
public sealed class UICharacterPickPopupItem : Component
{
    /// <summary>Provides the character to everything below it.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    public void SetItem(CharacterDefinition characterDefinition) => contextHolder.SetContext(characterDefinition, 0, 0);

    public void OnClick() => Owner.GetAbove<UICharacterPickPopup>()!.OnItemClick(contextHolder.Definition!);
}
