namespace Stellan.DataBind;

/// <summary>Sets a parameter of an animator to a bound bool, int or float.</summary>
public sealed class AnimatorPropertySetter : AbstractSetter
{
    /// <summary>The animator; the one on the same object if left out.</summary>
    [Authored] public Animator? animator;

    /// <summary>Name of the animator's parameter.</summary>
    [Authored] public string propertyName = "";

    protected override void OnReset() => animator ??= Get<Animator>();

    protected override void OnValueChanged(object? from, object? to)
    {
        switch (to)
        {
            case bool value: animator?.SetBool(propertyName, value); break;
            case int value: animator?.SetInt(propertyName, value); break;
            case float value: animator?.SetFloat(propertyName, value); break;
        }
    }
}
