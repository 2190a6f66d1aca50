namespace Services;

/// <summary>Loads the pictures of news.</summary>
public interface IPictures
{
    /// <summary>Loads a picture's file. The callback runs in a poll and gets the bytes, or null and the reason.</summary>
    void GetPicture(string path, Action<byte[]?, string> onDone);
}
