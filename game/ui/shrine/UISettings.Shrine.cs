/*
 * Opens the screens that reveal what was received. Each method gets the screen's prefab from its
 * lazy field through Template, packs it with the wrappers and a callback into a registry, and
 * passes that to the screen's static Open. Callers get the reveal displays back, but not the grant
 * overlay.
 */
namespace Stellan.Beta;

// Screens that show what the player has received.
public sealed partial class UISettings
{
    /// <summary>Reveals summoned characters.</summary>
    [Authored] public Lazy<UISummonDisplay?>? summonDisplay;

    /// <summary>Reveals new weapons and armour.</summary>
    [Authored] public Lazy<UICraftDisplay?>? craftDisplay;

    /// <summary>Reveals what was in the loot box.</summary>
    [Authored] public Lazy<UIFindDisplay?>? findDisplay;

    /// <summary>Shows everything that the player has received.</summary>
    [Authored] public Lazy<UIGrantOverlay?>? grantOverlay;

    public UISummonDisplay OpenSummonDisplay(Action? action) => UISummonDisplay.Open(new UISummonRegistry(Template(summonDisplay), action));

    public UISummonDisplay OpenSummonDisplay(AbstractWrapper wrapper, Action? action) => UISummonDisplay.Open(new UISummonRegistry(Template(summonDisplay), wrapper, action));

    public UISummonDisplay OpenSummonDisplay(List<AbstractWrapper> wrappers, Action? action) => UISummonDisplay.Open(new UISummonRegistry(Template(summonDisplay), wrappers, action));

    /// <summary>
    /// Without wrappers, the first Advance reaches index 0 of 0 cards, so the display closes at
    /// once and still runs the action.
    /// </summary>
    public UICraftDisplay OpenCraftDisplay(Action? action) => UICraftDisplay.Open(new UICraftRegistry(Template(craftDisplay), action));

    public UICraftDisplay OpenCraftDisplay(AbstractWrapper wrapper, Action? action) => UICraftDisplay.Open(new UICraftRegistry(Template(craftDisplay), wrapper, action));

    /// <summary>
    /// The registry keeps only ItemCraftWrapper entries: two characters and one item give one card,
    /// and the skip area then appears only if that item can be skipped.
    /// </summary>
    public UICraftDisplay OpenCraftDisplay(List<AbstractWrapper> wrappers, Action? action) => UICraftDisplay.Open(new UICraftRegistry(Template(craftDisplay), wrappers, action));

    public UIFindDisplay OpenFindDisplay(List<AbstractWrapper> wrappers, Action? action) => UIFindDisplay.Open(new UIFindRegistry(Template(findDisplay), wrappers, action));

    public void OpenGrantOverlay(AbstractWrapper wrapper, Action? onFinish) => UIGrantOverlay.Open(new UIGrantRegistry(Template(grantOverlay), wrapper, onFinish));

    public void OpenGrantOverlay(List<AbstractWrapper> wrappers, Action? onFinish) => UIGrantOverlay.Open(new UIGrantRegistry(Template(grantOverlay), wrappers, onFinish));
}
