using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The shuttle that brings the first settlers: a lifting body with double delta wings, white on top and black underneath. It is
/// about two units long, and its nose points along the z axis.
/// </summary>
static class Shuttle
{
    /// <summary>
    /// The kinds of surfaces. The shader reads the kind from the integer part of the horizontal texture coordinate.
    /// </summary>
    enum Part { Hull, Wing, Fin, Nozzle, Stern }

    const float Tail = -1, Nose = 1.05f;

    // The shape of the hull along the z axis: half its width, its extent above and below the keel line, and the height of that
    // line.
    static readonly Curve
        width = new((-1, 0.20f), (-0.5f, 0.225f), (0.25f, 0.205f), (0.62f, 0.165f), (0.85f, 0.105f), (0.99f, 0.04f), (1.05f, 0)),
        top = new((-1, 0.17f), (-0.6f, 0.20f), (0.2f, 0.20f), (0.42f, 0.195f), (0.62f, 0.135f), (0.85f, 0.072f), (0.99f, 0.028f),
            (1.05f, 0)),
        bottom = new((-1, 0.10f), (0.2f, 0.11f), (0.7f, 0.085f), (0.95f, 0.04f), (1.05f, 0)),
        keel = new((-1, 0.02f), (0.4f, 0), (1.05f, -0.045f));

    /// <summary>The z position of the wing's leading edge, from the hull (0) to the tip (1).</summary>
    static readonly Curve leadingEdge = new((0, 0.62f), (0.16f, 0.28f), (0.34f, -0.02f), (1, -0.66f));

    const string Shader = """
        uniform float Fine; // 1 to show joints and tiles, or 0 to leave them out

        const float3 white = float3(0.93, 0.94, 0.96);
        const float3 black = float3(0.11, 0.12, 0.14);
        const float3 blue = float3(0.30, 0.62, 0.95);

        // Returns how dark the joint at the nearest whole number makes a point.
        float joint(float x, float width) {
            float distance = abs(fract(x + 0.5) - 0.5);
            return 1 - smoothstep(width * 0.5, width, distance);
        }

        // x goes around the hull from the bottom, and y from the tail to the nose.
        float3 hull(float2 p) {
            float fromTop = abs(p.x - 0.5) * 2;
            float2 tile = float2(p.x * 12, p.y * 15);
            float joints = max(joint(tile.y, 0.022), joint(tile.x, 0.016)) * Fine;
            float tileShade = fract(sin(dot(floor(tile), float2(12.99, 78.23))) * 43758.5); // a random number from 0 to 1
            float3 color = white * (0.94 + 0.06 * tileShade * Fine) * (1 - 0.20 * joints);

            // The long doors of the cargo bay are on top, with a dark gap between them.
            float cargoBay = step(0.14, p.y) * step(p.y, 0.62) * step(fromTop, 0.30);
            color = mix(color, color * float3(0.80, 0.84, 0.90), cargoBay);
            color = mix(color, float3(0.25), cargoBay * smoothstep(0.012, 0.004, fromTop) * Fine);

            // A blue stripe runs along each side. Below it, the hull is black.
            float stripe = smoothstep(0.006, 0.002, abs(fromTop - 0.46 - max(0, p.y - 0.7) * 0.35));
            color = mix(color, blue, stripe * step(p.y, 0.93) * 0.9);
            float underside = smoothstep(0.63, 0.645, fromTop + max(0, p.y - 0.84) * 1.5);
            color = mix(color, black * (1 + 0.5 * tileShade * Fine), underside);

            // The cockpit has windows in front of the pilots and beside them.
            float window = smoothstep(0.735, 0.742, p.y)
                * smoothstep(0.80, 0.793, p.y - fromTop * 0.05)
                * smoothstep(0.37, 0.36, fromTop);
            window *= 1 - joint(fromTop * 7.6, 0.10);
            float3 glass = mix(float3(0.03, 0.06, 0.11), float3(0.38, 0.58, 0.80), smoothstep(0.75, 0.80, p.y) * 0.7);
            return mix(color, glass, window);
        }

        // x goes from the hull to the tip, and y from front to back: 0 to 1 on the upper side, 1 to 2 on the lower side.
        float3 wing(float2 p) {
            float underside = step(1, p.y);
            float back = p.y - underside;
            float joints = max(joint(p.x * 7, 0.016), joint(back * 4, 0.016)) * Fine;
            float3 color = white * (1 - 0.18 * joints);
            float flaps = step(0.80, back);
            color = mix(color, float3(0.62, 0.66, 0.72), flaps);
            float stripes = smoothstep(0.012, 0.006, abs(p.x - 0.80)) + smoothstep(0.012, 0.006, abs(p.x - 0.84));
            color = mix(color, blue, stripes);
            float leadingEdge = smoothstep(0.11, 0.09, back);
            return mix(color, black, max(underside, leadingEdge));
        }

        // x goes from the hull to the tip, and y from front to back.
        float3 fin(float2 p) {
            float stripe = smoothstep(0.02, 0.01, abs(p.x - 0.72));
            float tip = smoothstep(0.78, 0.79, p.x);
            float3 color = mix(white, blue, stripe + tip);
            color *= 1 - 0.18 * joint(p.y * 3, 0.02) * Fine;
            float leadingEdge = smoothstep(0.12, 0.09, p.y);
            return mix(color, black, leadingEdge);
        }

        // y goes from back to front.
        float3 nozzle(float2 p) {
            float rings = joint(p.y * 5, 0.12) * Fine;
            return mix(float3(0.20, 0.21, 0.24), float3(0.42, 0.36, 0.34), p.y) * (1 - 0.4 * rings);
        }

        half4 paint(Surface s) {
            float part = floor(s.uv.x);
            float2 p = float2(s.uv.x - part, s.uv.y);
            float3 color = float3(0.16, 0.17, 0.20); // the stern
            if (part == 0) {
                color = hull(p);
            } else if (part == 1) {
                color = wing(p);
            } else if (part == 2) {
                color = fin(p);
            } else if (part == 3) {
                color = nozzle(p);
            }
            return half4(half3(color), 1);
        }
        """;

