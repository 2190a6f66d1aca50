namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Fetches pictures from the server.</summary>
    public sealed class BinaryBufferModule(ProjectManager owner) : AbstractModule(owner)
    {
        public override void Initialize() { }

        /// <summary>One of the two is called, later. The texture belongs to the caller.</summary>
        public void GetTexture(string path, Action<Texture>? successCallback, Action<string>? errorCallback) => GameServices.Current.Pictures.GetPicture(path, (bytes, error) =>
        {
            if (bytes == null) errorCallback?.Invoke(error);
            else Owner.StartRoutine(Decode(bytes, successCallback, errorCallback));
        });

        /// <summary>Away from the frame: a large picture takes longer than one.</summary>
        private static IEnumerator<Wait?> Decode(byte[] bytes, Action<Texture>? successCallback, Action<string>? errorCallback)
        {
            LoadedTexture? texture = null;
            var work = Task.Run(() => texture = LoadedTexture.Decode(bytes));
            if (Content.LoadsAtOnce) work.Wait();
            while (!work.IsCompleted) yield return null;
            if (texture == null) errorCallback?.Invoke("no picture");
            else if (successCallback == null) texture.Dispose();
            else successCallback(texture);
        }
    }
}
