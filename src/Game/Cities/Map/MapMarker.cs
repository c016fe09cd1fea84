using System.Numerics;

namespace Verdanova.Game;

/// <summary>A marker on a map: an icon with a name next to it.</summary>
/// <param name="Place">The center of the icon, as a fraction of the map's size from its upper-left corner.</param>
readonly record struct MapMarker(Vector2 Place, float Size, string Icon, string Name, bool IsBlue)
{
    /// <summary>
    /// The minimum distance between a name and the icons of other markers. If they were closer, the player couldn't tell which
    /// icon the name belongs to.
    /// </summary>
    const float Clear = 6;

    const float LabelHeight = 13;

    /// <summary>Adds markers for all cities, outposts, and villages of a world. Cities have larger icons.</summary>
    public static void AddAll(Node map, QVGame world)
    {
        var scale = 15 * (float)QVConstants.QVPlanetSizeModifier(world.planetSize);
        AddAll(map, [.. world.allSites().Concat(world.allVillages()).Select(site => new MapMarker(new((float)site.x, (float)site.y),
            site is QVCity ? 2 * scale : scale, site is QVVillage ? "Icon_Natives" : world.factionIcon(), site.name, IsBlue: site is QVVillage))]);
    }

    /// <summary>Adds markers to a map. If there are many, their icons and names are smaller.</summary>
    /// <param name="mayMove">
    /// Whether icons near the edges are moved so that they fit on the map, with space for their names below.
    /// </param>
    public static void AddAll(Node map, List<MapMarker> markers, bool mayMove = false)
    {
        var all = new Vector2(map.width(), map.height());
        var room = MathF.Sqrt(all.X * all.Y / markers.Count);
        var signs = markers.ConvertAll(marker => marker.AddIcon(map, all, marker.Size * Math.Min(1, room / 120), mayMove));
        var names = markers.ConvertAll(marker => AddName(map, marker.Name, Math.Clamp(room / 7, 8, 11)));
        var frames = new Rect[markers.Count];
        for (var round = 0; round < 3; round++) // repeated, because the first names are placed before the others have a place
            for (var i = 0; i < frames.Length; i++)
            {
                frames[i] = default;
                frames[i] = BestPlace(all, signs[i], names[i].Size, signs, frames);
            }
        for (var i = 0; i < frames.Length; i++)
            foreach (var view in names[i].Views) UIKit.setToRect(frames[i], view);
    }

    Rect AddIcon(Node map, Vector2 all, float size, bool mayMove)
    {
        var sign = Assets.Get<Sprite>(Icon);
        var corner = Place * all - new Vector2(size / 2);
        if (mayMove) corner = Vector2.Clamp(corner, Vector2.Zero, all - new Vector2(size, size + LabelHeight));
        Add(0.5f, Color.Black.WithAlpha(0.5f)); // the shadow
        Add(0, IsBlue ? QVConstants.QVColorBlueGlow : Color.White);
        return new(corner.X, corner.Y, size, size);

        void Add(float offset, Color color)
        {
            var image = UIKit.addImage(corner.X + offset, corner.Y + offset, size, size, map);
            (image.Sprite, image.Color, image.IsHitTestVisible) = (sign, color, false);
        }
    }

    /// <summary>Adds a name on a dark, translucent background.</summary>
    static (Node[] Views, Vector2 Size) AddName(Node map, string name, float textSize)
    {
        var plate = UIKit.addImage(0, 0, 0, 0, map);
        (plate.Color, plate.IsHitTestVisible) = (Color.Black.WithAlpha(0.35f), false);
        var label = UIKit.AddText(map, default, name, textSize, color: Color.White);
        (label.IsMarkup, label.BestFit, label.IsHitTestVisible) = (false, false, false);
        (label.Font, label.Shadow) = ("Montserrat-Regular", new(0.5f, -0.5f)); // thin strokes would be hard to see on the map
        return ([plate.Node, label.Node], new(label.PreferredWidth + 6, textSize + 2));
    }

    /// <summary>
    /// Returns the best frame for a name: below its icon, or on another side where it overlaps less. Overlapping another name is
    /// worse than overlapping an icon, because the player can still read a name that covers an icon.
    /// </summary>
    static Rect BestPlace(Vector2 all, Rect sign, Vector2 size, List<Rect> signs, Rect[] names) =>
        Sides.Select(side => sign.Center + side * (sign.Size + size + new Vector2(2)) / 2 - size / 2)
            .Select(corner => Vector2.Clamp(corner, Vector2.Zero, all - size))
            .Select(corner => new Rect(corner.X, corner.Y, size.X, size.Y))
            .MinBy(frame => (names.Sum(other => Overlap(frame, other)), signs.Sum(other => Overlap(frame, other, other == sign ? 0 : Clear))));

    /// <summary>The directions from an icon in which its name can be placed, best first. Y points down.</summary>
    static readonly Vector2[] Sides =
    [
        new(0, 1), new(0, -1), new(1, 0), new(-1, 0), new(0.7f, 1), new(-0.7f, 1), new(0.7f, -1), new(-0.7f, -1),
        new(1, 0.7f), new(-1, 0.7f), new(1, -0.7f), new(-1, -0.7f),
    ];

    /// <summary>Returns the area in which two rectangles overlap.</summary>
    /// <param name="clear">The width of a margin around the second rectangle that counts as part of it.</param>
    static float Overlap(Rect a, Rect b, float clear = 0) =>
        Math.Max(0, Math.Min(a.Right, b.Right + clear) - Math.Max(a.X, b.X - clear)) * Math.Max(0, Math.Min(a.Top, b.Top + clear) - Math.Max(a.Y, b.Y - clear));
}
