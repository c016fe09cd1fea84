using System.Collections.Concurrent;
using SkiaSharp;

namespace Verdanova.Engine;

/// <summary>
/// Compiles shaders, and finds them by name. A shader is written in SkSL, and returns the color of a point on a surface,
/// premultiplied by alpha: <c>half4 paint(Surface s)</c>. The values of a material are uniforms, such as
/// <c>uniform half4 Tint;</c>. A texture is declared as <c>uniform shader Texture;</c> and read with <c>Texture.eval(s.uv)</c>.
/// </summary>
public static class Shaders
{
    /// <summary>
    /// The circumference in pixels above which even the finest textures show single pixels on a sphere. For larger spheres, the
    /// constant <c>isNear</c> is true in shaders.
    /// </summary>
    const float NearCircumference = 5000;

    const string CommonSource = """
        struct Surface {
            float2 uv;      // the texture coordinates, from 0 to 1, with y pointing up
            float3 point;   // the point on a sphere of radius 1 that rotates with the surface
            float3 normal;  // points away from the surface: x to the right, y up, z toward the viewer
            float2 slant;   // the direction of the light along the surface: x to the east, y to the north
            float facing;   // how much the surface faces the viewer: 1 in the middle of a sphere, 0 at its edge
            float edge;     // the distance from the middle of a sphere in the picture: 1 at its edge, more outside
        };
        uniform float3 toLight;
        uniform float3 lightColor;
        uniform float3 toGlint; // halfway between light and viewer. Surfaces that face this way reflect the light.

        // Returns atan(y, x) in full turns. The error is too small to be seen, and this is twice as fast.
        float angle(float y, float x) {
            float2 a = abs(float2(x, y));
            float t = min(a.x, a.y) / max(max(a.x, a.y), 1e-6);
            float t2 = t * t;
            float turn = t * (0.15902979 + t2 * (-0.05111627 + t2 * (0.02327791 - t2 * 0.00620433)));
            turn = a.y > a.x ? 0.25 - turn : turn;
            turn = x < 0 ? 0.5 - turn : turn;
            return y < 0 ? -turn : turn;
        }

        Surface at(float3 point, float3 normal) {
            float2 uv = float2(0.5 + angle(point.z, point.x), 0.5 + asin(clamp(point.y, -1, 1)) * 0.31830989);
            return Surface(uv, point, normal, float2(0), 1, 0);
        }

        """;

    const string SphereMain = """

        uniform float3x3 fromView; // converts directions in the picture to the coordinates of the sphere
        uniform float3x3 toView; // converts normals of the sphere to directions in the picture
        uniform float3 lightOnBall; // the direction of the light, in the coordinates of the sphere
        uniform float nearness; // how close the viewer is: 0 without perspective, 1 at the surface

        // p is the position in the circle that is drawn, whose radius is 1.
        half4 main(float2 p) {
            float facing = sqrt(max(0, 1 - dot(p, p)));
            float3 point = fromView * float3(p, facing + nearness);
            if (!isPlain) point /= 1 + nearness * facing;
            Surface s = at(point, isPlain ? float3(p, facing) : normalize(toView * point));
            s.facing = facing;
            s.edge = length(p);
            s.slant = float2(
                point.x * lightOnBall.z - point.z * lightOnBall.x,
                lightOnBall.y - point.y * dot(point, lightOnBall));
            return paint(s);
        }
        """;

    const string SkyMain = """

        uniform float3x3 fromView;

        half4 main(float2 p) {
            return paint(at(normalize(fromView * float3(p, 1)), float3(0, 0, 1)));
        }
        """;

    const string RectangleMain = """

        half4 main(float2 p) {
            float longitude = (p.x - 0.5) * 6.2831853;
            float latitude = (p.y - 0.5) * 3.1415927;
            float3 point = float3(cos(longitude) * cos(latitude), sin(latitude), sin(longitude) * cos(latitude));
            Surface s = at(point, float3(0, 0, 1));
            s.uv = p;
            return paint(s);
        }
        """;

    // Scenes may be prepared on other threads, so this dictionary is concurrent.
    static readonly ConcurrentDictionary<string, Shader> shaders = new();

    /// <summary>Adds a shader, or replaces the one with the same name.</summary>
    public static void Add(string name, string source, params BakedTexture[] layers) =>
        shaders[name] = new Shader(name, source, layers);

    /// <summary>
    /// Returns a shader for spheres, or null if it doesn't exist or doesn't compile. Such an error is only logged once.
    /// </summary>
    /// <param name="isPlain">
    /// Whether the sphere is round, seen without perspective, and not just a halo. Most spheres are, and take less calculation.
    /// </param>
    /// <param name="circumference">The circumference of the sphere in pixels.</param>
    internal static ShaderProgram? ForSphere(string name, bool isPlain, float circumference) =>
        Find(name).GetSphereProgram(isPlain, isNear: circumference > NearCircumference);

    internal static ShaderProgram? ForRectangle(string name) => Find(name).Rectangle.Value;

    internal static ShaderProgram? ForSky(string name) => Find(name).Sky.Value;

    static Shader Find(string name) => shaders.GetOrAdd(name, static name => new Shader(name, null, []));

    /// <summary>A shader and its programs, each of which is compiled when it is first needed.</summary>
    sealed class Shader(string name, string? source, BakedTexture[] layers)
    {
        public readonly Lazy<ShaderProgram?> Sky = new(() => Compile(name, source, SkyMain, layers));
        public readonly Lazy<ShaderProgram?> Rectangle = new(() => Compile(name, source, RectangleMain, layers));

        // There is a program for each combination of isPlain and isNear. If these weren't constants, a software OpenGL would
        // calculate both branches of every "if" that depends on them.
        readonly Lazy<ShaderProgram?> sphere = new(() => CompileSphere(name, source, layers, isPlain: false, isNear: false));
        readonly Lazy<ShaderProgram?> plainSphere = new(() => CompileSphere(name, source, layers, isPlain: true, isNear: false));
        readonly Lazy<ShaderProgram?> nearSphere = new(() => CompileSphere(name, source, layers, isPlain: false, isNear: true));
        readonly Lazy<ShaderProgram?> nearPlainSphere =
            new(() => CompileSphere(name, source, layers, isPlain: true, isNear: true));
        readonly bool dependsOnNearness = source?.Contains("isNear") == true;

        public ShaderProgram? GetSphereProgram(bool isPlain, bool isNear)
        {
            if (isNear && dependsOnNearness) return (isPlain ? nearPlainSphere : nearSphere).Value;
            return (isPlain ? plainSphere : sphere).Value;
        }

        static ShaderProgram? CompileSphere(string name, string? source, BakedTexture[] layers, bool isPlain, bool isNear) =>
            Compile(name, source, $"{DeclareConstant("isPlain", isPlain)}{SphereMain}", layers, isNear);
    }

    static string DeclareConstant(string name, bool value) => $"const bool {name} = {(value ? "true" : "false")};";

    static ShaderProgram? Compile(string name, string? source, string main, BakedTexture[] layers, bool isNear = false)
    {
        if (source == null)
        {
            Log.Error($"There is no shader '{name}'.");
            return null;
        }

        var program = $"{CommonSource}{DeclareConstant("isNear", isNear)}{source}{main}";
        var effect = SKRuntimeEffect.CreateShader(program, out var errors);
        if (effect != null) return new ShaderProgram(effect, source, layers);

        Log.Error($"Shader '{name}' has errors: {errors}");
        return null;
    }
}
