using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.FactoryTypes;
using Corvane.Halcyte.GameModes;
using Engine;
using Stellan.Beta;
using Wendmoor.Fablewick;

namespace Autoplay;

// Trials: the way on first, then whatever a key can still bring today.
public sealed partial class Player
{
    private const double LongestTrial = 150;

    /// <summary>A try is worth it with this part of the score that is advised.</summary>
    private const float Courage = 0.9f;

    /// <summary>The stages in the order in which a sensible player thinks of them, with their places on the map.</summary>
    private static readonly (string Stage, string Place)[] Trials =
    [
        ("OverseerStage", "Overseer"), ("InvasionStage", "Invasion"), ("GoldStage", "Gold"), ("SanctumStage", "Sanctum"), ("HallStage", "Hall"), ("MineStage", "Mine"),
    ];

    private static int BestScore => CharacterFactory.Instance.Instances.Values.Select(static c => c.BattleScore).OrderDescending().Take(4).Sum();

    /// <summary>One trial, or the rewards of one that was won before.</summary>
    private void Challenge()
    {
        foreach (var (id, place) in Trials)
        {
            var stage = GameStageFactory.Instance.Instances[id];
            var level = stage.Definition.GetLevel(stage.LevelMax);
            if (!IsOpen(place) || !level.HasPermission() || (!level.HasEnteringFee() && stage.IsCleared)) continue;
            bool canWin = level.RecommendedBattleScore * Courage <= BestScore;
            if (!canWin && (stage.LevelCleared < 0 || !level.HasEnteringFee())) continue;
            GoTo(place);
            if (canWin) Fight();
            else Collect();
            CloseAll();
            Touch("Buttons/Tours");
            return;
        }
    }

    private static bool IsOpen(string place) => ProjectManager.I.UI is var locks && place switch
    {
        "Gold" => locks.IsGoldUnlocked,
        "Sanctum" => locks.IsSanctumUnlocked,
        "Hall" => locks.IsHallUnlocked,
        "Mine" => locks.IsMineUnlocked,
        _ => true,
    };

    private void GoTo(string place)
    {
        Touch("Buttons/World");
        UIWorldWindow.I!.MoveToUniqueNode(Enum.Parse<UIWorldUniqueNode.ItemType>(place));
        _script.Wait(1);
        Touch(Script.Sees($"{place}/TrialNode") ? $"{place}/TrialNode" : $"{place}/Name/Open");
    }

    private void Fight()
    {
        if (!Script.Sees("Paper/Challenge")) Touch("Paper/Start");
        Touch("FillBox/Fill");
        if (World.Find<UIAutoFillConfirmPopup>() is { } question) Touch("Buttons/Confirm", question.Owner);
        Touch("Paper/Challenge");
        double end = Clock.Seconds + LongestTrial;
        while (World.Find<UITrialPopup>() != null)
        {
            if (Clock.Seconds > end) throw new ScriptException("a trial doesn't end");
            _script.Wait(0.5);
        }
    }

    /// <summary>All keys for the highest level that was won.</summary>
    private void Collect()
    {
        Touch("Levels/Previous");
        Touch("Collect/Can");
        Touch("Count/Max");
        Touch("Pay/Can");
        _script.Wait(1);
    }
}
