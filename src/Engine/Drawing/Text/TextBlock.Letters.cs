namespace Pelmora.Engine;

public sealed partial class TextBlock
{
    readonly List<Rect> bounds = [];
    readonly List<Matrix3x2> poses = [];
    Rect whole;

    /// <summary>
    /// Places each letter by itself whenever the text is painted: it is told where the letter lies and where the whole text does.
    /// </summary>
    public Func<Rect, Rect, LetterPose>? Pose { get; set => Set(ref field, value, Stage.Broken); }

    /// <summary>Where each letter of a text with a <see cref="Pose"/> stands now; one for each piece.</summary>
    internal IReadOnlyList<Matrix3x2> PoseLetters()
    {
        Reach(Stage.Built);
        for (var i = 0; i < poses.Count; i++)
        {
            var pose = Pose!(bounds[i], whole);
            // Letters are painted downwards from the upper edge of the box.
            var middle = new Vector2(bounds[i].Center.X, Box.Y - bounds[i].Center.Y);
            poses[i] = Matrix3x2.CreateRotation(-float.DegreesToRadians(pose.Angle), middle) * Matrix3x2.CreateTranslation(pose.Move.X, -pose.Move.Y);
        }
        return poses;
    }

    void EndLetter(in Glyph letter)
    {
        var ink = letter.Font.Measure(letter.Shape, size);
        var place = places[^1];
        EndRun(letter.Font);
        EndPiece(letter.Color);
        var lies = new Rect(place.X + ink.Left, Box.Y - place.Y - ink.Bottom, ink.Width, ink.Height);
        whole = bounds.Count == 0 ? lies : Rect.Between(Vector2.Min(whole.Min, lies.Min), Vector2.Max(whole.Max, lies.Max));
        bounds.Add(lies);
        poses.Add(Matrix3x2.Identity);
    }
}
