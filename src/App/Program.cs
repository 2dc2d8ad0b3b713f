using Pelmora;
using Pelmora.Scenarios;
using Pelmora.Start;

try
{
    var start = new StartArguments(args);
    if (start.KeepsLog) Log.StaysOn = true;
    if (start.Shot is { } shot)
    {
        shot.Save();
        return 0;
    }

    var lab = start.Scenario is { } scenario ? new DesktopTestLab(scenario, start.Results, start.Data) : null;
    if ((lab?.Folder ?? start.Data) is { } folder)
    {
        Directory.CreateDirectory(folder);
        (Storage.Folder, Family.Folder) = (folder, Path.Combine(folder, "family")); // Also where it lies beside the player's.
    }
    using var run = lab ?? (IDisposable?)OneWindow.Claim(args, later => new StartArguments(later).Deliver());
    if (run is null)
    {
        Log.Info("The game is open already, and its window comes forward.");
        return 0;
    }

    start.Deliver();
    var registering = Task.Run(AppScenes.Register);
    App.Run(new() { Icon = "art/scene/window-icon.quarter.png" }, () =>
    {
        Task.Run(() => Assets.Prepare(Backdrop.Logo)); // Ready when the first scene is built.
        if (start is { Data: null, Scenario: null }) Task.Run(() => LinkScheme.Claim(AppRedirect.GetUrlSchemeFromBundleId(Device.BundleId), "Pelmora"));
        registering.Wait();
        AppScenes.Begin();
        Scenes.Load(AppScenes.First);
    });
    return lab?.ExitCode ?? 0;
}
catch (Exception error) when (error is WrongArgumentException or IOException or UnauthorizedAccessException or PlatformNotSupportedException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
