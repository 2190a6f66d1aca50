/*
 * Declares how events leave the game, in two parallel families, SendEvent and SendEventV2, whose
 * overloads take no parameter, one named value or an array of EventData. App and
 * AbstractAppQuitter use the second family.
 */
namespace Corvane.Halcyte.AppComponents;

/// <summary>Sends analytics events. Its methods return without waiting for the result.</summary>
public abstract class AbstractAnalyticsEventLogger : Component
{
    public abstract void SendEvent(string eventName);
    public abstract void SendEvent(string eventName, string paramName, double value);
    /// <summary>
    /// An int argument binds here and stays an int, whereas EventData has no constructor for int
    /// and widens it to long.
    /// </summary>
    public abstract void SendEvent(string eventName, string paramName, int value);
    public abstract void SendEvent(string eventName, string paramName, long value);
    public abstract void SendEvent(string eventName, string paramName, string value);
    public abstract void SendEvent(string eventName, EventData[] data);
    public abstract void SendEventV2(string eventName);
    public abstract void SendEventV2(string eventName, string paramName, double value);
    public abstract void SendEventV2(string eventName, string paramName, int value);
    public abstract void SendEventV2(string eventName, string paramName, long value);
    public abstract void SendEventV2(string eventName, string paramName, string value);
    public abstract void SendEventV2(string eventName, EventData[] data);
}
