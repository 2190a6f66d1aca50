namespace Wendmoor.Fablewick;

/// <summary>Marks levels of a stage as harder than others.</summary>
public sealed class DifficultyDecoratorAsset : AbstractDecoratorAsset
{
    /// <summary>Icon of the difficulty.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text key of the difficulty's name.</summary>
    [Authored, TextKey] public string nameKey = "";

    /// <summary>Text key of the difficulty's description.</summary>
    [Authored, TextKey] public string descriptionKey = "";
}
