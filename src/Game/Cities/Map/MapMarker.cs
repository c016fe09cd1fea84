using System.Numerics;

namespace Verdanova.Game;

/// <summary>A marker on a map: an icon with a name next to it.</summary>
/// <param name="Position">The center of the icon, as a fraction of the map's size from its upper-left corner.</param>
/// <param name="Size">The size of the icon, which shrinks if there are many markers.</param>
/// <param name="IsBlue">Whether the icon is blue instead of white.</param>
readonly record struct MapMarker(Vector2 Position, float Size, string Icon, string Name, bool IsBlue)
{
    /// <summary>
    /// The minimum distance between a name and the icons of other markers. If they were closer, the player couldn't tell which
    /// icon the name belongs to.
    /// </summary>
    const float IconMargin = 6;

    /// <summary>The space below an icon at the lower edge of the map, for its name.</summary>
    const float NameHeight = 13;

    /// <summary>The directions from an icon in which its name can be placed, best first. Y points down.</summary>
    static readonly Vector2[] nameDirections =
    [
        new(0, 1), new(0, -1), new(1, 0), new(-1, 0), new(0.7f, 1), new(-0.7f, 1), new(0.7f, -1), new(-0.7f, -1),
        new(1, 0.7f), new(-1, 0.7f), new(1, -0.7f), new(-1, -0.7f),
    ];

    /// <summary>The name of a marker on its dark background. Both views have the same frame.</summary>
    readonly record struct NameTag(Node Background, Node Label, Vector2 Size);

    /// <summary>Adds markers for all cities, outposts, and villages of a world. Cities have larger icons.</summary>
    public static void AddAll(Node map, QVGame world)
    {
        var size = 15 * (float)QVConstants.QVPlanetSizeModifier(world.planetSize);
        var markers = new List<MapMarker>();
        foreach (var site in world.allSites())
        {
            var siteSize = site is QVCity ? 2 * size : size;
            markers.Add(new(GetPosition(site), siteSize, world.factionIcon(), site.name, IsBlue: false));
        }
        foreach (var village in world.allVillages())
            markers.Add(new(GetPosition(village), size, "Icon_Natives", village.name, IsBlue: true));
        AddAll(map, markers);
    }

    static Vector2 GetPosition(QVSite site) => new((float)site.x, (float)site.y);

    /// <summary>Adds markers to a map. If there are many, their icons and names are smaller.</summary>
    /// <param name="mayMove">
    /// Whether icons near the edges are moved so that they fit on the map, with space for their names below.
    /// </param>
    public static void AddAll(Node map, List<MapMarker> markers, bool mayMove = false)
    {
        var mapSize = new Vector2(map.width(), map.height());
        var averageDistance = MathF.Sqrt(mapSize.X * mapSize.Y / markers.Count);
        var iconScale = Math.Min(1, averageDistance / 120);
        var textSize = Math.Clamp(averageDistance / 7, 8, 11);

        // All icons are added before the names, so that the names cover them.
        var icons = markers.ConvertAll(marker => marker.AddIcon(map, mapSize, marker.Size * iconScale, mayMove));
        var names = markers.ConvertAll(marker => AddName(map, marker.Name, textSize));
        var frames = FindNameFrames(mapSize, icons, names);
        for (var i = 0; i < names.Count; i++)
        {
            UIKit.setToRect(frames[i], names[i].Background);
            UIKit.setToRect(frames[i], names[i].Label);
        }
    }

    /// <summary>Adds the icon with a shadow, and returns its frame.</summary>
    Rect AddIcon(Node map, Vector2 mapSize, float size, bool mayMove)
    {
        const float ShadowOffset = 0.5f;
        var corner = Position * mapSize - new Vector2(size / 2);
        if (mayMove)
            corner = Vector2.Clamp(corner, Vector2.Zero, mapSize - new Vector2(size, size + NameHeight));

        var sprite = Assets.Get<Sprite>(Icon);
        AddImage(corner + new Vector2(ShadowOffset), Color.Black.WithAlpha(0.5f));
        AddImage(corner, IsBlue ? QVConstants.QVColorBlueGlow : Color.White);
        return new(corner.X, corner.Y, size, size);

        void AddImage(Vector2 position, Color color)
        {
            var image = UIKit.addImage(position.X, position.Y, size, size, map);
            image.Sprite = sprite;
            image.Color = color;
            image.IsHitTestVisible = false;
        }
    }

    /// <summary>Adds a name on a dark, translucent background. It still has to be placed.</summary>
    static NameTag AddName(Node map, string name, float textSize)
    {
        var background = UIKit.addImage(0, 0, 0, 0, map);
        background.Color = Color.Black.WithAlpha(0.35f);
        background.IsHitTestVisible = false;

        var label = UIKit.AddText(map, default, name, textSize, color: Color.White);
        label.IsMarkup = false;
        label.BestFit = false;
        label.IsHitTestVisible = false;
        label.Font = "Montserrat-Regular"; // thin strokes would be hard to see on the map
        label.Shadow = new(0.5f, -0.5f);
        return new(background.Node, label.Node, new(label.PreferredWidth + 6, textSize + 2));
    }

    /// <summary>Returns a frame for each name, with as little overlap as possible.</summary>
    static Rect[] FindNameFrames(Vector2 mapSize, List<Rect> icons, List<NameTag> names)
    {
        const int Rounds = 3; // the first names are placed before the others have a frame, so they may have to move again
        var frames = new Rect[names.Count];
        for (var round = 0; round < Rounds; round++)
        {
            for (var i = 0; i < frames.Length; i++)
            {
                frames[i] = default; // so that the name doesn't avoid its own previous frame
                frames[i] = FindBestFrame(mapSize, icons[i], names[i].Size, icons, frames);
            }
        }
        return frames;
    }

    /// <summary>
    /// Returns the best frame for a name: below its icon, or on another side where it overlaps less. Overlapping another name is
    /// worse than overlapping an icon, because the player can still read a name that covers an icon.
    /// </summary>
    static Rect FindBestFrame(Vector2 mapSize, Rect icon, Vector2 nameSize, List<Rect> icons, Rect[] nameFrames)
    {
        return nameDirections.Select(GetFrame).MinBy(GetOverlaps);

        Rect GetFrame(Vector2 direction)
        {
            const float Gap = 1;
            var center = icon.Center + direction * (icon.Size + nameSize + new Vector2(2 * Gap)) / 2;
            var corner = Vector2.Clamp(center - nameSize / 2, Vector2.Zero, mapSize - nameSize);
            return new(corner.X, corner.Y, nameSize.X, nameSize.Y);
        }

        (float WithNames, float WithIcons) GetOverlaps(Rect frame)
        {
            var withNames = nameFrames.Sum(other => GetOverlap(frame, other, margin: 0));
            var withIcons = icons.Sum(other => GetOverlap(frame, other, margin: other == icon ? 0 : IconMargin));
            return (withNames, withIcons);
        }
    }

    /// <summary>Returns the area in which two rectangles overlap.</summary>
    /// <param name="margin">The width of a margin around the second rectangle that counts as part of it.</param>
    static float GetOverlap(Rect first, Rect second, float margin)
    {
        var width = Math.Min(first.Right, second.Right + margin) - Math.Max(first.X, second.X - margin);
        var height = Math.Min(first.Top, second.Top + margin) - Math.Max(first.Y, second.Y - margin);
        return Math.Max(0, width) * Math.Max(0, height);
    }
}
