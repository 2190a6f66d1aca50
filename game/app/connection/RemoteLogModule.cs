using Services;

namespace Stellan.Beta
{
    /// <summary>An entry of the server's game log.</summary>
    public interface IRemoteLog
    {
        /// <summary>What kind of entry it is.</summary>
        string LogType { get; }

        BackendParam Param { get; }
    }

    /// <summary>The server refused the name of a value.</summary>
    public sealed class ParamKeyNotAllowedException : Exception;

    /// <summary>The entry was too large for the server.</summary>
    public sealed class ParamTooLargeException : Exception;
}

namespace Wendmoor.Fablewick
{
    public sealed partial class ProjectManager
    {
        /// <summary>Writes to the server's game log, which operators read.</summary>
        public sealed class RemoteLogModule(ProjectManager owner) : AbstractModule(owner)
        {
            public override void Initialize() { }

            /// <summary>An entry that doesn't arrive is never sent again.</summary>
            public void SendLog(IRemoteLog log) => GameServices.Backend.Server.InsertGameLog(log.LogType, log.Param).Send(static reply =>
            {
                if (reply.StatusCode == "405") throw new ParamKeyNotAllowedException();
                if (reply.StatusCode == "428") throw new ParamTooLargeException();
            });
        }
    }
}
