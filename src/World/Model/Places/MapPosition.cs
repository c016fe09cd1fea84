namespace Verdanova.World;

/// <summary>A position on a world's map.</summary>
/// <param name="X">From 0 (west) to 1 (east).</param>
/// <param name="Y">From 0 (north) to 1 (south).</param>
readonly record struct MapPosition(double X, double Y);
