namespace Stellan.UI;

/// <summary>What a screen is opened with: its template first, then its parameters. A small value, copied at each opening.</summary>
public interface IUICanvasRegistry
{
    /// <summary>The template's root object.</summary>
    SceneObject Prefab { get; }
}
