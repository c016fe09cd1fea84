namespace Verdanova.Game;

/// <summary>
/// Draws the roads between places that trade with each other. Each road follows the route with the least climbing and descending.
/// </summary>
static class Highways
{
    /// <summary>
    /// A place with its position on the map (from 0 to 1, starting at the lower left corner) and the IDs of the places that it
    /// trades with.
    /// </summary>
    public readonly record struct Stop(string Id, double X, double Y, string[] Routes);

    const int Width = 2048, Height = 1024;

    // Routes lead from cell to cell of a grid. The cells are numbered row by row, starting with the bottom row.
    const int CellSize = 32, Columns = Width / CellSize, Rows = Height / CellSize;

    const float Unreached = 100_000;

    static readonly int[][] adjacent = [.. Enumerable.Range(0, Rows * Columns).Select(static cell =>
    {
        var (row, column) = Math.DivRem(cell, Columns);
        return Array.ConvertAll(Ways(row, column), way => (row + way.North) * Columns + (column + way.East + Columns) % Columns);
    })];

    /// <summary>Returns a map with black roads on white, or null if there are no roads.</summary>
    /// <param name="forget">Called with the ID of each trading partner that doesn't exist.</param>
    public static Texture? Draw(List<Stop> stops, Func<Texture> heights, Action<string> forget)
    {
        var routes = RoutesBetween(stops, forget);
        if (routes.Count == 0) return null;
        var elevations = Elevations(heights());
        var levels = new byte[Width * Height];
        Array.Fill(levels, byte.MaxValue);
        foreach (var (from, to) in routes)
        {
            var path = Dijkstra(elevations, CellOf(PixelOf(from)), CellOf(PixelOf(to)));
            if (path[0] == CellOf(PixelOf(from)))
                DrawPath(levels, [PixelOf(from), .. path.Select(MiddleOf), PixelOf(to)]);
        }
        var map = new Texture(Width, Height, gray: true);
        map.SetGrayValues(levels);
        return map;
    }

    /// <summary>
    /// Returns the start and end of each road. Trading partners list each other, and usually only the first one adds their road.
    /// </summary>
    static List<(Stop From, Stop To)> RoutesBetween(List<Stop> stops, Action<string> forget)
    {
        var routes = new List<(Stop From, Stop To)>();
        foreach (var from in stops)
        {
            foreach (var id in from.Routes)
            {
                var to = stops.Find(stop => stop.Id == id);
                if (to.Id == null)
                    forget(id);
                else if (Begins(from) ? !routes.Contains((from, to)) : !Begins(to))
                    routes.Add((from, to));
            }
        }
        return routes;

        bool Begins(Stop stop) => routes.Exists(route => route.From == stop);
    }

    static (int X, int Y) PixelOf(Stop stop) =>
        (Math.Clamp((int)(stop.X * Width), 0, Width - 1), Math.Clamp((int)(stop.Y * Height), 0, Height - 1));

    static int CellOf((int X, int Y) pixel) => pixel.Y / CellSize * Columns + pixel.X / CellSize;

    static (int X, int Y) MiddleOf(int cell) => (cell % Columns * CellSize + CellSize / 2, cell / Columns * CellSize + CellSize / 2);

    /// <summary>Returns the average elevation of each cell, from 0 to 1.</summary>
    static float[] Elevations(Texture heights)
    {
        var levels = heights.GetGrayValues();
        var width = heights.Width;
        var height = heights.Height;
        var sums = new int[Rows * Columns];
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
                sums[y / CellSize * Columns + x / CellSize] += Level(x * width / Width, y * height / Height);
        }
        return Array.ConvertAll(sums, static sum => sum / (255f * CellSize * CellSize));

