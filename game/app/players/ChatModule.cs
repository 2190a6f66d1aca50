using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class ChatModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>The channel that the player reads.</summary>
        public ChatChannel? CurrentChannel => null;

        public bool IsCurrentChannel(ChatChannel channel) => false;
    }
}
