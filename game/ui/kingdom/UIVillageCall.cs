namespace Stellan.Beta;

/// <summary>Shows where somebody waits to talk about the next goal: at the lamp, or at Bram's forge.</summary>
public sealed class UIVillageCall : Component
{
    /// <summary>The speech bubbles at these places.</summary>
    [Authored(Required = true)] public SceneObject lamp, forge;

    /// <summary>Whether Bram waits at his forge.</summary>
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