        // Averages a pixel with its neighbors, so that a single peak has little effect.
        int Level(int x, int y)
        {
            var index = y * width + x;
            var sum = 5 * levels[index];
            var count = 5;
            Add(x + 1 < width, 1);
            Add(x > 0, -1);
            Add(y + 1 < height, width);
            Add(y > 0, -width);
            return sum / count;

            void Add(bool exists, int way)
            {
                if (!exists) return;
                sum += levels[index + way];
                count++;
            }
        }
    }

    /// <summary>
    /// Returns the directions in which a road can leave a cell. Roads can cross the left and right edges of the map, but not the
    /// poles. In cells at the edges of the map, some directions are missing.
    /// </summary>
    static (int North, int East)[] Ways(int row, int column) => (row, column) switch
    {
        (0, 0) => [(0, 1), (0, -1), (1, 0), (1, 1)],
        (0, Columns - 1) => [(0, -1), (0, 1), (1, 0)],
        (0, _) => [(0, 1), (0, -1)],
        (Rows - 1, 0) => [(0, 1), (0, -1), (-1, 0), (-1, 1)],
        (Rows - 1, Columns - 1) => [(0, -1), (0, 1), (-1, 0), (-1, -1)],
        (Rows - 1, _) => [(0, 1), (0, -1), (-1, 0)],
        (_, 0 or Columns - 1) => [(0, 1), (1, 0), (0, -1), (-1, 0)],
        _ => [(0, -1), (0, 1), (1, 0), (-1, 0), (-1, -1), (-1, 1), (1, -1), (1, 1)],
    };

    /// <summary>
    /// Returns the cells of the best route between two cells, or only the target if there is no route. Of cells at the same
    /// distance, the one with the lowest number is visited first.
    /// </summary>
    internal static List<int> Dijkstra(float[] elevations, int source, int target)
    {
        var distances = new float[elevations.Length];
        var before = new int[elevations.Length];
        Array.Fill(distances, Unreached);
        Array.Fill(before, -1);
        distances[source] = 0;
        var open = new PriorityQueue<int, (float, int)>([(source, (0, source))]);
        while (open.TryDequeue(out var cell, out _) && cell != target)
        {
            foreach (var next in adjacent[cell])
            {
                var distance = distances[cell] + MathF.Abs(elevations[cell] - elevations[next]) * 5;
                if (distance >= distances[next]) continue;
                distances[next] = distance;
                before[next] = cell;
                open.Enqueue(next, (distance, next));
            }
        }
        var path = new List<int>();
        for (var cell = target; cell >= 0; cell = before[cell])
            path.Insert(0, cell);
        return path;
    }

    static void DrawPath(byte[] levels, List<(int X, int Y)> path)
    {
        for (var i = 1; i < path.Count; i++)
        {
            var from = path[i - 1];
            var to = path[i];
            if (Math.Abs(to.X - from.X) <= Width / 2)
            {
                DrawLine(levels, from, to);
                continue;
            }
            // The road leaves the map at one side and comes back in at the other.
            var (end, begin) = to.X < from.X ? (Width - 1, 0) : (0, Width - 1);
            DrawLine(levels, from, (end, from.Y));
            DrawLine(levels, (begin, to.Y), to);
        }
    }

    /// <summary>Draws a straight section of a road without its last point, and with houses on both sides.</summary>
    static void DrawLine(byte[] levels, (int X, int Y) from, (int X, int Y) to)
    {
        var east = to.X - from.X;
        var north = to.Y - from.Y;
        var length = Math.Max(Math.Abs(east), Math.Abs(north));
        for (var step = 0; step < length; step++)
        {
            var (x, y) = (from.X + east * step / length, from.Y + north * step / length);
            Set(x, y);
            if (step % 3 < 2) continue;
            if (east == 0)
                Set((int)(x + Beside(y / MathF.Abs(north))), y);
            else
                Set(x, y + (int)Beside(x / (east + 1f)));
        }

        static float Beside(float fraction) => 10 * MathF.Sin(fraction * 20);

        void Set(int column, int row)
        {
            if (column is >= 0 and < Width && row is >= 0 and < Height)
                levels[row * Width + column] = 0;
        }
    }
}
