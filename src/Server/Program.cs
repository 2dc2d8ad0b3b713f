using System.Net.Sockets;
using Pelmora.Server;

// The back end by itself: dotnet run --project src/Server -- --port 5080 --data FOLDER
Dictionary<string, Func<string, bool>> known = new()
{
    ["--port"] = value => ushort.TryParse(value, out _),
    ["--data"] = value => value != "",
    ["--ads"] = value => value is "NA",
};
foreach (var provider in Provider.All)
{
    known[$"--{provider.Id}:address"] = value => Uri.TryCreate(value, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";
    known[$"--{provider.Id}:client"] = value => value != "";
}

Dictionary<string, string> settings = [];
foreach (var pair in args.SelectMany(argument => argument.StartsWith("--") ? argument.Split('=', 2) : [argument]).Chunk(2))
{
    if (pair is not [var name, var value] || !known.TryGetValue(name, out var isRight) || !isRight(value))
    {
        Console.Error.WriteLine($"The back end can't use \"{string.Join(' ', pair)}\".");
        return 1;
    }
    settings[name] = value;
}

var options = new BackendOptions(settings.GetValueOrDefault("--data", BackendOptions.UsualFolder))
{
    Port = int.Parse(settings.GetValueOrDefault("--port", "0")),
    HasAds = !settings.ContainsKey("--ads"),
    Providers = id => settings.TryGetValue($"--{id}:address", out var address) ? new(address, settings.GetValueOrDefault($"--{id}:client", "")) : null,
    Failed = error => Console.Error.WriteLine(error),
    SignatureRefused = () => Console.Error.WriteLine("The signature of a call was refused. Is PELMORA_SERVER_SECRET the signature_secret in keys.json?"),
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
