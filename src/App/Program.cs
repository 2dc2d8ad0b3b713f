using System.Globalization;
using Pelmora;

if (args.Contains("--log")) Log.KeepOn = true;

if (args is ["--shot", var scene, var seconds, var file, ..])
{
    using var app = new Headless();
    AppScenes.AddAll();
    app.Load(scene);
    app.Run(double.Parse(seconds, CultureInfo.InvariantCulture));
    app.SavePng(file);
    return 0;
}

try
{
    App.Run(new(), () =>
    {
        AppScenes.AddAll();
        Scenes.Load(AppScenes.First);
    });
    return 0;
}
catch (PlatformNotSupportedException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
