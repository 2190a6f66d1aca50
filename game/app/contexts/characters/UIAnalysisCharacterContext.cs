namespace Stellan.DataBind;

/// <summary>What a fighter did in a battle.</summary>
public static class UIAnalysisCharacterContext
{
    /// <summary>The best of all fighters begins at nothing again.</summary>
    public static void Reset() { }
}

public sealed class UIAnalysisCharacterContextHolder : Component
{
    public void SetContext(CharacterGameObject? fighter) { }
}
