namespace Pelmora.Design;

/// <summary>Pictures that do more than take a tint. Each call gives a material of its own, whose values can be changed.</summary>
static class Materials
{
    static Material? dissolving, glowing, lightning;

    /// <summary>Lets a picture dissolve into embers from 0 to 1 of "_Dissolve"; "_Ember" is their colour.</summary>
    public static Material Dissolving()
    {
        var material = (dissolving ??= new("""
            uniform shader image;
            uniform float2 size;
            uniform float _Dissolve;
            uniform float4 _Ember;
            float grain(float2 p) { return fract(sin(dot(p, float2(12.9898, 78.233))) * 43758.5453); }
            float cloud(float2 p) {
                float2 i = floor(p), f = smoothstep(0, 1, fract(p));
                return mix(mix(grain(i), grain(i + float2(1, 0)), f.x), mix(grain(i + float2(0, 1)), grain(i + float2(1, 1)), f.x), f.y);
            }
            half4 main(float2 at) {
                half4 color = image.eval(at);
                float2 place = at / size.y * 9;
                float left = cloud(place) * 0.65 + cloud(place * 2.7) * 0.35 - _Dissolve * 1.15 + 0.08;
                float heat = (1 - smoothstep(0.0, 0.12, left)) * step(0.001, _Dissolve);
                color.rgb = mix(color.rgb, _Ember.rgb * color.a, heat);
                return color * smoothstep(-0.02, 0.02, left);
            }
            """)).Copy();
        material.SetColor("_Ember", Looks.Accent);
        return material;
    }

    /// <summary>Lets a picture take on a colour, as far as "_Glow" is opaque.</summary>
    public static Material Glowing() => (glowing ??= new("""
        uniform shader image;
        uniform float4 _Glow;
        half4 main(float2 at) {
            half4 color = image.eval(at);
            return half4(mix(color.rgb, _Glow.rgb * color.a, _Glow.a), color.a);
        }
        """)).Copy();

    /// <summary>Adds a picture's light to what lies below, in the colour "_Light", as far as that is opaque.</summary>
    public static Material Lightning()
    {
        var material = (lightning ??= new("""
            uniform shader image;
            uniform float4 _Light;
            half4 main(float2 at) { return half4(image.eval(at).rgb * _Light.rgb * _Light.a, 0); }
            """)).Copy();
        material.SetColor("_Light", Color.White);
        return material;
    }
}
