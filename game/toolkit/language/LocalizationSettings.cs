namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>A piece of text that is replaced in every shown text.</summary>
public interface ISmartyPantsData
{
    string Pattern { get; }

    string Replace { get; }
}

/// <summary>A name for a colour in markup.</summary>
public interface IColorNameData
{
    string Pattern { get; }

    Colour Replace { get; }
}

/// <summary>Who asks for a text; named in warnings.</summary>
public interface ILocalizationContext
{
    SceneObject gameObject { get; }
}

public interface ILocalizationSettings
{
    IReadOnlyList<DeviceLanguage> LanguageFallbacks { get; }
    IReadOnlyList<string> NewLinePatterns { get; }
    IReadOnlyList<ISmartyPantsData> SmartyPants { get; }
    IReadOnlyList<IColorNameData> ColorNames { get; }
    bool Recursive { get; }
    bool Verbose { get; }
    bool ExceptionOnInvalidLanguageData { get; }
}

/// <summary>How texts are looked up and dressed.</summary>
public sealed class LocalizationSettings : ILocalizationSettings
{
    /// <summary>Tried in this order where the player's language has no text.</summary>
    [Authored] public List<DeviceLanguage> languagePriorities = [DeviceLanguage.Korean, DeviceLanguage.English];

    /// <summary>What stands for a line break in sheets.</summary>
    [Authored] public List<string> newLinePatterns = [];

    /// <summary>Pieces of text replaced in every text.</summary>
    [Authored] public List<SmartyPantsData> smartyPants = [];

    /// <summary>Names of colours replaced by their codes.</summary>
    [Authored] public List<ColorNameData> colorNames = [];

    /// <summary>Keys between double braces are replaced by their texts.</summary>
    [Authored] public bool recursive = true;

    /// <summary>Writes warnings about missing texts in a developer's editor.</summary>
    [Authored] public bool verbose = true;

    /// <summary>A column that names no language fails the sheet instead of being a note.</summary>
    [Authored] public bool exceptionOnInvalidLanguageData;

    IReadOnlyList<DeviceLanguage> ILocalizationSettings.LanguageFallbacks => languagePriorities;
    IReadOnlyList<string> ILocalizationSettings.NewLinePatterns => newLinePatterns;
    IReadOnlyList<ISmartyPantsData> ILocalizationSettings.SmartyPants => smartyPants;
    IReadOnlyList<IColorNameData> ILocalizationSettings.ColorNames => colorNames;
    bool ILocalizationSettings.Recursive => recursive;
    bool ILocalizationSettings.Verbose => verbose;
    bool ILocalizationSettings.ExceptionOnInvalidLanguageData => exceptionOnInvalidLanguageData;

    public sealed class SmartyPantsData : ISmartyPantsData
    {
        /// <summary>The signs that writers type.</summary>
        [Authored] public string pattern = "";

        /// <summary>The signs that players read instead.</summary>
        [Authored] public string replace = "";

        public string Pattern => pattern;

        public string Replace => replace;
    }

    public sealed class ColorNameData : IColorNameData
    {
        /// <summary>The colour's name in texts.</summary>
        [Authored] public string pattern = "";

        /// <summary>The colour that texts mean by that name.</summary>
        [Authored] public Colour replace;

        public string Pattern => pattern;

        public Colour Replace => replace;
    }
}
