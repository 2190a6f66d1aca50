/*
 * Damages the saved game or makes access to it fail, then checks that the player goes on from the
 * copy or is told that the game must end. PlayOn leaves 777 gems as a mark, Restart or Kill begins
 * the next run, and GoOnFromCopy confirms the alert and looks for the mark. Damage to the file
 * itself is done in a callback while the game is closed.
 */
using Services;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Saving;

/// <summary>When the saved game can't be read or written, the player is told in plain words and goes on with a whole account.</summary>
public sealed class LossTests : GameTest
{
    /// <summary>
    /// Hours away from FirstDay, so that the time in the alert shows whether it names the copy or
    /// the present start.
    /// </summary>
    private static readonly DateTimeOffset Later = FirstDay.AddHours(5);

    public static TheoryData<string, Func<byte[], byte[]>> Damages => new()
    {
        { "cut in half", static file => file[..(file.Length / 2)] },
        { "emptied", static _ => [] },
        { "one bit in the row of heroes", FlipHero },
    };

    private static Currency Gem => CurrencyFactory.Instance.Instances["Gem"];

    private string SavedGame => Path.Combine(Folder, "backend.db");

    [Theory, MemberData(nameof(Damages))]
    public void A_damaged_game_goes_on_from_its_copy_and_says_so(string _, Func<byte[], byte[]> damage)
    {
        PlayOn();
        Restart(Later, closed: () => File.WriteAllBytes(SavedGame, damage(File.ReadAllBytes(SavedGame))));
        GoOnFromCopy();
        // This restart does no damage and shows that the recovered account has been saved as the
        // player's own.
        Restart(Later.AddHours(1));
        Play();
        Assert.Equal(777, Gem.Amount);
    }

    /// <summary>Wherever the bit is, the game starts with all data, or says that it has used a copy.</summary>
    [Fact]
    public void A_flipped_bit_keeps_nobody_from_playing()
    {
        PlayOn();
        byte[] sound = [];
        Restart(Later, closed: () => sound = File.ReadAllBytes(SavedGame));
        // The fixed seed repeats the same choice of bits, so that a failure can be reproduced.
        var chance = new Random(3);
        for (int i = 0; i < 8; i++)
        {
            byte[] damaged = [.. sound];
            // Flips exactly one bit of one byte. Each round begins with the sound bytes, so damage
            // doesn't add up.
            damaged[chance.Next(sound.Length)] ^= (byte)(1 << chance.Next(8));
            Restart(Later, closed: () => File.WriteAllBytes(SavedGame, damaged));
            // Whether an alert appears depends on the bit, so the test waits for the app and then
            // looks, instead of expecting one.
            Until(static () => App.HasSingleton && App.Instance.IsReady);
            Run(0.5);
            bool isCopy = World.Find<UIAlertPopup>() != null;
            if (isCopy) Tap("Confirm");
            Play();
            Assert.Equal(777, Gem.Amount);
            Assert.NotEmpty(CharacterFactory.Instance.Instances);
        }
    }

    /// <summary>If the game hasn't ended properly, the copy is some minutes old.</summary>
    [Fact]
    public void A_game_that_was_killed_and_damaged_has_a_copy_of_the_last_minutes()
    {
        Play();
        Run(400);
        Gem.SetAmount(777);
        Run(400);
        // This last change comes after the latest copy, so the recovered game must have 777 gems
        // and not 1.
        Gem.SetAmount(1);
        Kill(Later, () => File.WriteAllBytes(SavedGame, []));
        GoOnFromCopy();
    }

    /// <summary>
    /// Here the file can be read, but the row of heroes is missing. That has to be treated like
    /// damage, not like a new account.
    /// </summary>
    [Fact]
    public void Nobody_plays_without_the_heroes()
    {
        PlayOn();
        Restart(Later, () => Services.Backend.Tables.Delete(UserDataFactory.StaticTableName, RowFilter.Id("Characters")).SendNow());
        GoOnFromCopy();
    }

