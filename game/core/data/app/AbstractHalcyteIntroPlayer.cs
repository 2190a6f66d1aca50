namespace Corvane.Halcyte.AppComponents;

/// <summary>The intro before the first play. It begins when its object is shown.</summary>
public abstract class AbstractHalcyteIntroPlayer : Component
{
    private const string CountKey = "IntroPlayCount";

    /// <summary>How often an intro has ended on this device.</summary>
    public static int IntroPlayCount
    {
        get => Math.Max(0, Preferences.GetInt(CountKey));
        set => Preferences.SetInt(CountKey, value);
    }

    public abstract void PlayIntro();

    public abstract void Close();

    /// <summary>At the intro's end, or when the player skips it.</summary>
    public virtual void StopIntro()
    {
        IntroPlayCount++;
        App.Instance.Play();
        Close();
    }

    protected override void OnEnable() => PlayIntro();
}
