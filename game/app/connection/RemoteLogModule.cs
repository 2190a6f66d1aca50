using Services;

namespace Stellan.Beta
{
    /// <summary>An entry of the server's game log.</summary>
    public interface IRemoteLog
    {
        /// <summary>The kind of entry.</summary>
        string LogType { get; }

        BackendParam Param { get; }
    }

    /// <summary>Thrown when the server rejects the name of a value.</summary>
    public sealed class ParamKeyNotAllowedException : Exception;

    /// <summary>Thrown when an entry is too large for the server.</summary>
    public sealed class ParamTooLargeException : Exception;
}

namespace Wendmoor.Fablewick
{
    public sealed partial class ProjectManager
    {
        /// <summary>Writes entries to the server's game log, which is read by operators.</summary>
        public sealed class RemoteLogModule(ProjectManager owner) : AbstractModule(owner)
        {
            public override void Initialize() { }

            /// <summary>Sends an entry. If that fails, it isn't sent again.</summary>
            public void SendLog(IRemoteLog log) => GameServices.Backend.Server.InsertGameLog(log.LogType, log.Param).Send(static reply =>
            {
                if (reply.StatusCode == "405") throw new ParamKeyNotAllowedException();
                if (reply.StatusCode == "428") throw new ParamTooLargeException();
            });
        }
    }
}
