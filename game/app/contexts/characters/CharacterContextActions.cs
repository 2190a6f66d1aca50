/*
 * Supplies the commands that a screen can run on a character, stored as Action values under fixed
 * names. The commands read Instance and Definition when they run, not when the dictionary is
 * filled. Those that open a detail or skill popup fall back to the definition when there is no
 * owned character, while favouring, upgrading and refunding need one. Upgrades and the refund go
 * through Upgrades.Try, which receives the tool method and the character.
 */
using Corvane.EngineTools.LocalizationSystem;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Wendmoor.Fablewick;

namespace Stellan.DataBind;

public sealed partial class CharacterContext
{
    private static UISettings Screens => SettingHub.I.UI;

    private void AddActions(Dictionary<string, object?> entries)
    {
        // Needs an owned character, because the favourite mark is read from and written to
        // Instance.
        entries["ToggleIsFaved"] = (Action)(() => Instance!.SetFaved(!Instance.IsFaved));
        entries["LevelUp"] = (Action)(() => Upgrades.Try(CharacterLevelUpTools.TryLevelUp, Instance!));
        entries["Refund"] = (Action)Refund;
        entries["LimitLevelUp"] = (Action)(() => Upgrades.Try(CharacterLimitLevelUpTools.TryLimitLevelUp, Instance!));
        entries["ElementLevelUp"] = (Action)(() => Upgrades.Try(CharacterElementLevelUpTools.TryElementLevelUp, Instance!));
        entries["OpenDetail"] = (Action)OpenDetail;
        entries["OpenSimpleDetail"] = (Action)(() => Screens.OpenCharacterSimpleDetail(Definition));
        entries["OpenSkillPopup"] = (Action)OpenSkillPopup;
        entries["OpenItemDetail"] = (Action)OpenItemDetail;
        // Searches the collectibles at each click for the first one whose target has this
        // character's id. The popup is given null when none matches.
        entries["OpenCollectibleDetail"] = (Action)(() => Screens.OpenCollectibleDetailPopup(CollectibleFactory.Instance.Instances.Values.FirstOrDefault(c => c.Definition.target?.Id == ID)));
        entries["OpenRefund"] = (Action)OpenRefund;
        entries["OpenGradeUpgrade"] = (Action)(() => OpenUpgrade(CharacterUpgradeType.GradeLevel));
        entries["OpenSkillUpgrade"] = (Action)(() => OpenUpgrade(CharacterUpgradeType.SkillLevel));
        entries["OpenLimitUpgrade"] = (Action)(() => OpenUpgrade(CharacterUpgradeType.LimitLevel));
        entries["OpenElementUpgrade"] = (Action)(() => OpenUpgrade(CharacterUpgradeType.ElementLevel));
    }

    /// <summary>
    /// Passes Instance on even when it is null, unlike the methods below, which choose another
    /// screen.
    /// </summary>
    private void OpenUpgrade(CharacterUpgradeType type) => Screens.OpenCharacterUpgradeDisplay(type, Instance);

    private void OpenDetail()
    {
        if (Instance != null) Screens.OpenCharacterDetailPopup(Instance, null);
        else Screens.OpenCharacterSimpleDetail(Definition);
    }

    private void OpenSkillPopup()
    {
        if (Instance != null) Screens.OpenCharacterSkillPopup(Instance);
        else Screens.OpenCharacterSkillPopup(Definition);
    }

    private void OpenItemDetail()
    {
        if (Instance != null) Screens.OpenItemDetailPopup(Instance);
        else Screens.OpenItemDetailPopup(Definition);
    }

    private void OpenRefund()
    {
        // A character without levels has nothing to give back, so the player gets a message
        // instead of the popup.
        if (Instance!.HasAnyLevels()) Screens.OpenCharacterRefundPopup(Instance!);
        else UIMessageOverlay.ShowRefusal(CharacterLevelUpTools.HasNoLevelMessageKey(Instance));
    }

    /// <summary>Asks first when the purse can't hold all that comes back.</summary>
    private void Refund()
    {
        CharacterLevelUpTools.GetLevelUpCurrency(Instance, out var currency);
        // Added as long, because two large int amounts would wrap round to a negative sum and pass
        // the check below.
        long sum = (long)currency!.Amount + CharacterLevelUpTools.GetLevelRefundAmount(Instance!);
        int limit = currency.Definition.amountLimitHard;
        // A limit below 1 means that only the range of int counts. With 900 held and 150 coming
        // back, a limit of 1000 leads to the question, while a limit of 0 or 2000 refunds at once.
        if (sum <= int.MaxValue && (limit < 1 || sum < limit)) Take();
        else
        {
            var settings = SettingHub.I.Currency;
            Screens.OpenConfirmPopup(Localization.Get(settings.hardLimitWarningTitleKey), Localization.Get(settings.hardLimitWarningMsgKey), Take, null, false);
        }

        // Runs directly when the sum fits, and otherwise as the callback of the confirm popup, so
        // both ways refund alike.
        void Take() => Upgrades.Try(CharacterLevelUpTools.TryLevelRefund, Instance!);
    }
}
