namespace RizizeZUZ;

/// <summary>Runs frame routines for code that is no component, in all scenes.</summary>
public static class CoroutineHost
{
    /// <summary>Starts a routine; it runs up to its first wait at once.</summary>
    public static Routine Start(IEnumerator<Wait> routine) => CoroutineHoster.Instance.Run(routine);

    /// <summary>The component on which the routines run.</summary>
    public sealed class CoroutineHoster : Component
    {
        /// <summary>The one host, made when it is first needed.</summary>
        public static CoroutineHoster Instance => field.Alive() ?? (field = Create());

        static CoroutineHoster Create()
        {
            var host = new CoroutineHoster();
            Scenes.Kept.Add(new SceneObject("CoroutineHoster") { Components = [host] });
            return host;
        }
    }
}
