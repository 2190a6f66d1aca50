using Corvane.EngineTools.SimpleAudioSystem;

namespace Wendmoor.Fablewick;

/// <summary>The story before the first play. The player may turn its pages or skip it.</summary>
public sealed class FablewickAppIntro : AbstractHalcyteIntroPlayer
{
    private const float FramesPerSecond = 60;

    /// <summary>A page has turned by itself: whoever was about to press "Next" turns no other one. Nor does he open anything behind the last one.</summary>
    private const double SecondsToNotice = 0.8;

    /// <summary>Where its pages begin, in frames of which 60 are a second.</summary>
    [Authored] public float[] bookmarks = [];

    /// <summary>Tells the story.</summary>
    [Authored(Required = true)] public Timeline timeline;

    /// <summary>One of its buttons; may be left out.</summary>
    [Authored] public Button? startButton, nextButton, skipButton;

    /// <summary>Begins the closing animation.</summary>
    [Authored] public BindableEvent closeEvent = new();

    private int _bookmarkIndex;
    private double _time, _turnedAt = double.NegativeInfinity;

    public override void PlayIntro()
    {
        MusicManager.Instance?.Stop();
        timeline.Play();
    }

    /// <summary>Turns to the next page; behind the last one the story ends.</summary>
    public void Next()
    {
        if (Clock.RealSeconds < _turnedAt + SecondsToNotice) return;
        for (int i = _bookmarkIndex; i < bookmarks.Length; i++)
        {
            float time = bookmarks[i] / FramesPerSecond;
            if (timeline.Time > time) continue;
            timeline.Time = _time = time;
            _bookmarkIndex = i;
            return;
        }
        StopIntro();
    }

    public override void Close()
    {
        Pointer.Ignore(SecondsToNotice);
        MusicManager.Instance?.Play();
        if (nextButton != null) nextButton.IsInteractable = false;
        if (skipButton != null) skipButton.IsInteractable = false;
        closeEvent.Invoke();
    }

    /// <summary>The closing animation has ended.</summary>
    public void OnClosed() => Owner.Destroy();

    protected override void OnFrame()
    {
        if (Array.Exists(bookmarks, b => b / FramesPerSecond > _time && b / FramesPerSecond <= timeline.Time)) _turnedAt = Clock.RealSeconds;
        _time = timeline.Time;
    }
}
