/*
 * Gives expedition tests short ways to open the lobby, pack a roster, set out, answer a question
 * and fight, by using the game's own pages and waiting for what follows. OpenLobby, Pack and
 * SetOut build on each other in this order, and Fight needs a battle page that is open or about to
 * open. Module, Settings and Mode are looked up at each use, so they don't hold on to objects of a
 * game that was restarted.
 */
using Corvane.Halcyte.GameModes;
using Scenes.Game;
using Services;
using Tests.Start;

namespace Tests.Expedition;

/// <summary>Base of tests that go on expeditions as the player does.</summary>
public abstract class ExpeditionTest : GameTest
{
    protected const string Upload = nameof(IBackendTables.UploadCloudSave), Download = nameof(IBackendTables.DownloadCloudSave);

    protected static ProjectManager.RoguelikeModule Module => ProjectManager.I.Roguelike;

    protected static RoguelikeSettings Settings => SettingHub.I.roguelike;

    protected static GameMode? Mode => GameSlotFactory.Instance.Instances[Settings.slot!.Id].Manager;

    /// <summary>
    /// Joins the doors into one text, so that a test can compare them before and after a restart.
    /// </summary>
    protected static string Doors => string.Join(' ', Module.NextRooms!.Select(static r => $"{r.t}{r.vi}{r.el}"));

    protected static void OpenLobby()
    {
        SettingHub.I.UI.OpenRoguelikeLobbyDisplay();
        Until(static () => UIRoguelikeLobbyDisplay.IsValid);
        Run(0.5);
    }

    protected static void Pack(int level)
    {
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Take(12)) GameScene.Own(hero.Id).SetLevel(level);
        Tap("Ways/Bench");
        UntilOpen<UIRoguelikeBenchDisplay>();
        Run(0.5);
        Tap("Buttons/Fill");
        Tap("Buttons/Save");
        Run(0.5);
    }

    /// <summary>Taps a button twice at once.</summary>
    protected static void Twice(Action tap)
    {
        tap();
        tap();
    }

    protected static void PassOverlay()
    {
        Until(static () => World.Find("GoOn") is { IsActive: true }, 20);
        Tap("GoOn");
        Run(0.6);
    }

    protected static void SetOut()
    {
        Twice(UIRoguelikeLobbyDisplay.I!.OnEnterClick);
        PassOverlay();
        UntilOpen<UIRoguelikeStationPopup>();
        Until(static () => World.FindAll<UIRoguelikeStationPopupDeckItem>().Count > 0);
    }

    /// <summary>
    /// Waits for the question first, because it may come only after a call to the server has ended.
    /// </summary>
    protected static void Answer(bool isYes)
    {
        Until(static () => World.Find<UIConfirmPopup>() != null);
        Run(0.5);
        var question = Popup<UIConfirmPopup>();
        if (question.needsButton)
        {
            question.Escape();
            Assert.True(question.IsActive, "the back key must not answer");
        }
        if (isYes) question.OnConfirmButtonClick();
        else question.OnCancelButtonClick();
        Until(static () => World.Find<UIConfirmPopup>() == null);
    }

    /// <summary>
    /// Returns once the battle has been started, so callers wait for its end themselves. A party
    /// that is already chosen is kept.
    /// </summary>
    protected static void Fight()
    {
        UntilOpen<UIRoguelikeBattlePopup>();
        Run(1);
        if (!Module.HasCharacterParty()) Popup<UIRoguelikeBattlePopup>().Owner.GetBelow<UIRoguelikeBattlePopupParty>()!.AutoFillClick();
        Run(0.2);
        Twice(Popup<UIRoguelikeBattlePopup>().OnPlayClick);
    }
}
