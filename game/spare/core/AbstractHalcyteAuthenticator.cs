namespace Corvane.Halcyte.AppComponents;

public interface IAuthenticator
{
    void Authenticate();

    bool IsAuthenticated { get; }
}

public abstract class AbstractHalcyteAuthenticator : Component, IAuthenticator
{
    public abstract void Authenticate();

    public abstract bool IsAuthenticated { get; }
}
