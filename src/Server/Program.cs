using Microsoft.Extensions.Configuration;
using Pelmora.Server;

// The back end by itself: dotnet run --project src/Server -- --port 5080 --data FOLDER
var settings = new ConfigurationBuilder().AddCommandLine(args).Build();
var options = new BackendOptions(settings["data"] ?? BackendOptions.UsualFolder)
{
    Port = settings.GetValue("port", 0),
    Failed = error => Console.Error.WriteLine(error),
};

var ended = new TaskCompletionSource();
Console.CancelKeyPress += (_, press) => press.Cancel = ended.TrySetResult();
await using var backend = await Backend.StartAsync(options);
Console.WriteLine($"Listening on {backend.Address}, everything is kept in {options.Folder}");
await ended.Task;