    /// <summary>While the copy can't be read, the player must not begin anew: that would soon be saved over everything.</summary>
    [Fact]
    public void Nobody_begins_anew_while_the_copy_is_out_of_reach()
    {
        PlayOn();
        Restart(Later, () => Services.Backend.Tables.Delete(UserDataFactory.StaticTableName, RowFilter.Id("Characters")).SendNow());
        Faults.FailNext(nameof(IBackendCopies.Restore), "507", "InsufficientStorage", restriction: BackendRestriction.FolderClosed);
        UntilOpen<UIAlertPopup>();
        Run(1);
        Assert.True(Popup<UIAlertPopup>().EndsTheGame);
        Assert.False(App.Instance.IsReady);
        Assert.NotEmpty(TakeErrors());
        Tap("Confirm");
        // The failure was set for one attempt, so the next start must find the copy unharmed.
        Restart(Later);
        GoOnFromCopy();
    }

    [Fact]
    public void A_write_is_tried_again_for_some_seconds_before_the_game_ends()
    {
        Play();
        Localization.Language = DeviceLanguage.Korean;
        FailNext(5);
        bool isSaved = false;
        BackEndTransactionManager.Instance.FlushAll(_ => isSaved = true);
        Until(() => isSaved);

        FailNext(100);
        BackEndTransactionManager.Instance.FlushAll();
        Run(8);
        // After eight seconds of failures the game is still trying, so no alert may be open yet.
        Assert.Null(World.Find<UIAlertPopup>());
        UntilOpen<UIAlertPopup>();
        Run(0.5);
        Assert.Contains("디스크 공간 부족", AlertText);
        Assert.Contains(Folder, AlertText);
        Assert.True(Popup<UIAlertPopup>().EndsTheGame);
        Assert.NotEmpty(TakeErrors());

        void FailNext(int times)
        {
            for (int i = 0; i < times; i++)
                Faults.FailNext(nameof(IBackendTables.WriteTransaction), "507", "InsufficientStorage", restriction: BackendRestriction.DiskFull);
        }
    }

    [Fact]
    public void Damage_found_while_the_game_runs_is_told_before_much_is_lost()
    {
        // Set before the game starts, so that the first copy it makes meets the damage.
        Faults.FailNext(nameof(IBackendCopies.Keep), "507", "InsufficientStorage", restriction: BackendRestriction.DamagedData);
        Play();
        UntilOpen<UIAlertPopup>();
        Assert.True(Popup<UIAlertPopup>().EndsTheGame);
    }

    private static byte[] FlipHero(byte[] file)
    {
        int place = file.AsSpan().IndexOf("\"Lirael\":{"u8);
        // Counted from the opening quote, the byte at 3 is the "r" of the name, and 0x72 ^ 4 =
        // 0x76 turns it into a "v". The text stays well formed, so parsing alone can't reveal the
        // damage.
        file[place + 3] ^= 4;
        return file;
    }

    private static void PlayOn()
    {
        Play();
        Run(12);
        // The gems are changed last, so finding 777 in a copy shows that it was made at the end of
        // the run.
        Gem.SetAmount(777);
    }

    private void GoOnFromCopy()
    {
        UntilOpen<UIAlertPopup>();
        Run(0.5);
        // The alert has to name the copy's time, compared only down to the hour because the
        // minutes depend on how long the run took.
        Assert.Contains(FirstDay.ToLocalTime().ToString("yyyy-MM-dd HH:"), AlertText);
        Assert.Contains(Path.Combine(Folder, "damaged"), AlertText);
        Tap("Confirm");
        Play();
        Assert.Equal(777, Gem.Amount);
        Assert.NotEmpty(CharacterFactory.Instance.Instances);
        Assert.NotEmpty(GameSlotFactory.Instance.Instances["Lane0"].GetCharacters());
    }
}
