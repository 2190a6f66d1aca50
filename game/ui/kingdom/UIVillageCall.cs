namespace Stellan.Beta;

/// <summary>Whoever has something to say about the next goal waits at the lamp, or at Bram's forge.</summary>
public sealed class UIVillageCall : Component
{
    /// <summary>The bubbles there.</summary>
    [Authored(Required = true)] public SceneObject lamp, forge;

    /// <summary>Bram waits there with his news.</summary>
    public static bool IsAtForge => ProjectManager.I.Guide.Current?.Asset.spec.data is IVillageReward { IsAtForge: true };

    protected override void OnEnable()
    {
        ProjectManager.I.UI.onPropertyChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable() => ProjectManager.I.UI.onPropertyChanged -= Refresh;

    private void Refresh()
    {
        forge.ActiveSelf = IsAtForge;
        lamp.ActiveSelf = !forge.ActiveSelf;
    }
}
