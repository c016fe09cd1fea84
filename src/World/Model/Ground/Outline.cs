using System.Numerics;
using System.Runtime.CompilerServices;
using Points = Verdanova.Engine.SphereNoise.Points;

namespace Verdanova.World;

/// <summary>
/// Points on a sphere of radius 1, connected by the shortest lines. The inside of a closed outline is its smaller side.
/// </summary>
public sealed class Outline
{
    readonly Corner[] corners;
    readonly Edge[] edges;
    readonly bool isClosed;
    readonly float radius;

    // The center and radius of a sphere around the whole outline.
    readonly Vector3 middle;
    readonly float extent;

    public Vector3 Middle => middle;

    /// <param name="Side">Whether points that are nearest to this corner are outside (1) or inside (-1) the outline.</param>
    readonly record struct Corner(Vector3 Place, float Side);

    /// <summary>
    /// A line between two corners, with the directions to its left, forward from its start, and back from its end. A point is
    /// beside the line if it lies ahead in both of the last two directions.
    /// </summary>
    readonly record struct Edge(Vector3 Left, Vector3 Ahead, Vector3 Back)
    {
        public bool IsBeside(Vector3 position) => Vector3.Dot(Ahead, position) > 0 && Vector3.Dot(Back, position) > 0;

        public float DistanceFrom(Vector3 position)
        {
            var sine = Vector3.Dot(Left, position);
            return MathF.Sqrt(2 - 2 * MathF.Sqrt(Math.Max(0, 1 - sine * sine)));
        }
    }

    /// <param name="radius">Points that are closer to the outline than this are inside.</param>
    public Outline(Vector3[] points, bool isClosed = false, float radius = 0)
    {
        this.isClosed = isClosed;
        this.radius = radius;
        foreach (var point in points)
            middle += point / points.Length;
        if (isClosed && SumTurns(points) < 0)
            points = [.. points.Reverse()];

        edges = new Edge[isClosed ? points.Length : points.Length - 1];
        for (var i = 0; i < edges.Length; i++)
        {
            var start = points[i];
            var end = points[(i + 1) % points.Length];
            var cosine = Vector3.Dot(start, end);
            edges[i] = new(Vector3.Normalize(Vector3.Cross(end, start)), end - start * cosine, start - end * cosine);
            extent = Math.Max(extent, Vector3.Distance(middle, Vector3.Normalize(start + end)));
        }

        corners = new Corner[points.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] = new(points[i], PointsOutward(i) ? 1 : -1);
            extent = Math.Max(extent, Vector3.Distance(middle, points[i]));
        }

        // A corner that points outward can only be the nearest to points outside, and one that points inward only to points
        // inside.
        bool PointsOutward(int corner)
        {
            if (!isClosed) return true;

            var previousEdge = edges[(corner + edges.Length - 1) % edges.Length];
            return Vector3.Dot(previousEdge.Left, points[(corner + 1) % points.Length]) > 0;
        }
    }

    /// <summary>Creates a part of another outline.</summary>
    Outline(Outline whole, IEnumerable<Corner> corners, IEnumerable<Edge> edges)
    {
        isClosed = whole.isClosed;
        radius = whole.radius;
        this.corners = [.. corners];
        this.edges = [.. edges];
    }

    /// <summary>Returns the distance in a straight line through the sphere. It is negative inside the outline.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector<float> DistanceFrom(Points p)
    {
        var nearest = new Vector<float>(float.MaxValue);
        var side = Vector<float>.One;
        foreach (var corner in corners)
        {
            var away = p + -corner.Place;
            // Corners count as slightly farther away than they are. Where a line ends at a corner, the line then decides on which
            // side a point is.
            var square = (away.X * away.X + away.Y * away.Y + away.Z * away.Z) * 1.0001f;
            side = Vector.ConditionalSelect(Vector.LessThan(square, nearest), new Vector<float>(corner.Side), side);
            nearest = Vector.Min(nearest, square);
        }

        foreach (var edge in edges)
        {
            var left = Dot(p, edge.Left);
            var sine = left * left;
            var square = sine * 2 / (Vector.SquareRoot(Vector<float>.One - sine) + Vector<float>.One);
            var isBeside = Vector.GreaterThan(Vector.Min(Dot(p, edge.Ahead), Dot(p, edge.Back)), Vector<float>.Zero);
            var isNearer = Vector.LessThan(square, nearest) & isBeside;
            side = Vector.ConditionalSelect(isNearer, -left, side);
            nearest = Vector.ConditionalSelect(isNearer, square, nearest);
        }

        return Vector.CopySign(Vector.SquareRoot(nearest), isClosed ? side : Vector<float>.One) - new Vector<float>(radius);
    }

    /// <summary>
    /// Returns the parts of the outline that may be the nearest to points around a place, or null if all of them are out of
    /// reach.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Outline? GetPartNear(Vector3 position, float around, float reach)
    {
        if (Vector3.Distance(middle, position) > extent + radius + reach + around) return null;
        if (corners.Length == 1) return this;

        var cornerDistances = Array.ConvertAll(corners, corner => Vector3.Distance(corner.Place, position));
        var edgeDistances = new float[edges.Length];
        for (var i = 0; i < edges.Length; i++)
        {
            edgeDistances[i] = edges[i].IsBeside(position)
                ? edges[i].DistanceFrom(position)
                : Math.Min(cornerDistances[i], cornerDistances[(i + 1) % corners.Length]);
        }

        var nearest = edgeDistances.Min();
        var farthest = nearest + 2 * around;
        var nearCorners = corners.Where((_, i) => cornerDistances[i] <= farthest);
        var nearEdges = edges.Where((_, i) => edgeDistances[i] <= farthest);
        var part = new Outline(this, nearCorners, nearEdges);
        var isInReach = nearest <= radius + reach + around;
        return isInReach || part.Contains(position) ? part : null;
    }

    bool Contains(Vector3 position)
    {
        if (!isClosed) return false;

        var points = new Points(new Vector<float>(position.X), new Vector<float>(position.Y), new Vector<float>(position.Z));
        return DistanceFrom(points)[0] < 0;
    }

    /// <summary>
    /// Returns a positive number if the smaller side is to the left of the outline, because the sum of all turns then points to
    /// the middle of that side.
    /// </summary>
    float SumTurns(Vector3[] places)
    {
        var turns = Vector3.Cross(places[0], places[^1]);
        for (var i = 1; i < places.Length; i++)
            turns += Vector3.Cross(places[i], places[i - 1]);
        return Vector3.Dot(turns, middle);
    }

    static Vector<float> Dot(Points p, Vector3 direction) => p.X * direction.X + p.Y * direction.Y + p.Z * direction.Z;
}
