using System.Net.Sockets;
using Microsoft.Extensions.Configuration;
using Pelmora.Server;

// The back end by itself: dotnet run --project src/Server -- --port 5080 --data FOLDER
var settings = new ConfigurationBuilder().AddCommandLine(args).Build();
var options = new BackendOptions(settings["data"] ?? BackendOptions.UsualFolder)
{
    Port = settings.GetValue("port", 0),
    HasAds = settings["ads"] is not "NA",
    Providers = id => settings[id + ":address"] is { } address ? new(address, settings[id + ":client"] ?? "") : null,
    Failed = error => Console.Error.WriteLine(error),
};

try
{
    await using var backend = await Backend.StartAsync(options);
    var ended = new TaskCompletionSource();
    Console.CancelKeyPress += (_, press) => press.Cancel = ended.TrySetResult();
    Console.WriteLine($"Listening on {backend.Address}, everything is kept in {options.Folder}");
    if (backend.Repair is { } repair) Console.WriteLine($"The database was damaged. In its place: {(repair.CopyOf is { } time ? $"its copy of {time:u}" : "an empty one")}.");
    await ended.Task;
    return 0;
}
catch (Exception e) when (e is IOException or SocketException or UnauthorizedAccessException or OutdatedException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
