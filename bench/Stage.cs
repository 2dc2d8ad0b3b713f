using SkiaSharp;

namespace Pelmora.Bench;

/// <summary>Runs a scene frame by frame in a window, which waits for the display only if asked, or in memory where there is none.</summary>
sealed class Stage : IDisposable
{
    static readonly TimeSpan FrameLength = TimeSpan.FromSeconds(1.0 / 60);
    readonly Host host;
    readonly FrameLoop loop;

    public Stage(params SceneObject[] scene) : this(false, scene) { }

    Stage(bool inRealTime, params SceneObject[] scene)
    {
        host = inRealTime ? new WindowHost(new()) : Open();
        loop = new(host, new());
        Log.On = false; // Only figures are to be read.
        foreach (var thing in scene) Scenes.Active.Add(thing);
    }

    /// <summary>Measures something in a scene of the app, which starts without anything stored.</summary>
    public static double In(string scene, Func<Stage, double> measure, bool inRealTime = false)
    {
        var (usual, own) = (Storage.Folder, Directory.CreateTempSubdirectory("pelmora-").FullName);
        Storage.Folder = own;
        try
        {
            using var stage = new Stage(inRealTime);
            AppScenes.AddAll();
            var loading = Scenes.LoadAsync(scene);
            while (!loading.IsDone) stage.Frame();
            stage.Frame();
            return measure(stage);
        }
        finally
        {
            Storage.Folder = usual;
            Directory.Delete(own, recursive: true);
        }
    }

    /// <summary>Runs a frame of the scene and shows it.</summary>
    public void Frame() => Frame(FrameLength);

    /// <summary>Runs a frame of any length.</summary>
    public void Frame(TimeSpan length) => loop.Frame(length);

    /// <summary>What a frame leaves to the garbage collector, once some have passed.</summary>
    public double BytesOfFrame(int warmUp, int frames)
    {
        for (var i = 0; i < warmUp; i++) Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++) Frame();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames;
    }

    /// <summary>Shows what is drawn by hand, on the same canvas.</summary>
    public void Present(Action<SKCanvas> paint) => host.Present(paint);

    public void Dispose()
    {
        loop.Dispose();
        host.Dispose();
    }

    static Host Open()
    {
        try
        {
            return new WindowHost(new() { VerticalSync = false });
        }
        catch (PlatformNotSupportedException)
        {
            return new MemoryHost { PaintsEveryFrame = true };
        }
    }
}
