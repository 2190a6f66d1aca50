namespace Wendmoor.Fablewick;

/// <summary>Marks levels of a stage as harder than others.</summary>
public sealed class DifficultyDecoratorAsset : AbstractDecoratorAsset
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text key of its name.</summary>
    [Authored] public string nameKey = "";

    /// <summary>Text key of what it means.</summary>
    [Authored] public string descriptionKey = "";
}
