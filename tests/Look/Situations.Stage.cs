using System.Numerics;
using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>
    /// Shows everything that the stage can contain: a world with a ring and a moon, a ship in front
    /// of it, and the sun rising behind it.
    /// </summary>
    public static void Space(HeadlessHost host)
    {
        Shaders.Add("Look.Ring", """
            half4 paint(Surface s) {
                float bands = 0.5 + 0.5 * sin(s.uv.x * 38 + sin(s.uv.x * 91) * 1.3);
                float ice = (0.25 + 0.6 * bands) * smoothstep(0, 0.06, s.uv.x) * smoothstep(1, 0.9, s.uv.x);
                return half4(half3(float3(0.85, 0.78, 0.66) * ice), half(ice));
            }
            """);
        new Node("Camera").Add<Camera>().Size = 0.8f;
        new Node("Light").Add<Light>().Node.LocalAngles = new Vector3(8, 70, 0);
        AddSky();
        new Node("Sun") { LocalPosition = new Vector3(-0.24f, 0.18f, 10) }.Add<Flare>().Tint = new Color(1, 0.99f, 0.87f);

        var planet = AddGlobe("Lethe", green, new(0.25f, 0, 0)).planetSphere!;
        AddGlobe("Moon", barren, new(-0.95f, 0.45f, 3), 0.15f);
        // One half of the ring is behind the planet, and the other half in front of it.
        for (var half = 0; half < 2; half++)
        {
            var ring = new Node("Ring")
            {
                LocalPosition = planet.LocalPosition,
                LocalAngles = new Vector3(-18, 0, 12),
            }.Add<Mesh>();
            ring.Material = new Engine.Material("Look.Ring");
            ring.IsTwoSided = true;
            SetRingShape(ring, 0.62f, 0.95f, half * MathF.PI);
        }

        var ship = new Node("Ship")
        {
            LocalPosition = new Vector3(-0.55f, -0.35f, -2),
            LocalScale = new Vector3(0.2f),
            LocalAngles = new Vector3(-15, 120, 10),
        };
        SetShipShape(ship.Add<Mesh>());
    }

    public static void Snowfall(HeadlessHost host)
    {
        var camera = new Node("Camera") { LocalPosition = new Vector3(0, 0, -2) }.Add<Camera>();
        camera.FieldOfView = 60;
        new Node("Light").Add<Light>().Node.LocalAngles = new Vector3(8, 60, 0);
        AddGlobe("Lethe", frozen, new(0.4f, -0.2f, -0.4f));
        new Node("Snow").Add<Particles>().Count = 16_000;
    }

    /// <summary>Adds the starry sky of the game, which is large enough for a camera of the usual size.</summary>
    internal static void AddSky()
    {
        var sky = new Node("Sky") { LocalPosition = new Vector3(0, 0, 50), LocalScale = new Vector3(0.2f) };
        sky.Add<StageSprite>().Sprite = Assets.Get<Sprite>("Background Image");
    }

    static void SetRingShape(Mesh mesh, float inner, float outer, float startAngle)
    {
        const int SegmentCount = 48;
        var vertices = new List<Vector3>();
        var textureCoordinates = new List<Vector2>();
        var triangles = new List<int>();
        for (var i = 0; i <= SegmentCount; i++)
        {
            var (sin, cos) = MathF.SinCos(startAngle + MathF.PI * i / SegmentCount);
            var direction = new Vector3(cos, 0, sin);
            vertices.AddRange([direction * inner, direction * outer]);
            textureCoordinates.AddRange([new Vector2(0, 0.5f), new Vector2(1, 0.5f)]);
            var corner = i * 2;
            if (i < SegmentCount)
                triangles.AddRange([corner, corner + 1, corner + 2, corner + 2, corner + 1, corner + 3]);
        }
        mesh.SetShape([.. vertices], [.. triangles], [.. textureCoordinates]);
    }

    static void SetShipShape(Mesh mesh)
    {
        Vector3 nose = new(0, 0, 1.2f), fin = new(0, 0.5f, -0.8f), spine = new(0, 0.12f, 0), stern = new(0, 0.15f, -0.6f);
        Vector3 leftTop = new(-0.25f, 0.15f, -0.6f), rightTop = new(0.25f, 0.15f, -0.6f), leftWing = new(-0.9f, -0.05f, -0.75f);
        Vector3 leftKeel = new(-0.25f, -0.12f, -0.6f), rightKeel = new(0.25f, -0.12f, -0.6f),
            rightWing = new(0.9f, -0.05f, -0.75f);
        Vector3[] vertices =
        [
            nose, rightTop, leftTop, nose, leftKeel, rightKeel, leftTop, rightTop, rightKeel, leftTop, rightKeel, leftKeel,
            nose, leftTop, leftKeel, nose, rightKeel, rightTop,
            nose, leftKeel, leftWing, nose, leftWing, leftTop, leftTop, leftWing, leftKeel,
            nose, rightWing, rightKeel, nose, rightTop, rightWing, rightTop, rightKeel, rightWing,
            spine, fin, stern, spine, stern, fin,
        ];
        mesh.SetShape(vertices, [.. Enumerable.Range(0, vertices.Length)]);
        mesh.Color = new Color(0.8f, 0.85f, 0.95f);
    }
}
