// Bake FROM TO: draws each SVG file below one folder as PNG files of the same name below the other, unless those are newer: in its
// own size, in half and in a quarter of it. Reading SVG takes a program half a second before its first picture, so the application
// gets pixels only, and no more of them than a small window shows. A drawing can take pieces of others in its folder, such as
// href="tomato.svg#crown"; what lies in them must not refer to clips or pieces itself.

using SkiaSharp;
using Svg.Skia;

var failed = 0;
var (from, to) = (args[0], args[1]);
foreach (var drawing in Directory.EnumerateFiles(from, "*.svg", SearchOption.AllDirectories))
{
    string[] pictures = [.. new[] { ".png", ".half.png", ".quarter.png" }.Select(end => Path.ChangeExtension(Path.Combine(to, Path.GetRelativePath(from, drawing)), end))];
    var icon = Path.GetFileNameWithoutExtension(drawing) == "window-icon" ? Path.ChangeExtension(pictures[0], ".ico") : null;
    var drawn = Directory.EnumerateFiles(Path.GetDirectoryName(drawing)!, "*.svg").Max(File.GetLastWriteTimeUtc);
    if ((icon is null || File.Exists(icon)) && pictures.All(picture => File.GetLastWriteTimeUtc(picture) >= drawn)) continue;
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
        if (icon is not null) SaveIcon(content, icon);
        continue;
    }
    Console.Error.WriteLine($"{drawing} : error BAKE : This drawing can't be read.");
    failed = 1;
}
return failed;

static void Save(SKPicture content, int width, int height, string path)
{
    using var file = File.Create(path);
    file.Write(Draw(content, width, height));
}

// The program's icon on Windows: a list of places and lengths, and behind it a picture for each size that the system asks for.
static void SaveIcon(SKPicture content, string path)
{
    (int Size, byte[] Picture)[] all = [.. new[] { 16, 32, 48, 256 }.Select(size => (size, Draw(content, size, size)))];
    const int head = 6, entry = 16;
    using var file = new BinaryWriter(File.Create(path));
    foreach (var word in (ReadOnlySpan<short>)[0, 1, (short)all.Length]) file.Write(word);
    var place = head + all.Length * entry;
    foreach (var (size, picture) in all)
    {
        file.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]); // 256 is written as 0.
        file.Write(picture.Length);
        file.Write(place);
        place += picture.Length;
    }
    foreach (var (_, picture) in all) file.Write(picture);
}

static byte[] Draw(SKPicture content, int width, int height)
{
    using var surface = SKSurface.Create(new SKImageInfo(width, height));
    surface.Canvas.Scale(width / content.CullRect.Width, height / content.CullRect.Height);
    surface.Canvas.DrawPicture(content);
    using var image = surface.Snapshot();
    using var data = image.Encode(SKEncodedImageFormat.Png, 100);
    return data.ToArray();
}
