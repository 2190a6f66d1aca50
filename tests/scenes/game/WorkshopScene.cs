/*
 * Gives the player materials, opens Bram's missing weapon and crafts ten, then goes through level,
 * grade, limit and options by tapping the workshop's tabs and buttons. The steps depend on the
 * display and tab left open by the one before, and the later ones reach the chosen item through
 * UIItemUpgradeDisplay.I. Some steps set the item's values directly to reach a state that tapping
 * would take long to produce. Tap and Hold both look up their target with Find, which throws for a
 * missing name.
 */
namespace Scenes.Game;

/// <summary>
/// Shows the workshop with its server: a missing weapon is crafted and upgraded in every way, and its owner becomes stronger with it.
/// </summary>
public sealed class WorkshopScene : GameScene
{
    public WorkshopScene()
    {
        SignIn();
        foreach (string id in new[] { "Ore", "WeaponParts", "ArmorParts", "Rune", "BramSoul", "FighterBook", "Gem" }) Give(id, 5000);
        AddStep("Home", () => Step(1));
        AddStep("A missing weapon", () => Screens.OpenItemDetailPopup(Own("Bram")));
        AddStep("The anvil", () => Tap("Weapon/Missing/Make"));
        AddStep("Ten weapons", () => Tap("Weapon/Buttons/Ten"));
        // Calls the popup's handler directly, so the confirmation must have been opened by the
        // step before.
        AddStep("For gems", static () => World.Find<UIConfirmPopup>()!.OnConfirmButtonClick(), 1.5);
        AddStep("Seen", () => TapAway<UICraftDisplay>());
        AddStep("All that came", () => TapAway<UIGrantOverlay>());
        AddStep("To order", () => Tap("WishTab"));
        AddStep("All arms", () =>
        {
            // The ten crafted weapons may already include some of these, so Make skips an id that
            // is owned.
            foreach (string id in new[] { "FirstBlade", "TideBow", "EmberStaff", "StarHat", "BarkVest", "LeafCrown", "RoyalRust", "HushDaggers", "SwanMail" }) Make(id);
            Tap("ListTab");
        });
        AddStep("Bram's again", () =>
        {
            UIEquipmentDisplay.I!.OnExitClick();
            // Lets the closed display go before the details are opened again.
            Step(0.5);
            Screens.OpenItemDetailPopup(Own("Bram"));
        });
        AddStep("Held", () => Hold("Weapon/Owned/LevelUp", 1.5));
        AddStep("Grade", () => Tap("Weapon/Owned/Upgrades/Grade"));
        AddStep("Raised", () => Tap("Grade/Body/Next/Raise"));
        AddStep("Limit", () => Tap("LimitTab"));
        AddStep("Limit raised", () => Tap("Limit/Body/Next/Raise"));
        AddStep("All limits", () => Tap("Raise/All"));
        // Declines the question, so the limits aren't all raised and the item keeps room for the
        // steps that follow.
        AddStep("Not all", () => Tap("Answers/Cancel"));
        AddStep("Options", () => Tap("OptionsTab"));
        AddStep("Drawn", () => Tap("Options/Body/Draw"), 0.05);
        AddStep("A filter", () => Tap("Tools/Choose"));
        AddStep("No filter", () => Tap("Filter/Window/Buttons/Done"));
        AddStep("A good option", () =>
        {
            // The good options are set before the draw, so that drawing over them raises the
            // question which the next step declines.
            UIItemUpgradeDisplay.I!.Item!.SetGrade(5);
            UIItemUpgradeDisplay.I.Item.SetOptions(["Power10", "Speed3", "Health6"]);
            Tap("Options/Body/Draw");
        });
        AddStep("Not that", () => Tap("Answers/Cancel"));
        AddStep("Kept", () => Tap("First/Open/Full/Keep"));
        AddStep("At the end", () =>
        {
            var item = UIItemUpgradeDisplay.I!.Item!;
            // Grade, limit and level are set in this order because each maximum is asked of the
            // item as it then is. A maximum that depends on an earlier value sees the final one.
            item.SetGrade(6);
            item.SetLimitLevel(ItemLimitLevelUpTools.LimitLevelMax(item));
            item.SetLevel(ItemLevelUpTools.LevelMax(item));
            Tap("GradeTab");
        });
        AddStep("No limit either", () => Tap("LimitTab"));
    }

    protected override bool HasHost => true;

    private static void Make(string id)
    {
        if (!ItemFactory.Instance.Instances.ContainsKey(id)) ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions[id].CreateSaveData(0, 0), out _);
    }

    private static SceneObject Find(string name) => World.Find(name) ?? throw new InvalidOperationException($"There is no {name}");

    private static void Tap(string name)
    {
        if (!Pointer.Tap(Find(name))) throw new InvalidOperationException($"{name} can't be reached");
    }

    /// <summary>
    /// Step lets the same time pass that the pointer is held, so the hold plays out before the
    /// action returns. For the level button that is 1.5 for both.
    /// </summary>
    private void Hold(string name, double seconds)
    {
        Pointer.Hold(Find(name), seconds);
        Step(seconds);
    }
}
