using Engine;

namespace Tests.Game;

/// <summary>The game's own content, sound and broken.</summary>
public sealed class ContentRuleTests : WorldTest
{
    private readonly string _former = Content.Root, _folder = Directory.CreateTempSubdirectory("content").FullName;

    [Fact]
    public void The_check_names_what_would_break_the_game()
    {
        Copy(_former, _folder);
        Content.Root = _folder;
        Assert.Empty(Content.Check());

        Break("sheets/GameStageLevelTable.tsv", "\tMeadow\tEarth\tCapling;Burr", "\tMeadw\tEarth\tCaplin;Burr");
        Break("sheets/GameSlotUnlockFlowTable.tsv", "5\tLane1", "500\tLane9");
        Break("sheets/CharacterLevelTableRow.tsv", "\n30\n", "\n-30\n");
        Break("sheets/CharacterLimitLevelTableRow.tsv", "\n59\t", "\n5900\t");
        Break("sheets/AccountLevelTable.tsv", "\t75\n", "\tmany\n");
        Break("sheets/CharacterGradeTableRow.tsv", "\n3\tHigh\t", "\n3\tHigher\t");
        Break("database/UpgradeTables.xml", "<currencies race=\"Orc\" currency=\"OrcSigil\"/>", "");
        Break("battle/modes/TourMode.xml", "battleDistance=\"210\"", "battleDistance=\"0\"");
        Break("stages/SanctumGrowth.xml", "victoryRewardAmountFactorOnFirst=\"1.05 1.02\"", "victoryRewardAmountFactorOnFirst=\"1.05\"");
        Break("characters/heroes/Bram.xml", "skills=\"ForgeStrike WarmHands\"", "skills=\"WarmHands ForgeStrike\"");
        Break("server/groups.tsv", "\nworkshop\t", "\nworkshed\t");
        Break("server/mails/FirstTickets.xml", "SummonTicket", "SummerTicket");
        Break("texts/characters.tsv", "Character.Bram.Name", "Character.Brum.Name");
        Assert.Equal(
        [
            "battle/modes/TourMode.xml(2): Nobody would ever stand near enough to fight",
            "characters/heroes/Bram.xml(1): A hero has an attack, an active skill and a passive one, in this order",
            "characters/heroes/Bram.xml(1): No text has the key Character.Bram.Name.",
            "database/UpgradeTables.xml(13): Orc has no currency to pay with",
            "database/UpgradeTables.xml(4): No row prices grade 3 of the group High",
            "server/groups.tsv: The settings name the group workshop, which isn't here",
            "server/mails/FirstTickets.xml(3): There is no currency SummerTicket",
            "sheets/AccountLevelTable.tsv(3): RequiredExp can't be \"many\"",
            "sheets/CharacterLevelTableRow.tsv(3): PromotionCost is below 0",
            "sheets/CharacterLimitLevelTableRow.tsv(3): The limit is 5900, but levels end with 199",
            "sheets/GameSlotUnlockFlowTable.tsv(2): ClearedStageLevel is 500, but WhisperMeadow ends with 119",
            "sheets/GameSlotUnlockFlowTable.tsv(2): TargetSlotId names no Lane9",
            "sheets/GameStageLevelTable.tsv(10): SanctumStage: Each reward needs a factor by which it grows",
            "sheets/GameStageLevelTable.tsv(2): No foe looks like Caplin",
            "sheets/GameStageLevelTable.tsv(2): WhisperMeadow:0 names no ThemeGameObject with \"Meadw\"",
        ], Content.Check().Select(static f => f.ToString()).Order(StringComparer.Ordinal));
    }

    protected override void Dispose(bool disposing)
    {
        Content.Root = _former;
        Directory.Delete(_folder, true);
    }

    private static void Copy(string from, string to)
    {
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    private void Break(string path, string sound, string broken)
    {
        string file = Path.Combine(_folder, path), text = File.ReadAllText(file);
        int at = text.IndexOf(sound, StringComparison.Ordinal);
        Assert.True(at >= 0, $"{path} no longer says {sound}");
        File.WriteAllText(file, text[..at] + broken + text[(at + sound.Length)..]);
    }
}
