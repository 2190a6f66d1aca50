namespace Corvane.Halcyte.AppComponents;

/// <summary>The intro before the first play. It starts when its object is shown.</summary>
public abstract class AbstractHalcyteIntroPlayer : Component
{
    private const string CountKey = "IntroPlayCount";

    /// <summary>Number of intros that have ended on this device.</summary>
    public static int IntroPlayCount
    {
        get => Math.Max(0, Preferences.GetInt(CountKey));
        set => Preferences.SetInt(CountKey, value);
    }

    public abstract void PlayIntro();

    public abstract void Close();

    /// <summary>Called at the end of the intro, or when the player skips it.</summary>
    public virtual void StopIntro()
    {
        IntroPlayCount++;
        App.Instance.Play();
        Close();
    }

    protected override void OnEnable() => PlayIntro();
}
