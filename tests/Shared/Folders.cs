/// <summary>The folders in which tests let the app store things.</summary>
static class Folders
{
    /// <summary>Removes one with all that is in it. A download that outlives the app may still write there.</summary>
    public static void Remove(string path)
    {
        for (var tries = 0; ; tries++)
        {
            try
            {
                Directory.Delete(path, recursive: true);
                return;
            }
            catch (IOException) when (tries < 20)
            {
                Thread.Sleep(50);
            }
        }
    }
}
