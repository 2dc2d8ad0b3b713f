using SkiaSharp;

namespace Pelmora.Bench;

/// <summary>Runs a scene frame by frame in a window that doesn't wait for the display, or in memory where there is none.</summary>
sealed class Stage : IDisposable
{
    static readonly TimeSpan FrameLength = TimeSpan.FromSeconds(1.0 / 60);
    readonly Host host;
    readonly FrameLoop loop;

    public Stage(params SceneObject[] scene)
    {
        host = Open();
        loop = new(host, new());
        Log.On = false; // Only figures are to be read.
        foreach (var thing in scene) Scenes.Active.Add(thing);
    }

    /// <summary>Measures something in a scene of the app, which starts without anything stored.</summary>
    public static double In(string scene, Func<Stage, double> measure)
    {
        var (usual, own) = (Storage.Folder, Directory.CreateTempSubdirectory("pelmora-").FullName);
        Storage.Folder = own;
        try
        {
            using var stage = new Stage();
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
    public void Frame() => loop.Frame(FrameLength);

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
