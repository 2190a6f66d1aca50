/*
 * Lets a component serve as an IAuthenticator, leaving both members to subclasses.
 */
using Corvane.Halcyte.Interfaces;

namespace Corvane.Halcyte.AppComponents;

public abstract class AbstractHalcyteAuthenticator : Component, IAuthenticator
{
    public abstract void Authenticate();

    public abstract bool IsAuthenticated { get; }
}
