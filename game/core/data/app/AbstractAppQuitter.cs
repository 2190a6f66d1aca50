/*
 * Ends the program on request and reports the quit first.
 */
namespace Corvane.Halcyte.AppComponents;

public abstract class AbstractAppQuitter : Component
{
    public virtual void Invoke()
    {
        // Without a logger the event is skipped, but the program still quits.
        App.Instance.AnalyticsEventLogger?.SendEventV2(EventData.EventNames.AppQuit, [new EventData(EventData.ParamNames.Method, nameof(Invoke))]);
        Application.Quit();
    }
}