    public static void AddAll()
    {
        Shaders.Add("Shuttle", Shader);
        Assets.AddTemplate("Ship_SpaceShuttle", static ship =>
        {
            ship.Layer = "Ship";
            AddParts(ship);
            ship.Add<IntroSpaceShipCameraController>();
        });
    }

    /// <summary>Adds the hull and the engines to a node. The flames of the engines are on the same layer as the node.</summary>
    public static void AddParts(Node ship)
    {
        var hull = ship.Add<Mesh>();
        hull.Material = new Engine.Material("Shuttle");
        hull.Material.Set("Fine", 1);
        new Shape().Build(hull);
        foreach (var (x, y) in nozzles)
        {
            var exhaust = new Node("Exhaust", ship) { Layer = ship.Layer, LocalPosition = new(x, y, Tail - 0.13f) };
            exhaust.Add<Exhaust>();
        }
    }

    static readonly (float X, float Y)[] nozzles = [(-0.105f, 0.045f), (0.105f, 0.045f), (0, 0.13f)];

    sealed class Shape
    {
        readonly List<Vector3> vertices = [];
        readonly List<Vector2> textureCoordinates = [];
        readonly List<int> triangles = [];

        public void Build(Mesh mesh)
        {
            AddSurface(Part.Hull, columns: 40, rows: 44, GetHullPoint);
            AddSurface(Part.Stern, columns: 40, rows: 1, GetSternPoint, isInsideOut: true);
            foreach (var side in (float[])[1, -1])
                AddWingAndFin(side);
            foreach (var (x, y) in nozzles)
                AddNozzle(x, y);
            mesh.SetShape([.. vertices], [.. triangles], [.. textureCoordinates]);
        }

        /// <param name="side">1 for the right side, or -1 for the left side.</param>
        void AddWingAndFin(float side)
        {
            AddSurface(Part.Wing, columns: 14, rows: 10, GetUpperWingPoint, isInsideOut: side < 0);
            AddSurface(Part.Wing, columns: 14, rows: 10, GetLowerWingPoint, isInsideOut: side > 0, firstV: 1);
            AddSurface(Part.Fin, columns: 6, rows: 6, GetOuterFinPoint, isInsideOut: side > 0);
            AddSurface(Part.Fin, columns: 6, rows: 6, GetInnerFinPoint, isInsideOut: side < 0);

            Vector3 GetUpperWingPoint(float outward, float back) => GetWingPoint(side, outward, back, thickness: 1);
            Vector3 GetLowerWingPoint(float outward, float back) => GetWingPoint(side, outward, back, thickness: -0.55f);
            Vector3 GetOuterFinPoint(float up, float back) => GetFinPoint(side, up, back, thickness: 1);
            Vector3 GetInnerFinPoint(float up, float back) => GetFinPoint(side, up, back, thickness: -1);
        }

        void AddNozzle(float x, float y)
        {
            AddSurface(Part.Nozzle, columns: 14, rows: 3, GetOuterPoint);
            AddSurface(Part.Nozzle, columns: 14, rows: 3, GetInnerPoint, isInsideOut: true);

            Vector3 GetOuterPoint(float around, float forward) => GetNozzlePoint(x, y, around, back: 1 - forward);
            Vector3 GetInnerPoint(float around, float forward) => GetOuterPoint(around, forward) * new Vector3(1, 1, 0.999f);
        }

