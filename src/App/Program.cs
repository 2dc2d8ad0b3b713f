using System.Globalization;
using Pelmora;
using Pelmora.Platform;
using Pelmora.Scenarios;

if (args is [LinkScheme.Argument, var link, ..]) args = [link];
if (args.Contains("--log")) Log.KeepOn = true;

if (args is ["--shot", var scene, var seconds, var file, .. var more])
{
    var size = more is [var pixels, ..] ? pixels.Split('x').Select(int.Parse).ToArray() : [540, 960];
    using var app = new Headless(width: size[0], height: size[1]);
    AppScenes.AddAll();
    app.Load(scene);
    app.Run(double.Parse(seconds, CultureInfo.InvariantCulture));
    app.SavePng(file);
    return 0;
}

using var lab = args.Contains("--scenario") ? new DesktopTestLab(args) : null;
if (Links.HandOver(args)) return 0;

try
{
    var registering = Task.Run(AppScenes.Register);
    App.Run(new() { Icon = "art/scene/window-icon.quarter.png" }, () =>
    {
        Task.Run(() => Assets.Prepare(Backdrop.Logo)); // Ready when the first scene is built.
        if (lab is null) Task.Run(() => LinkScheme.Claim(AppRedirect.GetUrlSchemeFromBundleId(Device.BundleId), "Pelmora"));
        registering.Wait();
        AppScenes.Begin();
        Scenes.Load(AppScenes.First);
    });
    return lab?.ExitCode ?? 0;
}
catch (PlatformNotSupportedException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
