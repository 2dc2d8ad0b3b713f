using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>An animated WebP or GIF. Most of its frames tell only what differs from the one before.</summary>
sealed class PictureMovie : Movie
{
    const int LargestSide = 4096;
    const double ShortestFrame = 0.011, UsualFrame = 0.1;

    readonly SKCodec codec;
    readonly SKCodecFrameInfo[] frames;
    readonly SKBitmap picture;
    int painted = -1;

    PictureMovie(SKCodec codec, SKCodecFrameInfo[] frames) : base(new(codec.Info.Width, codec.Info.Height), Ends(frames)) =>
        (this.codec, this.frames, picture) = (codec, frames, new(codec.Info.Width, codec.Info.Height));

    public static PictureMovie? Open(SKData file)
    {
        var codec = SKCodec.Create(file);
        if (codec?.FrameInfo is not { Length: > 1 } frames || Math.Max(codec.Info.Width, codec.Info.Height) > LargestSide)
        {
            codec?.Dispose();
            return null;
        }
        var movie = new PictureMovie(codec, frames);
        if (movie.Decode(0)) return movie;
        movie.Free();
        return null;
    }

    public override void Paint(int frame, SKCanvas canvas, SKRect area)
    {
        if (frame < painted) painted = -1;
        while (painted < frame) Decode(painted + 1);
        using var image = SKImage.FromPixels(picture.PeekPixels());
        canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear));
    }

    protected override void Free()
    {
        picture.Dispose();
        codec.Dispose();
    }

    /// <summary>Adds a frame to the picture; a damaged one changes only a part of it, or nothing.</summary>
    bool Decode(int frame)
    {
        painted = frame;
        // A frame that is taken away again after its time is no ground for the next; the decoder then looks for the right one.
        var hasGround = frame > 0 && frames[frame].RequiredFrame >= 0 && frames[frame - 1].DisposalMethod != SKCodecAnimationDisposalMethod.RestorePrevious;
        return codec.GetPixels(picture.Info, picture.GetPixels(), hasGround ? new(frame, frame - 1) : new(frame)) == SKCodecResult.Success;
    }

    /// <summary>Frames that ask for no time at all get as much as web pages give them.</summary>
    static double[] Ends(SKCodecFrameInfo[] frames)
    {
        var end = 0.0;
        return [.. frames.Select(frame => end += frame.Duration / 1000.0 is var time and >= ShortestFrame ? time : UsualFrame)];
    }
}
