namespace Verdanova.Game;

/// <summary>A base class for effects that pass the picture of a camera through a shader.</summary>
public abstract class PostEffectBase : CameraEffect
{
    /// <summary>The name of the shader. If it is empty, the picture isn't changed.</summary>
    public string shader = "";

    Material? _material;

    public Material? _Material => _material ??= GenerateMaterial(shader);

    protected static Material? GenerateMaterial(string shader) => shader == "" ? null : new(shader);
}

/// <summary>Makes the picture shimmer like hot air.</summary>
public sealed class DistortEffect : PostEffectBase
{
    public const string Shimmer = "Shimmer";

    const string Source = """
        uniform shader _MainTex;
        uniform shader _NoiseTex;
        uniform float _Time, _DistortTimeFactor, _DistortStrength;

        half4 paint(Surface s) {
            float2 push = _NoiseTex.eval(fract(s.uv + _Time * _DistortTimeFactor)).rg - 0.5;
            return _MainTex.eval(s.uv + push * _DistortStrength);
        }
        """;

    public float DistortTimeFactor = 0.15f, DistortStrength = 0.01f;
    public Texture? NoiseTexture;

    static DistortEffect() => Shaders.Add(Shimmer, Source);

    protected override Material? Prepare()
    {
        _Material?.Set("_NoiseTex", NoiseTexture);
        _Material?.Set("_Time", (float)(Time.SinceStart % 1000));
        _Material?.Set("_DistortTimeFactor", DistortTimeFactor);
        _Material?.Set("_DistortStrength", DistortStrength);
        return _Material;
    }
}
