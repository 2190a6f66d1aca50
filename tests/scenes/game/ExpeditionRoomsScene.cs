/*
 * An expedition's state is written straight into the Roguelike module, so that its screens can be
 * shown without a fight. Roster, party, rewards and next rooms must be in place before the station
 * opens. The steps then go from the station to the roster, the rest, the rewards and the result,
 * closing what would lie on top.
 */
namespace Scenes.Game;

/// <summary>Shows an expedition between its fights: a rest, all heroes who take part, the rewards of the floors, and the result.</summary>
public sealed class ExpeditionRoomsScene : GameScene
{
    private static readonly string[] Heroes = ["Karrog", "Seren", "Vesper", "Morrow", "Bram", "Nyx"];

    public ExpeditionRoomsScene()
    {
        SignIn();
        var module = ProjectManager.I.Roguelike;
        for (int i = 0; i < Heroes.Length; i++)
        {
            Own(Heroes[i], 20, 1);
            var hero = new RoguelikeCharacterSaveData(Heroes[i]);
            // Health rises with the index to show different bars: Karrog has 0, Seren 0.25, Vesper
            // 0.5.
            hero.SetHealthPercent(i * 0.25f);
            module.SetCharacterRoster(i, hero);
            // Indices 1 to 3 form the party, so Seren, Vesper and Morrow go, and Karrog with his 0
            // health stays out.
            if (i is > 0 and < 4) module.SetCharacterParty(i, hero);
        }
        module.AddRewards([new("Rune", 4), new("TrailMark", 60), new("SunDialDust", 35)]);
        // Kept in a variable because a later step selects this very room.
        var rest = RoguelikeRoomSaveData.CreateRestorationRoom(0);
        module.SetNextRooms(0, [rest, RoguelikeRoomSaveData.CreateResurrectionRoom(0), RoguelikeRoomSaveData.CreateEscapeRoom(0)]);
        AddStep("The station", static () => SettingHub.I.UI.OpenRoguelikeStationPopup(), 1);
        AddStep("All heroes", static () => SettingHub.I.UI.OpenRoguelikeRosterDisplay(), 1);
        AddStep("A rest", () =>
        {
            UIRoguelikeRosterDisplay.I!.OnExitClick();
            rest.Select();
        }, 3.5);
        AddStep("Floor rewards", static () => SettingHub.I.UI.OpenRoguelikeRewardPopup(), 1);
        AddStep("In Korean, brought home", static () =>
        {
            World.Find<UIRoguelikeRewardPopup>()!.OnExitClick();
            // Set before the popup opens, so that its texts are made in Korean.
            Localization.Language = DeviceLanguage.Korean;
            SettingHub.I.UI.OpenRoguelikeResultVictoryPopup([new CurrencyExpression("Rune", 4), new CurrencyExpression("TrailMark", 60)]);
        }, 1);
    }

    protected override bool HasHost => true;
}
