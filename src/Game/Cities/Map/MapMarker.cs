using System.Numerics;

namespace Verdanova.Game;

/// <summary>A sign on a map, and a name beside it.</summary>
/// <param name="Place">In parts of the map, from its upper left corner.</param>
readonly record struct MapMarker(Vector2 Place, float Size, string Icon, string Name, bool IsBlue)
{
    /// <summary>Between a name and the signs of others, or one couldn't tell whose it is.</summary>
    const float Clear = 6;

    const float LabelHeight = 13;

    /// <summary>All places of a world: cities are larger.</summary>
    public static void AddAll(Node map, QVGame world)
    {
        var scale = 15 * (float)QVConstants.QVPlanetSizeModifier(world.planetSize);
        AddAll(map, [.. world.allSites().Concat(world.allVillages()).Select(site => new MapMarker(new((float)site.x, (float)site.y),
            site is QVCity ? 2 * scale : scale, site is QVVillage ? "Icon_Natives" : world.factionIcon(), site.name, IsBlue: site is QVVillage))]);
    }

    /// <summary>Where they are many all are smaller.</summary>
    /// <param name="mayMove">At an edge signs give way.</param>
    public static void AddAll(Node map, List<MapMarker> markers, bool mayMove = false)
    {
        var all = new Vector2(map.width(), map.height());
        var room = MathF.Sqrt(all.X * all.Y / markers.Count);
        var signs = markers.ConvertAll(marker => marker.AddIcon(map, all, marker.Size * Math.Min(1, room / 120), mayMove));
        var names = markers.ConvertAll(marker => AddName(map, marker.Name, Math.Clamp(room / 7, 8, 11)));
        var frames = new Rect[markers.Count];
        for (var round = 0; round < 3; round++) // the first ones don't know yet where the others will be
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
        Add(0.5f, Color.Black.WithAlpha(0.5f)); // its shadow
        Add(0, IsBlue ? QVConstants.QVColorBlueGlow : Color.White);
        return new(corner.X, corner.Y, size, size);

        void Add(float offset, Color color)
        {
            var image = UIKit.addImage(corner.X + offset, corner.Y + offset, size, size, map);
            (image.Sprite, image.Color, image.IsHitTestVisible) = (sign, color, false);
        }
    }

    /// <summary>On a plate.</summary>
    static (Node[] Views, Vector2 Size) AddName(Node map, string name, float textSize)
    {
        var plate = UIKit.addImage(0, 0, 0, 0, map);
        (plate.Color, plate.IsHitTestVisible) = (Color.Black.WithAlpha(0.35f), false);
        var label = UIKit.AddText(map, default, name, textSize, color: Color.White);
        (label.IsMarkup, label.BestFit, label.IsHitTestVisible) = (false, false, false);
        (label.Font, label.Shadow) = ("Montserrat-Regular", new(0.5f, -0.5f)); // thin strokes would be lost on the ground
        return ([plate.Node, label.Node], new(label.PreferredWidth + 6, textSize + 2));
    }

    /// <summary>Under the sign, or wherever around it there is more room. A name over a sign can be read, one over another name can't.</summary>
    static Rect BestPlace(Vector2 all, Rect sign, Vector2 size, List<Rect> signs, Rect[] names) =>
        Sides.Select(side => sign.Center + side * (sign.Size + size + new Vector2(2)) / 2 - size / 2)
            .Select(corner => Vector2.Clamp(corner, Vector2.Zero, all - size))
            .Select(corner => new Rect(corner.X, corner.Y, size.X, size.Y))
            .MinBy(frame => (names.Sum(other => Overlap(frame, other)), signs.Sum(other => Overlap(frame, other, other == sign ? 0 : Clear))));

    /// <summary>The best comes first.</summary>
    static readonly Vector2[] Sides =
    [
        new(0, 1), new(0, -1), new(1, 0), new(-1, 0), new(0.7f, 1), new(-0.7f, 1), new(0.7f, -1), new(-0.7f, -1),
        new(1, 0.7f), new(-1, 0.7f), new(1, -0.7f), new(-1, -0.7f),
    ];

    /// <param name="clear">How much room there should be around the other one.</param>
    static float Overlap(Rect a, Rect b, float clear = 0) =>
        Math.Max(0, Math.Min(a.Right, b.Right + clear) - Math.Max(a.X, b.X - clear)) * Math.Max(0, Math.Min(a.Top, b.Top + clear) - Math.Max(a.Y, b.Y - clear));
}
