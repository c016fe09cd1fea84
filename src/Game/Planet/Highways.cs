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

    /// <summary>The initial distance of all cells, which is longer than any route.</summary>
    const float Unreached = 100_000;

    static readonly int[][] adjacent = [.. Enumerable.Range(0, Rows * Columns).Select(FindAdjacentCells)];

    static int[] FindAdjacentCells(int cell)
    {
        var (row, column) = Math.DivRem(cell, Columns);
        return Array.ConvertAll(GetExits(row, column), exit =>
        {
            var nextRow = row + exit.North;
            var nextColumn = (column + exit.East + Columns) % Columns;
            return nextRow * Columns + nextColumn;
        });
    }

    /// <summary>Returns a map with black roads on white, or null if there are no roads.</summary>
    /// <param name="forget">Called with the ID of each trading partner that doesn't exist.</param>
    public static Texture? Draw(List<Stop> stops, Func<Texture> heights, Action<string> forget)
    {
        var routes = FindRoutes(stops, forget);
        if (routes.Count == 0) return null;

        var elevations = CalculateElevations(heights());
        var levels = new byte[Width * Height];
        Array.Fill(levels, byte.MaxValue);

        foreach (var (from, to) in routes)
        {
            var start = GetPixel(from);
            var end = GetPixel(to);
            var path = Dijkstra(elevations, GetCell(start), GetCell(end));
            if (path[0] == GetCell(start))
                DrawPath(levels, [start, .. path.Select(GetMidpoint), end]);
        }

        var map = new Texture(Width, Height, gray: true);
        map.SetGrayValues(levels);
        return map;
    }

    /// <summary>
    /// Returns the start and end of each road. Trading partners list each other, and usually only the first one adds their road.
    /// </summary>
    static List<(Stop From, Stop To)> FindRoutes(List<Stop> stops, Action<string> forget)
    {
        var routes = new List<(Stop From, Stop To)>();
        foreach (var from in stops)
        {
            foreach (var id in from.Routes)
            {
                var to = stops.Find(stop => stop.Id == id);
                if (to.Id == null)
                {
                    forget(id);
                    continue;
                }

                var isNew = HasRouteFrom(from) ? !routes.Contains((from, to)) : !HasRouteFrom(to);
                if (isNew)
                    routes.Add((from, to));
            }
        }
        return routes;

        bool HasRouteFrom(Stop stop) => routes.Exists(route => route.From == stop);
    }

    static (int X, int Y) GetPixel(Stop stop)
    {
        var x = Math.Clamp((int)(stop.X * Width), 0, Width - 1);
        var y = Math.Clamp((int)(stop.Y * Height), 0, Height - 1);
        return (x, y);
    }

    static int GetCell((int X, int Y) pixel) => pixel.Y / CellSize * Columns + pixel.X / CellSize;

    static (int X, int Y) GetMidpoint(int cell) =>
        (cell % Columns * CellSize + CellSize / 2, cell / Columns * CellSize + CellSize / 2);

    /// <summary>Returns the average elevation of each cell, from 0 to 1.</summary>
    static float[] CalculateElevations(Texture heights)
    {
        var levels = heights.GetGrayValues();
        var width = heights.Width;
        var height = heights.Height;
        var sums = new int[Rows * Columns];

        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
                sums[GetCell((x, y))] += GetSmoothLevel(x * width / Width, y * height / Height);
        }

        return Array.ConvertAll(sums, static sum => sum / (255f * CellSize * CellSize));

        // Averages a pixel with its neighbors, so that a single peak has little effect.
        int GetSmoothLevel(int x, int y)
        {
            const int Weight = 5;
            var index = y * width + x;
            var sum = Weight * levels[index];
            var count = Weight;

            if (x + 1 < width)
            {
                sum += levels[index + 1];
                count++;
            }
            if (x > 0)
            {
                sum += levels[index - 1];
                count++;
            }
            if (y + 1 < height)
            {
                sum += levels[index + width];
                count++;
            }
            if (y > 0)
            {
                sum += levels[index - width];
                count++;
            }

            return sum / count;
        }
    }

    /// <summary>
    /// Returns the directions in which a road can leave a cell. Roads can cross the left and right edges of the map, but not the
    /// poles. In cells at the edges of the map, some directions are missing.
    /// </summary>
    static (int North, int East)[] GetExits(int row, int column) => (row, column) switch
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
        Array.Fill(distances, Unreached);
        distances[source] = 0;

        const int None = -1;
        var previousCells = new int[elevations.Length];
        Array.Fill(previousCells, None);

        var open = new PriorityQueue<int, (float, int)>([(source, (0, source))]);
        while (open.TryDequeue(out var cell, out _))
        {
            if (cell == target) break;
            foreach (var next in adjacent[cell])
            {
                var climb = MathF.Abs(elevations[cell] - elevations[next]) * 5; // the only thing that makes a route longer
                var distance = distances[cell] + climb;
                if (distance >= distances[next]) continue;

                distances[next] = distance;
                previousCells[next] = cell;
                open.Enqueue(next, (distance, next));
            }
        }

        var path = new List<int>();
        for (var cell = target; cell != None; cell = previousCells[cell])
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
            var leavesAtRight = to.X < from.X;
            var exitX = leavesAtRight ? Width - 1 : 0;
            var entryX = leavesAtRight ? 0 : Width - 1;
            DrawLine(levels, from, (exitX, from.Y));
            DrawLine(levels, (entryX, to.Y), to);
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
            var x = from.X + east * step / length;
            var y = from.Y + north * step / length;
            SetBlack(x, y);

            var hasHouse = step % 3 == 2;
            if (!hasHouse) continue;

            // Houses are to the left and right of a road that runs from south to north, and above and below any other road.
            if (east == 0)
                SetBlack((int)(x + GetHouseOffset(y / MathF.Abs(north))), y);
            else
                SetBlack(x, y + (int)GetHouseOffset(x / (east + 1f)));
        }

        static float GetHouseOffset(float position) => 10 * MathF.Sin(position * 20);

        void SetBlack(int column, int row)
        {
            var isOnMap = column is >= 0 and < Width && row is >= 0 and < Height;
            if (isOnMap)
                levels[row * Width + column] = 0;
        }
    }
}
