using System.Numerics;

namespace Autoplay;

// Heroes who stand aside, and whom the game calls worth training.
public sealed partial class Player
{
    /// <summary>One tap on his page trains the first of them past someone who fights, the next gives him that place.</summary>
    private void Promote()
    {
        var hero = CharacterFactory.Instance.Instances.Values.FirstOrDefault(static h => HeroProspects.FindTraining(h) != null);
        if (hero == null) return;
        Touch("Buttons/Manager");
        Pick(hero);
        while (!hero.HasSlot && Script.CanTap("Training/Train")) Touch("Training/Train");
        GoHome();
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
