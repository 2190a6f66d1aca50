namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>A replacement that is made in every text.</summary>
public interface ISmartyPantsData
{
    string Pattern { get; }

    string Replace { get; }
}

/// <summary>A name that texts use for a colour.</summary>
public interface IColorNameData
{
    string Pattern { get; }

    Colour Replace { get; }
}

/// <summary>The component that requests a text; warnings name it.</summary>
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

/// <summary>Settings for finding and formatting texts.</summary>
public sealed class LocalizationSettings : ILocalizationSettings
{
    /// <summary>Languages that are tried, in this order, if a text is missing in the player's language.</summary>
    [Authored] public List<DeviceLanguage> languagePriorities = [DeviceLanguage.Korean, DeviceLanguage.English];

    /// <summary>Character sequences that stand for a line break in sheets.</summary>
    [Authored] public List<string> newLinePatterns = [];

    /// <summary>Replacements that are made in every text.</summary>
    [Authored] public List<SmartyPantsData> smartyPants = [];

    /// <summary>Names of colours that are replaced with colour codes.</summary>
    [Authored] public List<ColorNameData> colorNames = [];

    /// <summary>Whether keys between double braces are replaced with their texts.</summary>
    [Authored] public bool recursive = true;

    /// <summary>Whether missing texts are logged in a developer's editor.</summary>
    [Authored] public bool verbose = true;

    /// <summary>Whether a column without a language's name is an error rather than a note.</summary>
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
        /// <summary>Characters that writers type.</summary>
        [Authored] public string pattern = "";

        /// <summary>Characters that players see instead.</summary>
        [Authored] public string replace = "";

        public string Pattern => pattern;

        public string Replace => replace;
    }

    public sealed class ColorNameData : IColorNameData
    {
        /// <summary>Name of the colour in texts.</summary>
        [Authored] public string pattern = "";

        /// <summary>Colour that the name stands for.</summary>
        [Authored] public Colour replace;

        public string Pattern => pattern;

        public Colour Replace => replace;
    }
}
