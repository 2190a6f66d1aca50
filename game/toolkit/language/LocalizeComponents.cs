using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>Keeps one view in the player's language while it is enabled.</summary>
public abstract class LocalizeComponent<TComponent> : AbstractComponent, ILocalizationContext where TComponent : class
{
    /// <summary>Text key of what is shown.</summary>
    [Authored, TextKey] public string key = "";

    /// <summary>Writes each refresh to the log and allows the layout to be renewed.</summary>
    [Authored] public bool verbose;

    /// <summary>Lays out <see cref="targetRectTransform"/> anew after a refresh.</summary>
    [Authored] public bool forceUpdateLayout;

    /// <summary>What is laid out anew.</summary>
    [Authored] public RectShape? targetRectTransform;

    public SceneObject gameObject => Owner;

    protected TComponent? Component { get; private set; }

    protected bool IsInitialized { get; private set; }

    protected override void OnEnable()
    {
        Localization.OnInitialize += Localize;
        Localization.OnLanguageChanged += Localize;
        // Before the first frame: what is shown for the first time would stand there without its words.
        Component ??= FindComponent();
        IsInitialized = true;
        Localize();
    }

    protected override void OnDisable()
    {
        Localization.OnInitialize -= Localize;
        Localization.OnLanguageChanged -= Localize;
    }

    public void Localize()
    {
        if (!IsInitialized || !Localization.IsInitialized) return;
        OnLocalize();
        if (!verbose) return;
        Localization.Log($"instance = {Owner.Number}, key = {key}", this);
        ForceUpdateLayout();
    }

    public void ForceUpdateLayout()
    {
        if (forceUpdateLayout) Layout.Invalidate();
    }

    protected abstract TComponent? FindComponent();

    protected abstract void OnLocalize();
}

/// <summary>Shows a text, alone or in a sentence.</summary>
public sealed class LocalizeTextLabel : LocalizeComponent<Label>
{
    /// <summary>Text key of the sentence, with the text as {0}; left out for the bare text.</summary>
    [Authored, TextKey] public string sentenceKey = "";

    /// <summary>What stands in the text's places.</summary>
    internal object[] Arguments { get; set; } = [];

    protected override Label? FindComponent() => Get<Label>();

    protected override void OnLocalize()
    {
        string text = Arguments.Length == 0 ? Localization.GetLocalizedString(this, key) : Localization.Get(key, Arguments);
        Component!.Text = sentenceKey.Length == 0 ? text : Localization.Get(sentenceKey, text);
    }
}
