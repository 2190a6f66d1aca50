using System.Numerics;

namespace Autoplay;

// Heroes without a place in a lane whom the game recommends to train.
public sealed partial class Player
{
    /// <summary>
    /// Trains the first of them. The first tap on his page trains him, and the next one gives him the place of a fighting hero.
    /// </summary>
    private void Promote()
    {
        var hero = CharacterFactory.Instance.Instances.Values.FirstOrDefault(static h => HeroProspects.FindTraining(h) != null);
        if (hero == null) return;
        Touch("Buttons/Manager");
        Pick(hero);
        while (!hero.HasSlot && Script.CanTap("Training/Train")) Touch("Training/Train");
        GoHome();
    }

    /// <summary>Selects a hero in a list, which shows only some rows at a time.</summary>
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
