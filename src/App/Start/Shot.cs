using System.Globalization;

namespace Pelmora.Start;

/// <summary>A picture of what a scene looks like after some seconds, taken without a window.</summary>
sealed record Shot(string Scene, double Seconds, string File, int Width, int Height)
{
    const int LargestSide = 8192;

    /// <summary>Reads what stands behind "--shot".</summary>
    public static Shot Read(string[] arguments) =>
        arguments is [var scene, var length, var file, .. var more] && AppScenes.All.Any(recipe => recipe.Name == scene)
        && double.TryParse(length, CultureInfo.InvariantCulture, out var seconds) && seconds is >= 0 and < double.PositiveInfinity
        && (more is [] ? "540x960" : more is [var size] ? size : "").Split('x') is [var across, var up]
        && int.TryParse(across, out var width) && int.TryParse(up, out var height) && width is > 0 and <= LargestSide && height is > 0 and <= LargestSide
            ? new(scene, seconds, file, width, height)
            : throw new WrongArgumentException(
                $"--shot needs a scene ({string.Join(", ", AppScenes.All.Select(recipe => recipe.Name))}), seconds and a file; a size such as 540x960 can follow.");

    /// <summary>Takes the picture and saves it.</summary>
    public void Save()
    {
        using var app = new Headless(width: Width, height: Height);
        AppScenes.AddAll();
        app.Load(Scene);
        app.Run(Seconds);
        app.SavePng(File);
    }
}
