namespace TovraSDK;

/// <summary>
/// A service that exists once, from its first use to the end of the application, across all scenes. A second object of its kind
/// destroys itself. Whoever overrides <see cref="OnObjectCreated"/> calls it first and goes on only when <see cref="WasInitialized"/>.
/// </summary>
/// <typeparam name="T">The service itself.</typeparam>
/// <typeparam name="TFactory">Makes its object when none lies in a scene.</typeparam>
public abstract class Singleton<T, TFactory> : Component
    where T : Singleton<T, TFactory>
    where TFactory : ISingletonFactory<T>, new()
{
    static T? _instance;
    static bool _isShuttingDown;

    static Singleton() => App.OnReset(() => (_instance, _isShuttingDown) = (null, false));

    /// <summary>The live service, made on demand; reading it while the application ends cancels the reader.</summary>
    public static T Instance
    {
        get
        {
            if (!HasLoop)
                throw new TaskCanceledException($"[Singleton] Instance '{typeof(T).FullName}' cannot be created because not playing in editor");
            if (_isShuttingDown)
                throw new TaskCanceledException($"[Singleton] Instance '{typeof(T).FullName}' cannot be created because shutting down.");
            return _instance.Alive() ?? Make();
        }
    }

    /// <summary>Whether the service exists; never makes it.</summary>
    public static bool IsCreated => _instance.Alive() is not null;

    /// <summary>Whether the service ended or is about to; asked before <see cref="Instance"/> by what still runs at the end.</summary>
    public static bool IsShuttingDown => _isShuttingDown;

    /// <summary>Whether this is the root that carries the others.</summary>
    public static bool IsRootSingleton => typeof(T) == typeof(RootSingleton);

    /// <summary>Whether the service's object moves under the root when it is made to last.</summary>
    public bool MoveToRoot { get; init; } = true;

    /// <summary>Whether the service's object moves to the origin when it moves under the root.</summary>
    public bool MoveToOrigin { get; init; }

    /// <summary>Whether this object is the service, and not a duplicate.</summary>
    public bool WasInitialized { get; set; }

    /// <summary>Whether others find the service by what it can do: <see cref="RootSingleton.LocateService"/>.</summary>
    protected virtual bool RegisterAsService => true;

    /// <summary>Whether the service may be made by whoever asks first.</summary>
    protected virtual bool AllowCreationOnDemand => true;

    /// <summary>Whether it is an error that the service ends before the application.</summary>
    protected virtual bool errorIfDestroyedWhilePlaying => true;

    // Between the start of the application and its end, its clean-up included.
    static bool HasLoop => App.Running || App.Exit.IsCancellationRequested;

    /// <inheritdoc cref="Instance"/>
    public static T GetInstance() => Instance;

    /// <summary>Makes the service if there is none, even while the application ends.</summary>
    public static void EnsureCreated()
    {
        if (!IsCreated) Make();
    }

    /// <summary>Makes the service if the application didn't start with its boot scene, which makes all services.</summary>
    public static void EnsureCreatedIfNotBootedNormally()
    {
        if (!RootSingleton.StartedInBootScene) EnsureCreated();
    }

    /// <summary>Another service by what it can do, or none.</summary>
    protected TService? ResolveService<TService>() where TService : class =>
        RootSingleton.LocateService<TService>(out var service) ? service : null;

    protected sealed override void Created() => OnObjectCreated();

    protected sealed override void AppQuitting() => OnAppQuitting();

    protected sealed override void Destroyed() => OnObjectDestroyed();

    /// <summary>Makes this object the service, unless there is one already.</summary>
    protected virtual void OnObjectCreated()
    {
        // A service that lies in a scene may have been found by another object before its own turn came.
        if (_instance.Alive() is { } other && other != this)
        {
            if (IsRootSingleton) Log.Info("destroying duplicate root singleton ...");
            Object.Destroy();
            return;
        }
        var me = (T)this;
        if (IsRootSingleton) RootSingleton.MakePersistent<T, TFactory>(me);
        (_instance, WasInitialized) = (me, true);
        if (RegisterAsService) RootSingleton.RegisterService<Singleton<T, TFactory>>(this);
        if (!Object.IsPersistentAcrossScenes())
        {
            Log.Info($"Making {typeof(T).Name} persistent");
            RootSingleton.MakePersistent<T, TFactory>(me);
        }
        RootSingleton.CreateLinkedSingletonsFor<T>();
    }

    /// <summary>Lets nobody get the service any more.</summary>
    protected virtual void OnAppQuitting()
    {
        if (_instance == this) _isShuttingDown = true;
    }

    /// <summary>Takes the service from the registry, for good.</summary>
    protected virtual void OnObjectDestroyed()
    {
        if (_instance == this && WasInitialized)
        {
            _isShuttingDown = true;
            if (App.Running && errorIfDestroyedWhilePlaying)
            {
                Log.Error($"[Singleton] Singleton {Object.Name} was destroyed while playing. Normally, singletons span the entire " +
                    "lifetime of the app. You can disable this error by overriding errorIfDestroyedWhilePlaying");
            }
            if (RegisterAsService) RootSingleton.UnregisterService<Singleton<T, TFactory>>(this);
        }
        Log.Info($"[Singleton] Singleton {Object.Name}.OnObjectDestroyed() ({(_isShuttingDown ? "shut down" : "duplicate")})");
    }

    static T Make()
    {
        if (!HasLoop) throw new InvalidOperationException("cannot create instance in edit mode");
        if (AppUtil.IsExitingPlayMode) throw new InvalidOperationException("cannot create instance while exiting play mode");
        if (Scenes.Find<T>() is { } placed)
        {
            _instance = placed;
            RootSingleton.MakePersistent<T, TFactory>(placed);
            return placed;
        }
        var made = new TFactory().Create() ?? throw new InvalidOperationException($"There is no template for the service {typeof(T).Name}.");
        _instance = made;
        if (IsRootSingleton) made.Object.Name = "RootSingleton";
        RootSingleton.MakePersistent<T, TFactory>(made);
        if (!made.AllowCreationOnDemand)
        {
            var name = typeof(T).Name;
            Log.Error($"{name} was created on demand, but its configuration indicates this is an error. " +
                $"Wait for it to exist (with {name}.IsCreated) or rework your logic");
        }
        return made;
    }
}
