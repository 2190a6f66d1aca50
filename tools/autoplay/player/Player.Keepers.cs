namespace Autoplay;

// Places of the far lands that pay the player for holding them.
public sealed partial class Player
{
    private const int FarPage = 1;

    /// <summary>Fights the next keeper, and sends a free hero to each place that is held.</summary>
    public void HoldPlaces()
    {
        var keepers = GameStageFactory.Instance.Instances["KeeperStage"];
        if (!keepers.IsUnlocked || !GameStageFactory.Instance.Instances["LanternWood"].IsUnlocked) return;
        foreach (var node in NodeFactory.Instance.Instances.Values)
        {
            if (!node.IsUnlocked) continue;
            if (!node.IsConquered)
            {
                var level = keepers.Definition.GetLevel(keepers.LevelMax);
                if (!Dares(level)) continue;
                TouchPlace($"{node.Id}/Open");
                Fight();
                if (keepers.LevelCleared < level.StageLevel) Lost[(keepers.Id, level.StageLevel)] = BestScore;
                GoHome();
            }
            if (!node.IsConquered || node.HasCharacters || FindGuest() is not { } guest) continue;
            TouchPlace($"{node.Id}/Held");
            Touch("Hero", World.FindAll<UICharacterSelectItem>().First(i => i.contextHolder!.Character == guest).Owner);
            GoHome();
        }
    }

    /// <summary>
    /// Returns the free hero with the highest grade, because grades pay most. Heroes of the lanes would be missing there.
    /// </summary>
    private static Character? FindGuest() =>
        CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).OrderByDescending(static c => c.Grade).ThenBy(static c => c.Tier!.level).FirstOrDefault();

    private void TouchPlace(string name)
    {
        Touch("Buttons/World");
        UIWorldWindow.I!.MoveDimension(FarPage);
        _script.Wait(1);
        UIWorldWindow.I!.MoveRequest((RectShape)World.Find(name)!.Transform, UIScrollViewContentSnapper.SnappingType.Instant);
        _script.Wait(SecondsToOpen);
        Touch(name);
    }
}
