namespace Stellan.UI;

/// <summary>
/// The parameters with which a screen is opened, beginning with its template. Should be a small value, because it is copied at each
/// opening.
/// </summary>
public interface IUICanvasRegistry
{
    /// <summary>Root object of the template.</summary>
    SceneObject Prefab { get; }
}
