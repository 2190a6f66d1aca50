using Corvane.EngineTools.SimpleAudioSystem;

namespace Stellan.Beta;

/// <summary>One thing in an upgrade screen's list; shines when it was upgraded, after those before it.</summary>
public abstract class AbstractUpgradeCell<TThing> : Component, IPingReceiver where TThing : class, IIdentifiable
{
    private const float EffectPause = 0.1f;

    /// <summary>Five tones, again an octave higher.</summary>
    private static readonly float[] Scale = [1, 1.1225f, 1.2599f, 1.4983f, 1.6818f, 2, 2.2449f, 2.5198f, 2.9966f, 3.3636f];

    /// <summary>Marks the chosen one.</summary>
    [Authored] public SceneObject? selectRect;

    /// <summary>Shines with "Invoke Trigger".</summary>
    [Authored] public Animator? effectAnimator;

    /// <summary>Sounds with it, the higher the further down the cell stands: many play a scale.</summary>
    [Authored] public AudioData? effectSound;

    /// <summary>What counts for each upgrade, in their order.</summary>
    [Authored] public SceneObject[] marks = [];

    private int _index;
    private float _timer = -1;

    protected TThing? Thing { get; private set; }

    /// <summary>The open screen's choice and kind of upgrade.</summary>
    protected abstract (TThing? Chosen, int Upgrade) Display { get; }

    /// <summary>Shows it to everything below; null for nothing.</summary>
    protected abstract void Show(TThing? thing);

    protected void Set(int index, TThing thing)
    {
        // The cell shows somebody else by now, who didn't rise.
        if (Thing != thing) _timer = -1;
        (_index, Thing) = (index, thing);
        Show(thing);
        SetSelect(Display.Chosen);
        SelectMark();
    }

    protected void Unset()
    {
        Show(null);
        Thing = null;
        selectRect!.ActiveSelf = false;
    }

    public void SetSelect(TThing? selected) => selectRect!.ActiveSelf = Thing != null && Thing == selected;

    public void SelectMark()
    {
        int shown = Display.Upgrade;
        if (shown < 0 || shown >= marks.Length) shown = 0;
        for (int i = 0; i < marks.Length; i++) marks[i].ActiveSelf = i == shown;
    }

    protected override void OnFrame()
    {
        if (_timer == -1) return;
        _timer -= Clock.Delta;
        if (_timer > 0) return;
        _timer = -1;
        effectAnimator?.SetTrigger("Invoke Trigger");
        if (effectSound != null) SoundEffectManager.Instance?.Play(effectSound, Scale[_index % Scale.Length]);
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
