using System.Numerics;

namespace Autoplay;

// Heroes who stand aside, and whom the game calls worth training.
public sealed partial class Player
{
    /// <summary>Raises one of them until he outdoes the one that he is measured by, and gives him that place.</summary>
    private void Promote()
    {
        var hero = CharacterFactory.Instance.Instances.Values.FirstOrDefault(static h => HeroProspects.FindRival(h) != null);
        if (hero == null || HeroProspects.FindRival(hero) is not { Slot: { } lane } rival || Lanes().Find(c => c.GameSlot == lane) is not { } card) return;
        while (CanRise())
        {
            Touch("Buttons/Manager");
            Pick(hero);
            while (CanRise() && CharacterLevelUpTools.CanLevelUp(hero, out _)) _script.Tap("LevelUp");
            if (CanRise())
            {
                Touch("Upgrades/Limit");
                Touch("Raise/Can");
            }
            GoHome();
        }
        if (hero.BattleScore <= rival.BattleScore) return;
        Open(card);
        Touch($"Place{lane.CharacterIds.ToList().IndexOf(rival.Id)}/Hero");
        Pick(hero);
        CloseAll();

        bool CanRise() => hero.BattleScore <= rival.BattleScore && (CharacterLevelUpTools.CanLevelUp(hero, out _) || CharacterLimitLevelUpTools.CanLimitLevelUp(hero));
    }

    /// <summary>From a list of heroes, which shows some rows at a time.</summary>
    private void Pick(Character hero)
    {
        for (int page = 0; page < CharacterFactory.Instance.Instances.Count; page++)
        {
            if (World.FindAll<CharacterContextHolder>().Find(c => c.Character == hero && Pointer.FindPoint(c.Owner) != null) is { } cell)
            {
                Touch("Hero", cell.Owner);
                return;
            }
            _script.Drag("Heroes", new Vector2(0, RowsHeight));
            _script.Wait(SecondsToOpen);
        }
        throw new ScriptException($"{hero.Id} isn't in the list");
    }
}
