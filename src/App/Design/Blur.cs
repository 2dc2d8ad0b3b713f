namespace Pelmora.Design;

/// <summary>Blurs what lies below a <see cref="Glass"/>.</summary>
static class Blur
{
    /// <summary>
    /// At the strength 0 the sharp picture below is seen, soon after it only the blurred one; "_Color" is a tint that comes with the
    /// strength.
    /// </summary>
    public static readonly Material Material = new("""
        uniform shader blurred;
        uniform float _BumpAmt;
        uniform float _Size;
        uniform float4 _Color;
        half4 main(float2 at)
        {
            float seen = clamp(_BumpAmt * 3, 0, 1);
            return half4(half3(mix(blurred.eval(at).rgb, _Color.rgb, _Color.a * _BumpAmt) * seen), half(seen));
        }
        """);
}
