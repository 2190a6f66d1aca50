namespace Corvane.EngineTools.GameEventSystem;

public interface IValidationClient : IBroadcaster;

public interface IValidationAgent : ISubscriber;

/// <summary>An agent's answer to a validation request.</summary>
public readonly struct ValidationResult(IValidationAgent agent, bool result, string message)
{
    public readonly IValidationAgent Agent = agent;
    public readonly bool Result = result;
    public readonly string Message = message;
}

/// <summary>Asks all agents to validate a request. If there is no answer, the request counts as valid.</summary>
public static class ValidationSystem
{
    public static EventResponsiveSubscription<TRequest, ValidationResult> Register<TRequest>(
        IValidationAgent agent, RequestAction<TRequest, ValidationResult> validator, long? group = null, long order = 0) =>
        EventSystem.Instance.Subscribe(agent, validator, group, order);

    public static void Unregister<TRequest>(IValidationAgent agent, RequestAction<TRequest, ValidationResult> validator, long? group = null) =>
        EventSystem.Instance.UnSubscribe(agent, validator, group);

    public static void Validate<TRequest>(
        IValidationClient client,
        TRequest request,
        Action<List<EventResponse<ValidationResult>>>? onValidationSuccess,
        Action<List<EventResponse<ValidationResult>>>? onValidationFail,
        long? group = null)
    {
        EventSystem.Instance.Broadcast(client, out List<EventResponse<ValidationResult>>? responses, request, group);
        responses ??= [];
        if (responses.TrueForAll(static r => r.response.Result)) onValidationSuccess?.Invoke(responses);
        else onValidationFail?.Invoke(responses);
    }

    /// <summary>Returns the first positive answer, or an empty one if there is none.</summary>
    public static ValidationResult GetFirstSuccess(List<EventResponse<ValidationResult>> result) => result.Find(static r => r.response.Result).response;

    /// <summary>Returns the first negative answer, or an empty one if there is none.</summary>
    public static ValidationResult GetFirstFail(List<EventResponse<ValidationResult>> result) =>
        result.Find(static r => r.subscriber != null && !r.response.Result).response;
}
