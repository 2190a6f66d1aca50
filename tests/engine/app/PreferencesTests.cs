/*
 * Tests Preferences, which is static: each test points it at a file in its own temporary folder
 * with Open, and mostly opens that file again to see what was stored. Other cases meet a deleted,
 * locked or malformed file. The last test starts this same program with --write-preferences and
 * kills it during its saves.
 */
using System.Diagnostics;
using Tests;

namespace Engine.Tests.App;

public class PreferencesTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("preferences").FullName;

    private string File => Path.Combine(_folder, "preferences.json");

    [Fact]
    public void Values_are_written_soon_after_a_change_and_read_back()
    {
        Preferences.Open(File);
        Preferences.SetInt("Level", 12);
        Preferences.SetFloat("Volume", 0.75f);
        Preferences.SetString("Language", "한국어");
        // Nothing calls Save here: a second of frames must be enough for the write.
        Run(1);

        Preferences.Open(File);
        Assert.Equal(12, Preferences.GetInt("Level"));
        Assert.Equal(0.75f, Preferences.GetFloat("Volume"));
        Assert.Equal("한국어", Preferences.GetString("Language"));
        Preferences.Delete("Level");
        Preferences.Save();
        Preferences.Open(File);
        Assert.False(Preferences.Has("Level"));
    }

    [Fact]
    public void A_value_that_never_rests_is_written_now_and_then_and_holds_up_no_other()
    {
        Preferences.Open(File);
        var written = new HashSet<string>();
        for (int frame = 0; frame < 1800; frame++)
        {
            Preferences.SetInt("Count", frame);
            // At 60 frames a second this is second 25, between two regular writes, so Language has
            // to bring about its own.
            if (frame == 1500) Preferences.SetString("Language", "English");
            Run();
            // Count differs in each frame, so the number of different texts is the number of
            // writes seen.
            if (System.IO.File.Exists(File)) written.Add(System.IO.File.ReadAllText(File));
        }
        // Written after half a second, then every ten seconds, and once because of the language.
        Assert.Equal(4, written.Count);
        Assert.Contains(written, static text => text.Contains("English"));
    }

    [Fact]
    public void What_a_cleaner_took_away_is_written_again_at_the_end()
    {
        Preferences.Open(File);
        Preferences.SetInt("IsAgreed", 1);
        Preferences.Save();
        System.IO.File.Delete(File);
        // No value has changed since the last Save, so it must notice that the file is gone.
        Preferences.Save();
        Preferences.Open(File);
        Assert.Equal(1, Preferences.GetInt("IsAgreed"));
    }

    /// <summary>A virus scanner or a backup may hold the file while the game starts.</summary>
    [Fact]
    public void Values_that_another_program_holds_for_a_moment_are_read_later_and_not_lost()
    {
        Preferences.Open(File);
        Preferences.SetInt("IsAgreed", 1);
        Preferences.SetInt("Volume", 5);
        Preferences.Save();
        using (new FileStream(File, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            // The file can't be read yet, so Volume is set before the stored values are known.
            Preferences.Open(File);
            Preferences.SetInt("Volume", 7);
            Run(2);
        }
        Run(1);
        // IsAgreed comes from the file once it is free, but the newer 7 must win over the stored
        // 5.
        Assert.Equal((1, 7), (Preferences.GetInt("IsAgreed"), Preferences.GetInt("Volume")));
        Preferences.Open(File);
        Assert.Equal((1, 7), (Preferences.GetInt("IsAgreed"), Preferences.GetInt("Volume")));
    }

    [Theory]
    [InlineData("{ half")]
    [InlineData("null")]
    [InlineData("")]
    [InlineData("[1, 2]")]
    public void A_broken_file_is_kept_aside_and_the_game_goes_on(string text)
    {
        // "null" and "[1, 2]" are valid JSON but not objects, so they count as broken too.
        System.IO.File.WriteAllText(File, text);
        Preferences.Open(File);
        Assert.False(Preferences.Has("Level"));
        Assert.Equal(text, System.IO.File.ReadAllText(File + ".broken"));
    }

    [Fact]
    public void A_number_without_quotation_marks_costs_no_other_value()
    {
        System.IO.File.WriteAllText(File, """{"IsAgreed":1,"Language":"English","Level":null}""");
        Preferences.Open(File);
        Assert.Equal((1, "English", false), (Preferences.GetInt("IsAgreed"), Preferences.GetString("Language"), Preferences.Has("Level")));
    }

    [Fact]
    public void Killing_the_process_while_it_writes_leaves_a_whole_file()
    {
        for (int i = 0; i < 8; i++)
        {
            using var writer = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["--write-preferences", File]) { RedirectStandardOutput = true })!;
            // Waits for the child's first complete save, so the file exists and Count is at least
            // 1.
            writer.StandardOutput.ReadLine();
            // The wait grows from 3 to 52 milliseconds, so that the kill hits different moments of
            // a write.
            writer.WaitForExit(3 + 7 * i);
            writer.Kill();
            writer.WaitForExit();

            Preferences.Open(File);
            Assert.False(System.IO.File.Exists(File + ".broken"));
            int count = Preferences.GetInt("Count");
            Assert.True(count > 0);
            // The child sets both to the same number before each Save, with a long filler between;
            // a difference would show a mixture of two saves.
            Assert.Equal(count, Preferences.GetInt("SameCount"));
        }
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}