        /// <summary>
        /// Adds a surface whose points are calculated from u and v, each from 0 to 1. If u and v were the x and y axes, the z
        /// axis would point outward, or inward if <paramref name="isInsideOut"/> is true.
        /// </summary>
        /// <param name="firstV">The vertical texture coordinate where v is 0.</param>
        void AddSurface(Part part, int columns, int rows, Func<float, float, Vector3> getPoint, bool isInsideOut = false,
            float firstV = 0)
        {
            var firstVertex = vertices.Count;
            for (var row = 0; row <= rows; row++)
            {
                for (var column = 0; column <= columns; column++)
                {
                    var u = column / (float)columns;
                    var v = row / (float)rows;
                    vertices.Add(getPoint(u, v));

                    // A whole number would already belong to the next part.
                    var textureU = (int)part + Math.Clamp(u, 0.001f, 0.999f);
                    var textureV = firstV + Math.Clamp(v, 0.001f, 0.999f);
                    textureCoordinates.Add(new(textureU, textureV));
                }
            }

            // Each rectangle between four vertices consists of two triangles.
            var verticesPerRow = columns + 1;
            for (var row = 0; row < rows; row++)
            {
                for (var column = 0; column < columns; column++)
                {
                    var lowerLeft = firstVertex + row * verticesPerRow + column;
                    var lowerRight = lowerLeft + 1;
                    var upperLeft = lowerLeft + verticesPerRow;
                    var upperRight = upperLeft + 1;
                    triangles.AddRange(isInsideOut
                        ? [lowerLeft, upperLeft, lowerRight, lowerRight, upperLeft, upperRight]
                        : [lowerLeft, lowerRight, upperLeft, lowerRight, upperRight, upperLeft]);
                }
            }
        }

        static Vector3 GetHullPoint(float around, float along)
        {
            var z = Tail + (Nose - Tail) * along;
            var (sin, cos) = MathF.SinCos((around - 0.25f) * MathF.Tau); // starts at the bottom
            var x = Flatten(cos);
            var y = Flatten(sin);
            var height = y > 0 ? top.At(z) : bottom.At(z);
            return new(x * width.At(z), keel.At(z) + y * height, z);

            // The sides of the hull are flatter than those of an ellipse.
            static float Flatten(float x) => MathF.CopySign(MathF.Pow(MathF.Abs(x), 0.8f), x);
        }

        /// <summary>Returns a point of the flat end of the hull, from its edge to its center.</summary>
        static Vector3 GetSternPoint(float around, float inward) =>
            GetHullPoint(around, 0) * new Vector3(1 - inward, 1 - inward, 1);

        // Wings and fins start at a seam between triangles of the hull. Triangles are drawn whole, from far to near, so anything
        // that cut through one would be visible through the hull.

        /// <param name="outward">The position between the hull (0) and the tip (1).</param>
        /// <param name="back">The position between the leading edge (0) and the rear edge (1).</param>
        /// <param name="thickness">1 for the upper side. The lower side is flatter, and has a negative number.</param>
        static Vector3 GetWingPoint(float side, float outward, float back, float thickness)
        {
            const float TipX = 0.92f, TipY = 0.01f;
            var frontEdge = leadingEdge.At(outward);
            var rearEdge = -0.93f - 0.04f * outward;
            var z = frontEdge + (rearEdge - frontEdge) * back;
            var root = GetHullPointAt(0.225f, z);

            var bulge = GetAirfoil(back) * (1 - outward * 0.75f) * 0.022f;
            var x = root.X + (TipX - root.X) * outward;
            var y = root.Y + (TipY - root.Y) * outward * outward + bulge * thickness;
            return new(side * x, y, z);
        }

        /// <param name="up">The position between the hull (0) and the tip (1).</param>
        /// <param name="back">The position between the leading edge (0) and the rear edge (1).</param>
        /// <param name="thickness">1 for the outer side, or -1 for the inner side.</param>
        static Vector3 GetFinPoint(float side, float up, float back, float thickness)
        {
            var frontEdge = -0.50f - 0.38f * up;
            var rearEdge = -0.99f - 0.11f * up;
            var z = frontEdge + (rearEdge - frontEdge) * back;
            var root = GetHullPointAt(0.375f, z);

            var bulge = GetAirfoil(back) * 0.014f * (1 - up * 0.5f);
            var x = root.X + 0.13f * up + bulge * thickness;
            return new(side * x, root.Y + 0.30f * up, z);
        }

        /// <summary>Returns the thickness of a wing between its leading edge (0) and its rear edge (1).</summary>
        static float GetAirfoil(float back) => 3.2f * MathF.Sqrt(back) * (1 - back);

        static Vector3 GetHullPointAt(float around, float z) => GetHullPoint(around, (Math.Max(z, Tail) - Tail) / (Nose - Tail));

        static Vector3 GetNozzlePoint(float x, float y, float around, float back)
        {
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            var radius = 0.042f + 0.026f * MathF.Sqrt(back);
            return new(x + cos * radius, y + sin * radius, Tail + 0.02f - 0.15f * back);
        }
    }
}
