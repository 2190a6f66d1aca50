namespace Stellan.DataBind;

/// <summary>Which features the player may open, for the buttons that lead there.</summary>
public sealed class UIManagerContext : AbstractContext
{
    public override string ID => nameof(ProjectManager.UIModule);

    public void Bind(ProjectManager.UIModule module) { }

    protected override Dictionary<string, object?> GetDictionary() => [];
}
