namespace Stellan.Beta;

/// <summary>The story's talk, over every other screen.</summary>
public static class UIDialogueOverlay
{
    /// <summary>The open one.</summary>
    public static AbstractUICanvas? I => null;
}
