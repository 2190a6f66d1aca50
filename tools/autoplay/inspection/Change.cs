using Corvane.EngineTools.GameEventSystem;
using Corvane.EngineTools.LocalizationSystem;
using Wendmoor.Fablewick.FactoryTypeHelpers;

namespace Autoplay;

/// <summary>Something that happens to an account while its player reads a page.</summary>
/// <param name="Name">Describes the change; continues a sentence that begins with "while".</param>
/// <param name="Happen">Makes the change. Returns false if there was nothing left to change.</param>
/// <param name="Before">Prepares the account before the page opens. All purses have been filled by then, so that income from places on the
/// map doesn't enable any further button.</param>
public sealed record Change(string Name, Func<GameRun, bool> Happen, Action? Before = null)
{
    private const int Plenty = 500_000, GoldToOne = 1000;

    public static readonly Change[] All =
    [
        new("all purses fill", static _ => Own(Plenty), static () => Own(0)),
        new("all is spent", static _ => Own(0)),
        new("a hero comes", static _ => CharacterFactory.Instance.Definitions.Values
            .FirstOrDefault(static d => d.isPlayer && !CharacterFactory.Instance.Instances.ContainsKey(d.Id)) is { } hero
            && CharacterPickUpTools.Summon(hero.CreateSaveData(0, 0), out Character? _)),
        new("a hero comes again", static _ => CharacterPickUpTools.Summon(Heroes[0].Definition.CreateSaveData(0, 0), out Character? _)),
        new("an item comes", static _ => ItemFactory.Instance.Definitions.Values
            .FirstOrDefault(static d => !ItemFactory.Instance.Instances.ContainsKey(d.Id)) is { } item
            && ItemPickUpTools.Summon(item.CreateSaveData(0, 0), out Item? _)),
        new("heroes rise a level", static _ => Heroes.Count(static h => CharacterLevelUpTools.TryLevelUp(h, out string _)) > 0),
        new("heroes rise a grade", static _ => Heroes.Count(static h => CharacterGradeUpTools.TryUpgrade(h, out string _)) > 0),
        new("heroes' limits rise", static _ => Heroes.Count(static h => CharacterLimitLevelUpTools.TryLimitLevelUp(h, out string _)) > 0),
        new("skills and elements rise", static _ => Heroes.Count(static h =>
            CharacterSkillLevelUpTools.TrySkillLevelUp(h, 0, out string _) | CharacterElementLevelUpTools.TryElementLevelUp(h, out string _)) > 0),
        new("items rise", static _ => Items.Count(static i =>
            ItemLevelUpTools.TryLevelUp(i, out string _) | ItemGradeUpTools.TryUpgrade(i, out string _) | ItemLimitLevelUpTools.TryLimitLevelUp(i, out string _)) > 0),
        new("levels are won", static _ => Win()),
        new("all features open", static _ => Open(true), static () => Open(false)),
        new("midnight passes", static game => SleepOver(game)),
        new("the language changes", static _ => Translate()),
    ];

    /// <summary>The player's heroes, the strongest first.</summary>
    private static Character[] Heroes => [.. CharacterFactory.Instance.Instances.Values.OrderByDescending(static h => h.BattleScore)];

    private static Item[] Items => [.. ItemFactory.Instance.Instances.Values.Where(static i => i.Category != ItemCategory.Artifact)];

    /// <summary>Fills all purses, so that everything can be paid for.</summary>
    internal static void FillPurses() => Own(Plenty);

    /// <summary>Sets the amount of each currency that can be spent. Keys are left out, because they come back by themselves.</summary>
    private static bool Own(int amount)
    {
        foreach (var currency in CurrencyFactory.Instance.Instances.Values)
            if (!currency.Id.StartsWith("Account", StringComparison.Ordinal) && !currency.Id.EndsWith("Key", StringComparison.Ordinal))
                currency.SetAmount(currency.Id == "Gold" ? amount * GoldToOne : amount, clientTypeName: nameof(Change));
        return true;
    }

    /// <summary>Wins the next level of each land and special place.</summary>
    private static bool Win()
    {
        var ahead = GameStageFactory.Instance.Instances.Values.Where(static s => s is { IsUnlocked: true, IsCleared: false }).ToArray();
        foreach (var stage in ahead) stage.Definition.GetLevel(stage.LevelMax).SetLevelCleared();
        return ahead.Length > 0;
    }

    /// <summary>Unlocks or locks the features that later goals will unlock, and no others.</summary>
    private static bool Open(bool isOpen)
    {
        var ahead = SettingHub.I.Guide.Values.Where(static g => g.spec.isUIUnlock && g.index >= ProjectManager.I.Guide.Current?.Asset.index).Select(static g => g.spec.uiUnlockType).ToArray();
        foreach (var type in ahead) PingSystem.Ping(null, new UIUnlockRequest(type, isOpen));
        return ahead.Length > 0;
    }

    private static bool SleepOver(GameRun game)
    {
        var now = ProjectManager.I.ServerTime.UtcNow;
        game.Sleep((now.Date.AddDays(1) - now).TotalSeconds + 1);
        return true;
    }

    private static bool Translate()
    {
        Localization.Language = Localization.Language == DeviceLanguage.English ? DeviceLanguage.Korean : DeviceLanguage.English;
        return true;
    }
}
