extern alias Icons;

using Icons::Material.Icons;

namespace Verdanova.Game;

// White signs, to be coloured by whoever shows them.
public static partial class Pictures
{
    static readonly (string Name, MaterialIconKind Kind)[] icons =
    [
        ("Error", MaterialIconKind.AlertOutline),
        ("Icon_Outpost", MaterialIconKind.Pickaxe),
        ("Icon_Satellites", MaterialIconKind.SatelliteVariant),
        ("Icon_Science", MaterialIconKind.FlaskOutline),
        ("Icon_Zorazovod", MaterialIconKind.SpaceStation),
        ("Zone_0", MaterialIconKind.Thermometer),
        ("Zone_1", MaterialIconKind.Gauge),
        ("Zone_2", MaterialIconKind.WeatherWindy),
        ("Zone_3", MaterialIconKind.Water),
        ("Zone_4", MaterialIconKind.Leaf),
        ("Zone_5", MaterialIconKind.AccountGroup),
    ];

    static IEnumerable<Sprite> Icons() => icons.Select(icon =>
    {
        var outline = MaterialIconDataProvider.GetData(icon.Kind);
        return new Sprite(24, 24, canvas => canvas.Fill(outline, Color.White)) { Name = icon.Name };
    });
}
