using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.Beta;

/// <summary>One thing in an upgrade screen's list; shines when it was upgraded, after those before it.</summary>
public abstract class AbstractUpgradeCell<TThing> : Component, IPingReceiver where TThing : class, IIdentifiable
{
    private const float EffectPause = 0.1f;

    /// <summary>Marks the chosen one.</summary>
    [Authored(Required = true)] public SceneObject selectRect;

    /// <summary>Shines with "Invoke Trigger".</summary>
    [Authored] public Animator? effectAnimator;

    /// <summary>One sounds with it, each cell's after that of the cell before: many play a scale.</summary>
    [Authored] public AudioData[] effectSounds = [];

    /// <summary>What counts for each upgrade, in their order.</summary>
    [Authored] public SceneObject[] marks = [];

    /// <summary>Holds the marks, and is shown while the open panel calls for this one.</summary>
    [Authored(Required = true)] public SceneObject due;

    private int _index;
    private float _timer = -1;

    protected TThing? Thing { get; private set; }

    /// <summary>The open screen's choice and kind of upgrade.</summary>
    protected abstract (TThing? Chosen, int Upgrade) Display { get; }

    /// <summary>Shows it to everything below; null for nothing.</summary>
    protected abstract void Show(TThing? thing);

    /// <summary>The open panel marks it.</summary>
    protected abstract bool IsMarked(TThing thing);

    protected void Set(int index, TThing thing)
    {
        // The cell shows somebody else by now, who didn't rise.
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
        Thing = null;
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
        // Others' levels and supplies have a say, too.
        if (Thing != null) due.ActiveSelf = IsMarked(Thing);
        if (_timer == -1) return;
        _timer -= Clock.Delta;
        if (_timer > 0) return;
        _timer = -1;
        effectAnimator?.SetTrigger("Invoke Trigger");
        if (effectSounds.Length > 0) SoundEffectManager.Instance?.Play(effectSounds[_index % effectSounds.Length]);
    }

    /// <summary>Answers whether the list's choice concerns the cell at all.</summary>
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
