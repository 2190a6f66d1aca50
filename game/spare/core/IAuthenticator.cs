/*
 * Contract for signing in: Authenticate starts it and IsAuthenticated reports the state.
 */
namespace Corvane.Halcyte.Interfaces;

public interface IAuthenticator
{
    void Authenticate();

    bool IsAuthenticated { get; }
}
