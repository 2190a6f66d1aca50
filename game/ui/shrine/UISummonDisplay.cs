namespace Stellan.Beta;

public readonly record struct UISummonRegistry(SceneObject Prefab, List<CharacterSummonWrapper> Data, Action? Action) : IUICanvasRegistry
{
    public UISummonRegistry(SceneObject prefab, Action? action) : this(prefab, new List<AbstractWrapper>(), action) { }

    public UISummonRegistry(SceneObject prefab, AbstractWrapper wrapper, Action? action) : this(prefab, [wrapper], action) { }

    /// <summary>Creates the parameters from the characters among the things that the player gets.</summary>
    public UISummonRegistry(SceneObject prefab, List<AbstractWrapper> wrappers, Action? action) : this(prefab, [.. wrappers.OfType<CharacterSummonWrapper>()], action) { }
}

/// <summary>Reveals summoned characters.</summary>
public sealed class UISummonDisplay : AbstractRevealDisplay<UISummonDisplay, UISummonRegistry, CharacterSummonWrapper, UISummonDisplayItem>
{
    protected override IReadOnlyList<CharacterSummonWrapper> Wrappers => Registry.Data;

    protected override Action? OnClosed => Registry.Action;

    public static bool IsSkippable(CharacterSummonWrapper wrapper) => CanSkip(wrapper, LevelOf(wrapper));

    protected override int GetTierLevel(CharacterSummonWrapper wrapper) => LevelOf(wrapper);

    private static int LevelOf(CharacterSummonWrapper wrapper) => wrapper.definition?.tier?.level ?? 0;
}

/// <summary>The card for characters of one tier.</summary>
public sealed class UISummonDisplayItem : AbstractDuplicableCard<CharacterSummonWrapper>
{
    /// <summary>Provides the character to the card. When left out, the one on the same object.</summary>
    [Authored] public CharacterContextHolder? contextHolder;

    public CharacterDefinition? Definition => contextHolder!.Definition;

    protected override void OnReset() => contextHolder ??= Get<CharacterContextHolder>();

    protected override void SetContext(CharacterSummonWrapper wrapper) => contextHolder!.SetContext(wrapper.definition, wrapper.grade, 0);
}
