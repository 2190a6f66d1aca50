namespace Stellan.DataBind;

/// <summary>Sets an animator's parameter of the bound value's kind.</summary>
public sealed class AnimatorPropertySetter : AbstractSetter
{
    /// <summary>The animator on the same object when left out.</summary>
    [Authored] public Animator? animator;

    /// <summary>Which of the animator's parameters follows the bound value.</summary>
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
