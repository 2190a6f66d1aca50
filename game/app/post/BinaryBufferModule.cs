namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Downloads pictures from the server.</summary>
    public sealed class BinaryBufferModule(ProjectManager owner) : AbstractModule(owner)
    {
        public override void Initialize() { }

        /// <summary>Downloads a picture and later calls one of the callbacks. The caller has to dispose of the texture.</summary>
        public void GetTexture(string path, Action<Texture>? successCallback, Action<string>? errorCallback) => GameServices.Current.Pictures.GetPicture(path, (bytes, error) =>
        {
            if (bytes == null) errorCallback?.Invoke(error);
            else Owner.StartRoutine(Decode(bytes, successCallback, errorCallback));
        });

        /// <summary>Decodes the picture in the background, because that can take longer than a frame.</summary>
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
