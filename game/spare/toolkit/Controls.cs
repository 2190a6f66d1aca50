/*
 * Gives controls common base types; a slider's Value goes through the accessors that its subclass
 * supplies.
 */
namespace Corvane.EngineTools.Components;

public abstract class AbstractSlider : AbstractComponent
{
    public float Value
    {
        get => GetValue();
        set => SetValue(value);
    }

    protected abstract float GetValue();

    protected abstract void SetValue(float value);
}

public class ButtonBase : Component;
