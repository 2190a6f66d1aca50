using Corvane.EngineTools.SimpleAudioSystem;

namespace Wendmoor.Fablewick;

/// <summary>The story before the first play. The player can turn its pages or skip it.</summary>
public sealed class FablewickAppIntro : AbstractHalcyteIntroPlayer
{
    private const float FramesPerSecond = 60;

    /// <summary>
    /// Seconds for which "Next" is ignored after a page has turned by itself, because the player still meant the previous page. "Skip"
    /// always works. When the story ends, all input is ignored for as long, so that nothing behind the story opens.
    /// </summary>
    private const double SecondsToNotice = 0.8;

    /// <summary>Times at which the pages begin, in frames (60 frames are a second).</summary>
    [Authored] public float[] bookmarks = [];

    /// <summary>Timeline that plays the story.</summary>
    [Authored(Required = true)] public Timeline timeline;

    /// <summary>Buttons of the story; each may be left out.</summary>
    [Authored] public Button? startButton, nextButton, skipButton;

    /// <summary>Raised to start the closing animation.</summary>
    [Authored] public BindableEvent closeEvent = new();

    private int _bookmarkIndex;

    public override void PlayIntro()
    {
        MusicManager.Instance?.Stop();
        timeline.Play();
    }

    /// <summary>Turns to the next page, or ends the story after the last one.</summary>
    public void Next()
    {
        if (HasJustTurned()) return;
        for (int i = _bookmarkIndex; i < bookmarks.Length; i++)
        {
            float time = bookmarks[i] / FramesPerSecond;
            if (timeline.Time > time) continue;
            timeline.Time = time;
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

    /// <summary>Called when the closing animation has ended.</summary>
    public void OnClosed() => Owner.Destroy();

    /// <summary>Returns whether a page has just turned by itself, without the player's request.</summary>
    private bool HasJustTurned()
    {
        int page = Array.FindLastIndex(bookmarks, b => b / FramesPerSecond <= timeline.Time);
        return page > _bookmarkIndex && timeline.Time < bookmarks[page] / FramesPerSecond + SecondsToNotice;
    }
}
