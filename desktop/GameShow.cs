using Services;
using Wendmoor.Fablewick;

namespace Desktop;

/// <summary>The game with the services that it brings along.</summary>
internal sealed class GameShow : WorldShow, IDisposable
{
    private readonly EmbeddedServices _services = GameProgram.Begin();

    public void Dispose() => _services.Dispose();
}
