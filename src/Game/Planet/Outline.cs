using System.Numerics;
using System.Runtime.CompilerServices;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.Game;

/// <summary>Places on a ball of radius 1, joined by the shortest ways. The smaller side of a closed outline is its inside.</summary>
sealed class Outline
{
    readonly Corner[] corners;
    readonly Edge[] edges;
    readonly bool isClosed;
    readonly Vector3 middle;
    readonly float extent, radius;

    /// <param name="Side">Whoever has nothing nearer than this corner is outside (1) or inside (-1).</param>
    readonly record struct Corner(Vector3 Place, float Side);

    /// <summary>A way between two corners. What lies beside it is ahead of its start and, looking back, of its end.</summary>
    readonly record struct Edge(Vector3 Left, Vector3 Ahead, Vector3 Back);

    /// <param name="radius">What is nearer than this is inside.</param>
    public Outline(Vector3[] places, bool isClosed = false, float radius = 0)
    {
        // Inside is left of the way. Around the smaller side, all the turns together point to its middle.
        foreach (var place in places) middle += place / places.Length;
        if (isClosed && Enumerable.Range(0, places.Length).Sum(i => Vector3.Dot(middle, Vector3.Cross(places[(i + 1) % places.Length], places[i]))) < 0)
            places = [.. places.Reverse()];
        (this.isClosed, this.radius) = (isClosed, radius);
        edges = new Edge[isClosed ? places.Length : places.Length - 1];
        for (var i = 0; i < edges.Length; i++)
        {
            var (a, b) = (places[i], places[(i + 1) % places.Length]);
            var cosine = Vector3.Dot(a, b);
            edges[i] = new(Vector3.Normalize(Vector3.Cross(b, a)), b - a * cosine, a - b * cosine);
            extent = Math.Max(extent, Vector3.Distance(middle, Vector3.Normalize(a + b)));
        }
        corners = new Corner[places.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            // The nearest to those outside are the corners that jut out, to those inside the ones that recede.
            var juts = !isClosed || Vector3.Dot(edges[(i + edges.Length - 1) % edges.Length].Left, places[(i + 1) % places.Length]) > 0;
            corners[i] = new(places[i], juts ? 1 : -1);
        }
        foreach (var place in places) extent = Math.Max(extent, Vector3.Distance(middle, place));
    }

    Outline(Outline whole, IEnumerable<Corner> corners, IEnumerable<Edge> edges) =>
        (isClosed, radius, this.corners, this.edges) = (whole.isClosed, whole.radius, [.. corners], [.. edges]);

    /// <summary>Along a straight line through the ball; negative inside.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector<float> DistanceFrom(Points p)
    {
        var (nearest, side) = (new Vector<float>(float.MaxValue), Vector<float>.One);
        foreach (var corner in corners)
        {
            var (x, y, z) = (p.X - new Vector<float>(corner.Place.X), p.Y - new Vector<float>(corner.Place.Y), p.Z - new Vector<float>(corner.Place.Z));
            var square = (x * x + y * y + z * z) * 1.0001f; // where a way ends at a corner, its side counts
            side = Vector.ConditionalSelect(Vector.LessThan(square, nearest), new Vector<float>(corner.Side), side);
            nearest = Vector.Min(nearest, square);
        }
        foreach (var edge in edges)
        {
            var left = Dot(p, edge.Left);
            var sine = left * left;
            var square = sine * 2 / (Vector.SquareRoot(Vector<float>.One - sine) + Vector<float>.One);
            var isNearer = Vector.LessThan(square, nearest) & Vector.GreaterThan(Vector.Min(Dot(p, edge.Ahead), Dot(p, edge.Back)), Vector<float>.Zero);
            side = Vector.ConditionalSelect(isNearer, -left, side);
            nearest = Vector.ConditionalSelect(isNearer, square, nearest);
        }
        return Vector.CopySign(Vector.SquareRoot(nearest), isClosed ? side : Vector<float>.One) - new Vector<float>(radius);
    }

    /// <summary>Those parts that may be the nearest for points around a place; none if all of them are out of reach.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Outline? Around(Vector3 place, float radius, float reach)
    {
        reach += this.radius;
        if (Vector3.Distance(middle, place) > extent + radius + reach) return null;
        if (corners.Length == 1) return this;

        var toCorners = Array.ConvertAll(corners, corner => Vector3.Distance(corner.Place, place));
        var toEdges = new float[edges.Length];
        for (var i = 0; i < edges.Length; i++)
        {
            var isBeside = Vector3.Dot(edges[i].Ahead, place) > 0 && Vector3.Dot(edges[i].Back, place) > 0;
            toEdges[i] = isBeside ? MathF.Sqrt(2 - 2 * MathF.Sqrt(Math.Max(0, 1 - Vector3.Dot(edges[i].Left, place) * Vector3.Dot(edges[i].Left, place)))) : Math.Min(toCorners[i], toCorners[(i + 1) % corners.Length]);
        }
        var nearest = toEdges.Min();
        var part = new Outline(this, corners.Where((_, i) => toCorners[i] <= nearest + 2 * radius), edges.Where((_, i) => toEdges[i] <= nearest + 2 * radius));
        return nearest <= radius + reach || part.IsAround(place) ? part : null;
    }

    bool IsAround(Vector3 place) => isClosed
        && DistanceFrom(new(new Vector<float>(place.X), new Vector<float>(place.Y), new Vector<float>(place.Z)))[0] < 0;

    static Vector<float> Dot(Points p, Vector3 way) => p.X * way.X + p.Y * way.Y + p.Z * way.Z;
}
