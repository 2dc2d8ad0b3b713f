// Licences LIST TO: writes a file for each package into a folder, with all that its licence asks to hand on with it. The list has
// files and folders of the packages. The text is the package's own, or else the standard one of the licence that it names, below its
// copyright line. The folder "texts" has the standard ones, and those that a package should have and lacks, under the package's name.

using System.Xml.Linq;

var failed = 0;
var (list, to) = (args[0], args[1]);
if (Directory.Exists(to)) Directory.Delete(to, recursive: true);
Directory.CreateDirectory(to);
foreach (var package in File.ReadLines(list).Select(PackageOf).Distinct())
{
    var about = XDocument.Load(Directory.GetFiles(package, "*.nuspec").Single()).Root!.Elements().Single();
    var (name, licence) = (Said("id")!, Said("license"));
    string[] texts = [.. Texts(package, "LICENSE", "LICENCE", "COPYING")];
    if (texts is [] && licence is not null)
        texts = [.. new[] { Path.Combine(package, licence), Standard(licence) }.Where(File.Exists).Take(1)];
    if (texts is [])
    {
        Console.Error.WriteLine($"{package} : error LICENCE : {name} comes without the text of its licence, {licence ?? "which it doesn't name"}. It belongs into tools/Licences/texts.");
        failed = 1;
        continue;
    }
    texts = [.. texts, .. Texts(package, "NOTICE", "THIRD-PARTY"), .. new[] { Standard(name) }.Where(File.Exists)];
    var head = $"{name} {Said("version")}\n{Said("copyright") ?? $"Copyright (c) {Said("authors")}"}\n";
    File.WriteAllText(Path.Combine(to, $"{name}.txt"), string.Join("\n\n", [head, .. texts.Select(File.ReadAllText)]).ReplaceLineEndings());

    string? Said(string what) => about.Elements().FirstOrDefault(element => element.Name.LocalName == what)?.Value;
}
return failed;

static string PackageOf(string path) => Directory.Exists(path) && Directory.EnumerateFiles(path, "*.nuspec").Any() ? path.TrimEnd('/', '\\') : PackageOf(Path.GetDirectoryName(path)!);

static IEnumerable<string> Texts(string package, params string[] names) =>
    Directory.EnumerateFiles(package).Where(file => names.Any(name => Path.GetFileName(file).StartsWith(name, StringComparison.OrdinalIgnoreCase))).Order(StringComparer.Ordinal);

static string Standard(string name) => Path.Combine(AppContext.BaseDirectory, "texts", $"{name}.txt");
