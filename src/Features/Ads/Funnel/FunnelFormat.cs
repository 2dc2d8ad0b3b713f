using System.Text.Json.Serialization;

namespace TovraSDK;

/// <summary>How the milestones and what is known of each are stored.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(EventBuffer))]
[JsonSerializable(typeof(SentEvents))]
[JsonSerializable(typeof(CashoutTracker.PersistentData), TypeInfoPropertyName = nameof(CashoutTracker))]
[JsonSerializable(typeof(CompositeEventTracker.PersistentData), TypeInfoPropertyName = nameof(CompositeEventTracker))]
[JsonSerializable(typeof(LevelCompletedTracker.PersistentData), TypeInfoPropertyName = nameof(LevelCompletedTracker))]
[JsonSerializable(typeof(SignInTracker.PersistentData), TypeInfoPropertyName = nameof(SignInTracker))]
sealed partial class FunnelFormat : JsonSerializerContext;
