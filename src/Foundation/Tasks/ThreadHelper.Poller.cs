namespace RizizeZUZ;

public static partial class ThreadHelper
{
    /// <summary>
    /// Runs the queue of the main thread once a frame, in all scenes. What was queued before the poller exists waits for it.
    /// </summary>
    public sealed class Poller : Component
    {
        const int FramesBefore = 5;

        static Poller() => App.OnReset(() => Instance = null);

        /// <summary>The one poller, from the call that makes it on.</summary>
        public static Poller? Instance { get; private set; }

        /// <summary>Call it when a scene has loaded: the first frames belong to the scene, then the one poller is made.</summary>
        public static async void EnsureCreated()
        {
            if (Instance is not null) return;
            Instance = new();
            try
            {
                await TaskUtil.WaitForFramesTask(FramesBefore, App.Exit);
                Scenes.Kept.Add(new SceneObject("ThreadHelper.Poller") { Components = [Instance] });
            }
            catch (OperationCanceledException)
            {
                Log.Warning("ThreadHelper: app is exiting, not creating poller");
            }
        }

        /// <inheritdoc/>
        protected override void Step() => Drain();
    }
}
