// Bake FROM TO: draws each SVG file below one folder as a PNG file of the same name below the other, unless that is newer.
// Reading SVG takes a program half a second before its first picture, so the application gets pixels only.

using SkiaSharp;
using Svg.Skia;

var failed = 0;
var (from, to) = (args[0], args[1]);
foreach (var drawing in Directory.EnumerateFiles(from, "*.svg", SearchOption.AllDirectories))
{
    var picture = Path.ChangeExtension(Path.Combine(to, Path.GetRelativePath(from, drawing)), ".png");
    if (File.GetLastWriteTimeUtc(picture) >= File.GetLastWriteTimeUtc(drawing)) continue;
    Directory.CreateDirectory(Path.GetDirectoryName(picture)!);
    using var svg = new SKSvg();
    if (svg.Load(drawing) is not null && svg.Save(picture, SKColors.Empty)) continue;
    Console.Error.WriteLine($"{drawing} : error BAKE : This drawing can't be read.");
    failed = 1;
}
return failed;
