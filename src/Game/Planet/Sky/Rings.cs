using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

/// <summary>
/// The rings of Saturn, for a planet with a radius of 0.5. They are made of two halves, so that one can always be drawn behind
/// the planet and the other in front of it. The planet casts its shadow on them.
/// </summary>
sealed class Rings : Component
{
    /// <summary>The number of straight parts that each half consists of.</summary>
    const int Parts = 72;

    /// <summary>The inner and outer radius of the rings, as multiples of the planet's radius.</summary>
    public const float Inner = 1.22f, Outer = 2.30f;

    /// <summary>
    /// The density of the rings, by the distance from the planet's center in radii of the planet. There are three rings, with
    /// gaps between and within them.
    /// </summary>
    static readonly Curve density = new(
        (1.22f, 0), (1.25f, 0.10f), (1.38f, 0.16f), (1.50f, 0.22f), (1.525f, 0.26f),
        (1.54f, 0.72f), (1.64f, 0.80f), (1.72f, 0.95f), (1.90f, 0.97f), (1.945f, 0.90f), (1.955f, 0.05f), (2.00f, 0.10f),
        (2.025f, 0.07f),
        (2.035f, 0.66f), (2.12f, 0.60f), (2.205f, 0.56f), (2.211f, 0.12f),
        (2.219f, 0.12f), (2.225f, 0.54f), (2.262f, 0.48f), (2.272f, 0));

    const string Shader = """
        uniform shader Texture;
        uniform float3 Sun; // the direction of the sun, in the coordinates of the rings

        half4 paint(Surface s) {
            // s.uv is the distance from the inner edge and the angle. The planet has a radius of 1 here.
            float3 direction = float3(cos(s.uv.y), 0, sin(s.uv.y));
            float3 position = direction * mix(1.22, 2.30, s.uv.x);

            // The planet's shadow is a cylinder on the side that faces away from the sun.
            float towardSun = dot(position, Sun);
            float distanceFromAxis = length(position - Sun * towardSun);
            float sunlight = towardSun < 0 ? smoothstep(0.97, 1.04, distanceFromAxis) : 1;
            half4 ice = Texture.eval(float2(s.uv.x, 0.5));
            return half4(ice.rgb * ice.a * half(0.04 + 0.96 * sunlight), ice.a);
        }
        """;

    readonly Mesh[] halves = new Mesh[2];

    /// <summary>The light that casts the planet's shadow. The default is the main light of the scene.</summary>
    public Node? Light { get; set; }

    public static void AddAll()
    {
        Shaders.Add("Rings", Shader);
        Assets.Add("Saturn_Rings", Paint);
        Assets.AddTemplate("saturnRings", static node => node.Add<Rings>());
    }

    protected override void OnCreate()
    {
        for (var half = 0; half < 2; half++)
        {
            var mesh = new Node("Half", Node).Add<Mesh>();
            mesh.Material = new Engine.Material("Rings") { Texture = Assets.Get<Texture>("Saturn_Rings") };
            mesh.HasHardEdges = true;
            mesh.IsUnlit = true;
            mesh.IsTwoSided = true;
            SetShape(mesh, half * MathF.PI);
            halves[half] = mesh;
        }
    }

    /// <summary>
    /// Keeps the rings from rotating with the planet, and moves the planet's shadow on them. From a distance, nothing else about
    /// them changes.
    /// </summary>
    protected override void OnLateFrame()
    {
        var parentRotation = Node.Parent?.Rotation ?? Quaternion.Identity;
        var forward = Vector3.Transform(Vector3.UnitZ, Quaternion.Inverse(parentRotation));
        Node.LocalAngles = new(0, MathF.Atan2(forward.X, forward.Z) * 180 / MathF.PI, 0);

        if (!Light.Exists())
            Light = Scenes.Find("Main light");
        if (Light == null) return;

        var sun = Vector3.Transform(-Light.Forward, Quaternion.Inverse(Node.Rotation));
        foreach (var half in halves)
            half.Material!.Set("Sun", sun);
    }

    /// <summary>Gives a mesh the shape of half a ring.</summary>
    /// <param name="startAngle">The angle at which the half begins, in radians.</param>
    static void SetShape(Mesh mesh, float startAngle)
    {
        const int VertexCount = Parts * 2 + 2;
        var vertices = new Vector3[VertexCount];
        var textureCoordinates = new Vector2[VertexCount];

        // The vertices alternate between the inner and the outer edge. The planet has a radius of 0.5.
        for (var i = 0; i <= Parts; i++)
        {
            var angle = startAngle + MathF.PI * i / Parts;
            var (sin, cos) = MathF.SinCos(angle);
            var direction = new Vector3(cos, 0, sin);
            vertices[i * 2] = direction * Inner / 2;
            vertices[i * 2 + 1] = direction * Outer / 2;
            textureCoordinates[i * 2] = new(0, angle);
            textureCoordinates[i * 2 + 1] = new(1, angle);
        }

        var triangles = new List<int>(Parts * 6);
        for (var i = 0; i < Parts; i++)
        {
            var inner = i * 2;
            var outer = inner + 1;
            var nextInner = inner + 2;
            var nextOuter = inner + 3;
            triangles.AddRange([inner, outer, nextInner, nextInner, outer, nextOuter]);
        }

        mesh.SetShape(vertices, [.. triangles], textureCoordinates);
    }

    static Texture Paint()
    {
        const int Width = 1024;
        var ringlets = MakeRinglets(Width);
        var pixels = new SKColor[Width];

        for (var x = 0; x < Width; x++)
        {
            var radius = float.Lerp(Inner, Outer, (x + 0.5f) / Width);
            var ice = density.At(radius);
            var opacity = Math.Clamp(ice * (1 + ringlets[x] * 0.8f), 0, 1);
            var brightness = 0.62f + 0.30f * ice + ringlets[x] * 0.35f;
            pixels[x] = new Color(0.96f * brightness, 0.88f * brightness, 0.74f * brightness, opacity).ToSKColor();
        }

        var texture = new Texture(Width, 1);
        texture.SetPixels(pixels);
        return texture;
    }

    /// <summary>Returns how much the many narrow ringlets of different widths change the density of the rings.</summary>
    static float[] MakeRinglets(int count)
    {
        // Blends from one random number to the next. This is repeated with shorter and shorter distances between the numbers.
        var random = new Random(6);
        var ringlets = new float[count];
        for (var width = 96; width >= 6; width /= 2)
        {
            var last = 0f;
            var next = 0f;
            for (var x = 0; x < count; x++)
            {
                var offset = x % width;
                if (offset == 0)
                {
                    last = next;
                    next = random.NextSingle() - 0.5f;
                }
                ringlets[x] += float.Lerp(last, next, offset / (float)width) * 0.34f;
            }
        }
        return ringlets;
    }
}
