/*
 * Checks how texts are read from tab-separated sheets, chosen by language, put together and shown
 * in labels. Import loads the given sheets with fixed settings into the static Localization, and
 * the tests then read by key. Language, Preferences and Device are shared too, so a test that
 * changes the device's language puts it back.
 */
namespace Tests.Toolkit;

public sealed class LocalizationTests : WorldTest
{
    /// <summary>
    /// The first row names the columns, and Note is not a language, so it is skipped under lenient
    /// settings. A and B refer to each other, Brace has an opening brace without a partner, and Two
    /// needs two arguments; the tests for faulty texts rely on that.
    /// </summary>
    private const string Sheet = "Key\tNote\tKorean\tEnglish\n"
        + "Hello\tgreets\t안녕\tHello {0}\n"
        + "Empty\t\t비다\t\n"
        + "Outer\t\t\tOh, {{Hello}}!|{{Colour}}\n"
        + "Colour\t\t\t<color=$gold>--\n"
        + "A\t\t\t{{B}}\nB\t\t\tb{{A}}\n"
        + "Brace\t\t\t100 { {0}\n"
        + "Two\t\t\t{0} and {1}\n";

    [Fact]
    public void The_players_language_comes_first_then_the_fallbacks()
    {
        Import(Sheet, "Key\tJapanese\nOnly\t日本\n");
        Localization.Language = DeviceLanguage.Japanese;
        // Japanese has no Hello, so the Korean one steps in. An unknown key comes back as itself.
        Assert.Equal(("안녕", "日本", "Missing"), (Localization.Get("Hello"), Localization.Get("Only"), Localization.Get("Missing")));
        Localization.Language = DeviceLanguage.English;
        // An empty cell stays empty although Korean has a text, and a known key with no text in
        // reach gives an empty string, not the key.
        Assert.Equal(("", "", ""), (Localization.Get("Empty"), Localization.Get("Only"), Localization.Get("")));
        Assert.Equal([DeviceLanguage.Korean, DeviceLanguage.English, DeviceLanguage.Japanese], Localization.RegisteredLanguages);
        Localization.SetNextLanguage();
        Assert.Equal(DeviceLanguage.Japanese, Localization.Language);
        // The step forward from the last language wraps round. If it stopped there, the step back
        // would end on English.
        Localization.SetNextLanguage();
        Localization.SetPrevLanguage();
        Assert.Equal(DeviceLanguage.Japanese, Localization.Language);
    }

    [Fact]
    public void Texts_are_put_together_dressed_and_filled()
    {
        Import(Sheet);
        // The inner keys are resolved, the bar becomes a line break, $gold a colour with its
        // alpha, and the two dashes one long dash. The argument also fills the {0} that came in
        // with Hello.
        Assert.Equal("Oh, Hello Mira!\n<color=#FFCC00FF>\u2014", Localization.Get("Outer", "Mira"));
        Assert.Equal("Hello Mira", Localization.Get("Hello", "Mira", 2, 3));
        Assert.Equal("1 and 2", Localization.Get("Two", 1, 2, 3));
        Assert.Equal("Missing", Localization.Get("Missing", 1));
    }

    [Fact]
    public void Faulty_texts_are_shown_as_they_are()
    {
        Import(Sheet);
        // A leads to B and B back to A. The second A is not resolved again but replaced by its
        // key.
        Assert.Equal("bA", Localization.Get("A"));
        // When filling fails, through a stray brace or too few arguments, the text is returned
        // unfilled.
        Assert.Equal("100 { {0}", Localization.Get("Brace", 5));
        Assert.Equal("{0} and {1}", Localization.Get("Two", 5));
    }

    [Fact]
    public void A_stored_word_that_is_no_language_gives_way_to_the_devices()
    {
        string former = Device.Language;
        Device.Language = "Korean";
        try
        {
            Assert.Equal(DeviceLanguage.Korean, Localization.Language);
            Assert.False(Preferences.Has("Language"));
            // Enum parsing in .NET would take a number or a list with commas, so those need
            // refusing as well as unknown words.
            foreach (string word in new[] { "Klingon", "", "10", "English, Korean" })
            {
                Preferences.SetString("Language", word);
                // The language is read first, because that reading replaces the bad word in
                // Preferences.
                Assert.Equal((DeviceLanguage.Korean, "Korean"), (Localization.Language, Preferences.GetString("Language")));
            }
        }
        finally
        {
            Device.Language = former;
        }
    }

    [Fact]
    public void A_faulty_sheet_stores_nothing_and_ends_the_import()
    {
        // Third lacks its cell. Second, from the same sheet, is dropped with it, the sheet before
        // it is kept, and the one after is not read.
        Assert.ThrowsAny<Exception>(() => Import("Key\tEnglish\nFirst\t1", "Key\tEnglish\nSecond\t2\nThird", "Key\tEnglish\nFourth\t4"));
        Assert.Equal(["First"], Localization.Keys);
        var settings = new LocalizationSettings { exceptionOnInvalidLanguageData = true };
        var e = Assert.Throws<FormatException>(() => Localization.InitializeByTexts([Sheet], settings));
        Assert.Equal("[LocalizationData()] Invalid language name; Note.", e.Message);
    }

    [Fact]
    public void Labels_wait_for_the_texts_and_follow_the_language_while_shown()
    {
        var label = new Label { Text = "raw" };
        var o = new SceneObject("Label", new SceneObject("Screen", null, new RectShape()), new RectShape(), label, new LocalizeTextLabel { key = "Hello" });
        Run();
        Assert.Equal("raw", label.Text);
        Import(Sheet);
        Assert.Equal("Hello {0}", label.Text);
        // A hidden label does not follow the change of language; it catches up when it is shown
        // again.
        o.ActiveSelf = false;
        Localization.Language = DeviceLanguage.Korean;
        Assert.Equal("Hello {0}", label.Text);
        o.ActiveSelf = true;
        Assert.Equal("안녕", label.Text);
    }

    [Fact]
    public void Texts_can_name_pictures_and_sounds()
    {
        Import("Key\tEnglish\nIcon\ticons/{0}\nSound\tcoin");
        // The text is filled first and the result serves as the path of the picture.
        Assert.Equal("icons/gold", Localization.Get<Sprite>("Icon", "gold")!.Path);
        Assert.Null(Localization.Get<Sprite>("Icon", "nothing"));
        Assert.Equal(("icons/gems", "coin"), (Localization.GetAsync<Sprite>("Icon", "gems")!.Path, Localization.GetAsync<SoundClip>("Sound")!.Name));
        Assert.Null(Localization.GetAsyncHandle<Sprite>(""));
    }

    [Fact]
    public void The_manager_reads_the_games_sheets()
    {
        _ = new SceneObject("Manager", null, null, new LocalizationManager());
        Assert.True(Localization.IsInitialized);
        Assert.Equal("kept", KeptText());

        static string KeptText()
        {
            World.Reset();
            // With autoBuild off, the manager takes its texts from tsvTexts.
            _ = new SceneObject("Manager", null, null, new LocalizationManager { autoBuild = false, tsvTexts = ["Key\tEnglish\nA\tkept"] });
            return Localization.Get("A");
        }
    }

    private static void Import(params string[] sheets) => Localization.InitializeByTexts(sheets, new LocalizationSettings
    {
        newLinePatterns = ["|"],
        smartyPants = [new() { pattern = "--", replace = "\u2014" }],
        colorNames = [new() { pattern = "$gold", replace = Colour.Parse("#FFCC00") }],
    });
}
