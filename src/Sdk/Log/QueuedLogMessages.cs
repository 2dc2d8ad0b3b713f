namespace TovraSDK;

public static partial class ULog
{
    /// <summary>
    /// Holds what was logged before the player agreed to analytics, or on another thread, and sends it as soon as that is allowed.
    /// Anything can be added on any thread, also before the service exists.
    /// </summary>
    [LinkedSingleton(typeof(CloudManager))]
    public sealed class QueuedLogMessages : Singleton<QueuedLogMessages, DefaultFactory<QueuedLogMessages>>
    {
        const int kMAX_QUEUE_SIZE = 500;
        static readonly Queue<(MessageType Type, string Text)> QueuedMessages = [];
        static readonly Queue<Action?> QueuedActions = [];
        bool _canLog;

        static QueuedLogMessages() => App.OnReset(Clear);

        /// <summary>How a text was logged.</summary>
        public enum MessageType { Log, Warning, Error, Verbose }

        /// <summary>Keeps a text; of too many the oldest go.</summary>
        public static void Add(string message, MessageType type)
        {
            lock (QueuedMessages)
            {
                QueuedMessages.Enqueue((type, message));
                while (QueuedMessages.Count > kMAX_QUEUE_SIZE) QueuedMessages.Dequeue();
            }
        }

        /// <summary>Keeps the sending of an event.</summary>
        public static void Add(Action? action)
        {
            lock (QueuedActions) QueuedActions.Enqueue(action);
        }

        /// <summary>Forgets all that waits.</summary>
        public static void Clear()
        {
            lock (QueuedMessages) QueuedMessages.Clear();
            lock (QueuedActions) QueuedActions.Clear();
        }

        /// <inheritdoc/>
        protected override void Step()
        {
            if (!CloudManager.IsCreated || IsShuttingDown || !(_canLog = _canLog || IsReadyToLog())) return;
            lock (QueuedMessages)
            {
                while (QueuedMessages.TryDequeue(out var entry))
                {
                    if (entry.Type != MessageType.Verbose || IsVerbose()) SendAll(entry.Text);
                }
            }
            lock (QueuedActions)
            {
                while (QueuedActions.TryDequeue(out var action)) Invoke(action);
            }
        }

        static void Invoke(Action? action)
        {
            try { action?.Invoke(); }
            catch (Exception e) { LogError($"QueuedLogMessages: failed to invoke action: {e.Message}"); }
        }
    }
}
