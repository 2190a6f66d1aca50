namespace Services;

/// <summary>Pictures that belong to news.</summary>
public interface IPictures
{
    /// <summary>Gives a picture's file, or null and the reason. It is called in a poll.</summary>
    void GetPicture(string path, Action<byte[]?, string> onDone);
}
