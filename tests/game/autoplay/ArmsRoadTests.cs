/*
 * Plays a new player's first weapon through the real interface, with scripted taps between direct
 * checks of the item and its owner. The first run makes the weapon, then raises its level, limit
 * and grade and draws its options, each step needing what the one before it left. The second run
 * opens the same folder after World.Reset and must find the payment and the options as they were.
 * Script drives the game, while the factories and GameScene are used to read results and hand out
 * materials.
 */
using Autoplay;
using Scenes.Game;

namespace Tests.Autoplay;

/// <summary>A new player's first weapon in the real game: missing, made, grown in every way, and the same after a crash.</summary>
public sealed class ArmsRoadTests : WorldTest
{
    private const string Leave = "key Escape\nwait 0.4\n";

    private readonly string _folder = Directory.CreateTempSubdirectory("arms").FullName;

    /// <summary>
    /// Looked up at each access and null until the item exists, so the same property serves the
    /// missing blade, the new one and the one loaded by the second run.
    /// </summary>
    private static Item? Blade => ItemFactory.Instance.Instances.GetValueOrDefault("FirstBlade");

    /// <summary>
    /// Also read anew each time, so a test has to keep the earlier value in a local before it can
    /// compare.
    /// </summary>
    private static int Score => CharacterFactory.Instance.Instances["Bram"].BattleScore;

    [Fact]
    public void A_missing_weapon_is_made_grows_and_survives_a_crash_amid_its_new_options()
    {
        int runes;
        string options;
        using (var game = new GameRun(_folder, seed: 1))
        {
            var script = new Script(game.Host);
            void Play(string lines) => script.Play(new StringReader(lines));

            Play("home");
            Play("""
                wait 2
                tap Buttons/Manager
                until ManagerWindow 5
                wait 0.5
                tap Item 00/A/Hero
                until CharacterDetail 5
                wait 0.5
                tap Items/Weapon
                until ItemDetail 5
                wait 0.5
                tap Weapon/Missing/Make
                until Equipment 5
                wait 0.5
                """);
            GameScene.Give("Gem", 100_000);
            int score = Score;
            // One round of Ten need not bring FirstBlade, so rounds repeat until it exists. The
            // gems given above must last for all of them.
            while (Blade == null)
            {
                Play("tap Weapon/Buttons/Ten\nuntil Answers/Confirm 5\ntap Answers/Confirm\nuntil CraftDisplay 10\nwait 1");
                while (Script.Sees("CraftDisplay") || Script.Sees("GrantOverlay")) Play(Leave);
            }
            Play("wait 0.2");
            Assert.True(Score > score);

            // In the game, the mine brings these materials later.
            foreach (string id in new[] { "Ore", "WeaponParts", "FighterBook", "BramSoul", "Rune" }) GameScene.Give(id, 5000);
            // Taken again after the blade has been made, so that the next comparison measures
            // levelling alone.
            score = Score;
            Play(Leave + "tap Item 00/A/Hero\nuntil CharacterDetail 5\nwait 0.5\ntap Items/Weapon\nuntil ItemDetail 5\nwait 0.5\ntap Weapon/Owned/LevelUp\nwait 0.3");
            // A single tap must give one level only. Holding the same button for three seconds
            // then has to reach the most that LevelMost allows at this limit.
            Assert.Equal(1, Blade.Level);
            Play("hold Weapon/Owned/LevelUp 3\nwait 0.5");
            Assert.Equal(ItemLevelUpTools.LevelMost(Blade), Blade.Level);
            Assert.True(Score > score);
            Play("""
                tap Weapon/Owned/Upgrades/Limit
                until ItemUpgrade 5
                wait 0.5
                tap Limit/Body/Next/Raise
                tap GradeTab
                tap Grade/Body/Next/Raise
                tap OptionsTab
                wait 0.3
                tap Auto/On
                tap Body/Draw
                wait 0.1
                """);
            Assert.Equal((1, 1), (Blade.LimitLevel, Blade.Grade));
            // One draw must leave exactly one option, whose tier is 3 or 4.
            Assert.InRange(Assert.Single(Blade.Options).Tier!.level, 3, 4);
            // The payment and the drawn options are saved together, before the options are revealed.
            Play("wait 0.5");
            (runes, options) = (CurrencyTools.GetAmount(CurrencyFactory.Instance.Definitions["Rune"]), Blade.OptionString);
            // Shows that the draw was paid for. Otherwise equal amounts after the restart would
            // prove little.
            Assert.True(runes < 5000);
        }
        World.Reset();
        using (var game = new GameRun(_folder, seed: 2))
        {
            new Script(game.Host).Play(new StringReader("home"));
            // This run has another seed, so equal options point to what the first run saved and
            // not to a repeated draw.
            Assert.Equal((runes, options), (CurrencyTools.GetAmount(CurrencyFactory.Instance.Definitions["Rune"]), Blade!.OptionString));
        }
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
