namespace RizizeZUZ;

public static partial class ThreadHelper
{
    /// <summary>Runs the queue once a frame, in all scenes. What was queued before it exists waits for it.</summary>
    public sealed class Poller : Component
    {
        const int FramesBefore = 5;

        static Poller? instance;

        static Poller() => App.OnReset(() => instance = null);

        /// <summary>Call it when a scene has loaded: the first frames belong to the scene, then the one poller is made.</summary>
        public static async void EnsureCreated()
        {
            if (instance is not null) return;
            instance = new();
            try
            {
                await TaskUtil.WaitForFramesTask(FramesBefore, App.Exit);
                Scenes.Kept.Add(new SceneObject("ThreadHelper.Poller") { Components = [instance] });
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
