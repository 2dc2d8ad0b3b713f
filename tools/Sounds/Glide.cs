namespace Pelmora.Sounds;

/// <summary>A pitch in hertz that moves, fast at first, and has all but arrived after some seconds. A plain number is a pitch that stays.</summary>
readonly record struct Glide(double From, double To, double Within)
{
    public double At(double time) => To * Math.Pow(From / To, Math.Exp(-3 * time / Within));

    public static Glide operator *(Glide glide, double factor) => new(glide.From * factor, glide.To * factor, glide.Within);

    public static implicit operator Glide(double pitch) => new(pitch, pitch, 1);
}
