using System.Numerics;

namespace Verdanova.Game;

/// <summary>A sign on a map, with a name under it.</summary>
static class MapMarker
{
    const float LabelHeight = 15, LabelMargin = 20;

    /// <param name="place">In parts of the map, from its upper left corner.</param>
    /// <param name="mayMove">At an edge not only the name gives way, but the sign, too.</param>
    public static Image Add(Node map, Vector2 place, float size, Sprite? sign, string name, bool mayMove = false)
    {
        var all = new Vector2(map.width(), map.height());
        var corner = place * all - new Vector2(size / 2);
        if (mayMove) corner = Vector2.Clamp(corner, Vector2.Zero, all - new Vector2(size, size + LabelHeight));
        AddSign(0.5f).Color = Color.Black.WithAlpha(0.5f); // its shadow
        var icon = AddSign(0);
        var margin = MathF.Min(LabelMargin, 0.05f * all.X); // on a small map neighbours are nearer
        var width = size + 2 * margin;
        var label = UIKit.addLabel(Math.Clamp(corner.X - margin, 0, all.X - width),
            Math.Min(corner.Y + size, all.Y - LabelHeight), width, LabelHeight, map);
        (label.IsMarkup, label.Text, label.LetterSpacing, label.Shadow) = (false, name, 0, new(0.5f, -0.5f));
        (label.Font, label.Color) = ("Montserrat-Regular", Color.White); // thin strokes would be lost on the ground
        return icon;

        Image AddSign(float offset)
        {
            var image = UIKit.addImage(corner.X + offset, corner.Y + offset, size, size, map);
            (image.Sprite, image.TakesTouches) = (sign, false);
            return image;
        }
    }
}
