namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class BinaryBufferModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>Loads a picture from the server. One of the two is called.</summary>
        public void GetTexture(string path, Action<Texture>? successCallback, Action<string>? errorCallback) => errorCallback?.Invoke("");
    }
}
