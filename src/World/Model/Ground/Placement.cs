using System.Numerics;

namespace Verdanova.World;

/// <summary>
/// The location of landforms, as written in the tables: the longitude and latitude of all corners of an outline in degrees ("17
/// 58, 12.5 -34"), a radius in degrees around a point ("9 around 17 58"), or a number of random points ("260 anywhere").
/// </summary>
public sealed record Placement(Vector3[] Places, float Radius = 0, int Count = 0)
{
    public static Placement Parse(string text) => text.Split(' ', 3) switch
    {
        [var count, "anywhere"] => new([], Count: int.Parse(count)),
        [var radius, "around", var middle] => new(PlacesIn(middle), radius.floatValue() * Landscape.Degree),
        _ => new(PlacesIn(text)),
    };

    static Vector3[] PlacesIn(string text) => Array.ConvertAll(text.Split(", "), place =>
    {
        var words = place.Split(' ');
        if (words.Length != 2) throw new FormatException($"expected longitude and latitude, not '{place}'.");

        var longitude = Landscape.Direction(words[0].floatValue());
        var latitude = Landscape.Direction(words[1].floatValue());
        return new Vector3(latitude.X * longitude.X, latitude.Y, latitude.X * longitude.Y);
    });
}
