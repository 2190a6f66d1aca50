namespace Stellan.DataBind;

/// <summary>A context that follows one thing of the player's.</summary>
public interface IInstanceContext<in TInstance>
{
    void Initialize(TInstance instance);

    void Deinitialize();
}
