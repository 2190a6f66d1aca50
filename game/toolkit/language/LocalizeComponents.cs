using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.LocalizationSystem;

/// <summary>Shows something in the player's language while it is enabled.</summary>
public abstract class LocalizeComponent<TComponent> : AbstractComponent, ILocalizationContext where TComponent : class
{
    /// <summary>Text key of the content.</summary>
    [Authored, TextKey] public string key = "";

    /// <summary>Whether each refresh is logged. Without it, forceUpdateLayout has no effect.</summary>
    [Authored] public bool verbose;

    /// <summary>Whether the layout is calculated again after each refresh.</summary>
    [Authored] public bool forceUpdateLayout;

    /// <summary>Has no effect: the whole layout is calculated again.</summary>
    [Authored] public RectShape? targetRectTransform;

    public SceneObject gameObject => Owner;

    protected TComponent? Component { get; private set; }

    protected bool IsInitialized { get; private set; }

    protected override void OnEnable()
    {
        Localization.OnInitialize += Localize;
        Localization.OnLanguageChanged += Localize;
        // Done before the first frame, because a new view would otherwise appear without its text.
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

/// <summary>Shows a text on a label, alone or within a sentence.</summary>
public sealed class LocalizeTextLabel : LocalizeComponent<Label>
{
    /// <summary>Text key of the sentence, with the text as {0}; when left out, the text is shown alone.</summary>
    [Authored, TextKey] public string sentenceKey = "";

    /// <summary>Values for the text's placeholders.</summary>
    internal object[] Arguments { get; set; } = [];

    protected override Label? FindComponent() => Get<Label>();

    protected override void OnLocalize()
    {
        string text = Arguments.Length == 0 ? Localization.GetLocalizedString(this, key) : Localization.Get(key, Arguments);
        Component!.Text = sentenceKey.Length == 0 ? text : Localization.Get(sentenceKey, text);
    }
}
