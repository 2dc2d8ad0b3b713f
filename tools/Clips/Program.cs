// Clips: writes the pictures and clips of the sister games into assets/promotion. Run it in the root of the repository after changing
// one. With the name of a folder it also writes there what happens in each clip, as one picture.

using Pelmora.Clips;

var folder = Directory.CreateDirectory(Path.Combine("assets", "promotion")).FullName;
(string Name, Clip Clip)[] clips = [("tavilo", Tavilo.Clip), ("munpoli", Munpoli.Clip), ("plovika", Plovika.Clip)];
foreach (var (name, clip) in clips)
{
    File.WriteAllText(Path.Combine(folder, name + ".json"), clip.ToLottie());
    if (args is [var sheets]) File.WriteAllBytes(Path.Combine(sheets, name + ".png"), clip.ToSheet());
}
(string Name, Clip Clip, float Second)[] pictures = [("tavilo", Tavilo.Banner, 0.46f), ("munpoli", Munpoli.Clip, 0.2f), ("plovika", Plovika.Clip, 1.1f)];
foreach (var (name, clip, second) in pictures) File.WriteAllBytes(Path.Combine(folder, name + ".png"), clip.ToPng(second));
