// Bake FROM TO: draws each SVG file below one folder as PNG files of the same name below the other, unless those are newer: in its
// own size, in half and in a quarter of it. Reading SVG takes a program half a second before its first picture, so the application
// gets pixels only, and no more of them than a small window shows.

using SkiaSharp;
using Svg.Skia;

var failed = 0;
var (from, to) = (args[0], args[1]);
foreach (var drawing in Directory.EnumerateFiles(from, "*.svg", SearchOption.AllDirectories))
{
    string[] pictures = [.. new[] { ".png", ".half.png", ".quarter.png" }.Select(end => Path.ChangeExtension(Path.Combine(to, Path.GetRelativePath(from, drawing)), end))];
    if (pictures.All(picture => File.GetLastWriteTimeUtc(picture) >= File.GetLastWriteTimeUtc(drawing))) continue;
    Directory.CreateDirectory(Path.GetDirectoryName(pictures[0])!);
    using var svg = new SKSvg();
    if (svg.Load(drawing) is { } content)
    {
        var (width, height) = ((int)content.CullRect.Width, (int)content.CullRect.Height);
        foreach (var picture in pictures)
        {
            Save(content, width, height, picture);
            (width, height) = ((width + 1) / 2, (height + 1) / 2);
        }
        continue;
    }
    Console.Error.WriteLine($"{drawing} : error BAKE : This drawing can't be read.");
    failed = 1;
}
return failed;

static void Save(SKPicture content, int width, int height, string path)
{
    using var surface = SKSurface.Create(new SKImageInfo(width, height));
    surface.Canvas.Scale(width / content.CullRect.Width, height / content.CullRect.Height);
    surface.Canvas.DrawPicture(content);
    using var image = surface.Snapshot();
    using var data = image.Encode(SKEncodedImageFormat.Png, 100);
    using var file = File.Create(path);
    data.SaveTo(file);
}
