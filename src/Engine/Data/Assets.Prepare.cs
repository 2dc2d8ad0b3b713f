namespace Pelmora.Engine;

public static partial class Assets
{
    /// <summary>Decodes a picture or a sound, on the calling thread, so that asking for it later costs nothing.</summary>
    public static void Prepare(string path)
    {
        switch (Path.GetExtension(path))
        {
            case ".png" or ".jpg":
                Texture(path).Prepare();
                break;
            case ".wav":
                Sound(path);
                break;
        }
    }
}
