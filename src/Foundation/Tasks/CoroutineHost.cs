namespace RizizeZUZ;

/// <summary>Runs frame routines for code that is no component, in all scenes.</summary>
public static class CoroutineHost
{
    static CoroutineHoster Instance => field.Alive() ?? (field = CoroutineHoster.Create());

    /// <summary>Starts a routine; it runs up to its first wait at once.</summary>
    public static Routine Start(IEnumerator<Wait> routine) => Instance.Run(routine);

    sealed class CoroutineHoster : Component
    {
        public static CoroutineHoster Create()
        {
            var host = new CoroutineHoster();
            Scenes.Kept.Add(new SceneObject("CoroutineHoster") { Components = [host] });
            return host;
        }
    }
}
