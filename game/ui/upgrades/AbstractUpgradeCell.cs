using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.Beta;

/// <summary>
/// A cell in the list of an upgrade screen. It shines when its thing was upgraded. If several things were upgraded at once, their cells
/// shine one after the other.
/// </summary>
public abstract class AbstractUpgradeCell<TThing> : Component, IPingReceiver where TThing : class, IIdentifiable
{
    private const float EffectPause = 0.1f;

    /// <summary>Shown while the thing is chosen.</summary>
    [Authored(Required = true)] public SceneObject selectRect;

    /// <summary>Shines with "Invoke Trigger".</summary>
    [Authored] public Animator? effectAnimator;

    /// <summary>The sounds for the light. Each cell plays the next one, so that many cells play a scale.</summary>
    [Authored] public AudioData[] effectSounds = [];

    /// <summary>The marks for the kinds of upgrades, in their order. Only the one for the open panel is visible.</summary>
    [Authored] public SceneObject[] marks = [];

    /// <summary>Contains the marks. Shown while the open panel marks the thing.</summary>
    [Authored(Required = true)] public SceneObject due;

    private int _index;
    private float _timer = -1;

    protected TThing? Thing { get; private set; }

    /// <summary>The chosen thing and the kind of upgrade of the open screen.</summary>
    protected abstract (TThing? Chosen, int Upgrade) Display { get; }

    /// <summary>Provides the thing to everything below the cell. Null for an empty cell.</summary>
    protected abstract void Show(TThing? thing);

    /// <summary>Returns whether the open panel marks the thing.</summary>
    protected abstract bool IsMarked(TThing thing);

    protected void Set(int index, TThing thing)
    {
        // The cell now shows another thing, which wasn't upgraded.
        if (Thing != thing) _timer = -1;
        (_index, Thing) = (index, thing);
        Show(thing);
        SetSelect(Display.Chosen);
        SelectMark();
        due.ActiveSelf = IsMarked(thing);
    }

    protected void Unset()
    {
        Show(null);
        (Thing, _timer) = (null, -1);
        selectRect.ActiveSelf = false;
    }

    public void SetSelect(TThing? selected) => selectRect.ActiveSelf = Thing != null && Thing == selected;

    public void SelectMark()
    {
        int shown = Display.Upgrade;
        if (shown < 0 || shown >= marks.Length) shown = 0;
        for (int i = 0; i < marks.Length; i++) marks[i].ActiveSelf = i == shown;
    }

    protected override void OnFrame()
    {
        // The mark also depends on the levels and supplies of others.
        if (Thing != null) due.ActiveSelf = IsMarked(Thing);
        if (_timer == -1) return;
        _timer -= Clock.Delta;
        if (_timer > 0) return;
        _timer = -1;
        effectAnimator?.SetTrigger("Invoke Trigger");
        if (effectSounds.Length > 0) SoundEffectManager.Instance?.Play(effectSounds[_index % effectSounds.Length]);
    }

    /// <summary>Updates whether the thing is chosen. Returns false if the cell is empty.</summary>
    protected bool OnChosen(TThing? chosen)
    {
        if (Thing == null) return false;
        SetSelect(chosen);
        return true;
    }

    protected bool Shine(string id)
    {
        if (Thing?.Id != id) return false;
        _timer = _index * EffectPause;
        return true;
    }
}
