namespace Stellan.Beta;

/// <summary>Names the steps that make a party stronger, and opens the pages on which the player can take them.</summary>
public static class RiseWords
{
    /// <summary>
    /// Longest time that is told in days. New heroes come in the meantime, so that a longer one can't be predicted exactly.
    /// </summary>
    private const int MostDays = 14;

    extension(PartyRise step)
    {
        public string Name => step.Describe(step.Levels > 1 ? $"{step.Kind}s" : $"{step.Kind}");

        /// <summary>The name, without how many levels an item rises.</summary>
        public string ShortName => step is { Thing: Item, Riser: not null } ? step.Describe("ItemLevel") : step.Name;

        /// <summary>
        /// Opens the page on which the step can be bought. If the player has to fetch something first, opens the level that pays it, over the
        /// current page.
        /// </summary>
        public void Open()
        {
            var (screens, hero, item) = (SettingHub.I.UI, step.Riser!, step.Thing as Item);
            FetchedSupplies.Begin(step);
            switch (step.Kind)
            {
                case var _ when step.Source is { } source: screens.OpenSectorDisplay(source.Sector, source.Level.StageLevel); break;
                case RiseKind.Level: screens.OpenCharacterDetailPopup(hero, null); break;
                case RiseKind.Limit: screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, hero); break;
                case RiseKind.Grade: screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, hero); break;
                case RiseKind.Skill: screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, hero); break;
                case RiseKind.ItemLevel: screens.OpenItemDetailPopup(hero); break;
                case RiseKind.ItemLimit: screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel, item); break;
                case RiseKind.ItemGrade: screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, item); break;
                case RiseKind.ItemOptions: screens.OpenItemUpgradeDisplay(ItemUpgradeType.Option, item); break;
                case RiseKind.Artifact: screens.OpenArtifactPopup(); break;
            }
        }

        private string Describe(string key)
        {
            string? hero = step.Riser?.Definition.NameKey, thing = step.Thing is Item item ? item.Definition.NameKey : hero;
            return Localization.Get($"Help.Rise.{key}", Localization.Get(thing), step.Levels, Localization.Get(hero));
        }
    }

    /// <summary>Returns in words how long the party has to grow.</summary>
    public static string DescribeTime(this PartyOutlook outlook) => Localization.Get(outlook.Days > MostDays ? "Help.Weeks" : "Help.Days", outlook.Days);
}
