using Corvane.Halcyte.Components;

namespace Wendmoor.Fablewick;

/// <summary>Assets that the rows of stage sheets can name. Each dictionary is created when it is first read.</summary>
public sealed class FablewickAssetDictionary : Asset
{
    /// <summary>Currencies, which rows name by their ids.</summary>
    [Authored] public CurrencyDefinition[] availableCurrencies = [];

    /// <summary>Bosses, which rows name by their ids.</summary>
    [Authored] public CharacterDefinition[] availableCharacters = [];

    /// <summary>Elements, which rows name by their ids.</summary>
    [Authored] public Element[] availableElements = [];

    /// <summary>Figures by their names.</summary>
    [Authored] public DummyCharacterGameObject[] availableDummyCharacters = [];

    /// <summary>Icons of stages, which rows name by the last part of their paths.</summary>
    [Authored] public Sprite[] availableStageIcons = [];

    /// <summary>Landscapes, which rows name by their names.</summary>
    [Authored] public ThemeGameObject[] availableThemes = [];

    /// <summary>Weather within the landscape, which rows name by its name.</summary>
    [Authored] public WeatherGameObject[] availableWeatherGameObjects = [];

    /// <summary>Weather over the screen, which rows name by its name.</summary>
    [Authored] public WeatherCanvasObject[] availableWeatherCanvasObjects = [];

    /// <summary>Modifiers of stages, which rows name by their ids.</summary>
    [Authored] public AbstractDamageModifier[] availableModifiers = [];

    /// <summary>Marks of stage levels, which rows name by their ids.</summary>
    [Authored] public AbstractDecoratorAsset[] availableDecorators = [];

    /// <summary>Stats of foes.</summary>
    [Authored(Required = true)] public FablewickPropertyMatrix propertyMatrix;

    /// <summary>Definition of all common foes, which differ only in their looks.</summary>
    [Authored(Required = true)] public CharacterDefinition creep;

    private Dictionary<string, DummyCharacterGameObject>? _dummyCharacters;
    private Dictionary<string, CharacterDefinition>? _bosses;
    private Dictionary<string, CurrencyDefinition>? _currencies;
    private Dictionary<string, Element>? _elements;
    private Dictionary<string, Sprite>? _stageIcons;
    private Dictionary<string, AbstractDecoratorAsset>? _decorators;
    private Dictionary<string, ThemeGameObject>? _themes;
    private Dictionary<string, WeatherGameObject>? _weatherGameObjects;
    private Dictionary<string, WeatherCanvasObject>? _weatherCanvasObjects;
    private Dictionary<string, AbstractDamageModifier>? _stageModifiers;

    public FablewickPropertyMatrix PropertyMatrix => propertyMatrix;

    public CharacterDefinition Creep => creep;

    public IReadOnlyDictionary<string, DummyCharacterGameObject> DummyCharacters => Map(ref _dummyCharacters, availableDummyCharacters, static a => a.Name);

    public IReadOnlyDictionary<string, CharacterDefinition> Bosses => Map(ref _bosses, availableCharacters, static a => a.Id);

    public IReadOnlyDictionary<string, CurrencyDefinition> Currencies => Map(ref _currencies, availableCurrencies, static a => a.Id);

    public IReadOnlyDictionary<string, Element> Elements => Map(ref _elements, availableElements, static a => a.Id);

    public IReadOnlyDictionary<string, Sprite> StageIcons => Map(ref _stageIcons, availableStageIcons, static a => a.Path[(a.Path.LastIndexOf('/') + 1)..]);

    public IReadOnlyDictionary<string, AbstractDecoratorAsset> Decorators => Map(ref _decorators, availableDecorators, static a => a.Id);

    public IReadOnlyDictionary<string, ThemeGameObject> Themes => Map(ref _themes, availableThemes, static a => a.Name);

    public IReadOnlyDictionary<string, WeatherGameObject> WeatherGameObjects => Map(ref _weatherGameObjects, availableWeatherGameObjects, static a => a.Name);

    public IReadOnlyDictionary<string, WeatherCanvasObject> WeatherCanvasObjects => Map(ref _weatherCanvasObjects, availableWeatherCanvasObjects, static a => a.Name);

    public IReadOnlyDictionary<string, AbstractDamageModifier> StageModifiers => Map(ref _stageModifiers, availableModifiers, static a => a.Id);

    /// <summary>Clears all dictionaries except that of the decorators, so that they are created again when they are next read.</summary>
    public void ClearDictionaries()
    {
        (_dummyCharacters, _bosses, _currencies, _elements, _stageIcons) = (null, null, null, null, null);
        (_themes, _weatherGameObjects, _weatherCanvasObjects, _stageModifiers) = (null, null, null, null);
    }

    private static Dictionary<string, T> Map<T>(ref Dictionary<string, T>? map, T[] assets, Func<T, string> getName) => map ??= assets.ToDictionary(getName, StringComparer.Ordinal);
}
