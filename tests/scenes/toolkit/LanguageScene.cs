/*
 * Loads a small tab-separated sheet and checks that a label, an image and a sound source change
 * together with the language. Each has a localizing component beside it that holds a row's key.
 * The sheet is read in the first step, after the components are in place, and two taps on Next
 * then go through the remaining languages.
 */
namespace Scenes.Toolkit;

/// <summary>A text, a picture and a sound that follow the player's language. Japanese lacks a text.</summary>
public sealed class LanguageScene : PartsScene
{
    /// <summary>
    /// The header names the language of each column. Picture and Sound rows hold asset names
    /// instead of words.
    /// </summary>
    private const string Sheet = """
        Key	Korean	English	Japanese
        Greeting	왕국에 오신 것을 환영합니다	Welcome to the kingdom	王国へようこそ
        Picture	icons/gold	icons/gems	icons/keys
        Sound	coin	click	level-up
        Missing	한국어만 있는 문장	Only where it was translated
        """;

    public LanguageScene()
    {
        var greeting = AddLabel("Greeting", 48);
        greeting.Owner.Add(new LocalizeTextLabel { key = "Greeting" });
        var missing = AddLabel("Missing");
        missing.Owner.Add(new LocalizeTextLabel { key = "Missing" });
        var picture = new Image();
        new SceneObject("Picture", greeting.Owner.Parent, new RectShape { Size = new(120, 120) }, picture).Add(new LocalizeImage { key = "Picture" });
        var sound = new SoundSource();
        Screen.Add(sound);
        Screen.Add(new LocalizeAudioSource { key = "Sound" });
        AddButton("Previous", Localization.SetPrevLanguage);
        AddButton("Next", Localization.SetNextLanguage);

        // The added tab gives the Missing row an empty fourth cell, so it has as many columns as
        // the header.
        AddStep("Read the texts", () => Localization.InitializeByTexts([Sheet.Replace("translated", "translated\t", StringComparison.Ordinal)], null));
        AddCheck("all speak English", () => (greeting.Text, picture.Sprite?.Path, sound.Clip?.Name) == ("Welcome to the kingdom", "icons/gems", "click"));
        AddStep("Next", () => Tap("Next"));
        AddCheck("all speak Japanese", () => (greeting.Text, picture.Sprite?.Path, sound.Clip?.Name) == ("王国へようこそ", "icons/keys", "level-up"));
        AddStep("Next again", () => Tap("Next"));
        // Japanese is the last column and Korean the first, so this tap also shows that the
        // selection wraps round.
        AddCheck("all speak Korean", () => (greeting.Text, picture.Sprite?.Path, sound.Clip?.Name) == ("왕국에 오신 것을 환영합니다", "icons/gold", "coin"));
    }
}
