using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>
    /// Shows all small pictures that screens look up by name, except for living things. They have the colors that are used most.
    /// </summary>
    public static void Icons(HeadlessHost host)
    {
        const int Columns = 12;
        var area = AddSafeArea();
        var icons = Game.Pictures.All().Where(picture => picture.Size.X <= 60 && !IsAlive(picture)).ToList();
        for (var i = 0; i < icons.Count; i++)
        {
            var (x, y) = (8 + i % Columns * 59, 8 + i / Columns * 56);
            var image = UIKit.addImage(x + 8, y, 36, 36, area);
            image.Sprite = icons[i];
            image.Color = icons[i].Size.X == 24 && i % 2 == 0 ? QVConstants.QVColorBlueGlow : Color.White;
            var name = UIKit.addLabel(x - 3, y + 38, 58, 10, area);
            name.Text = icons[i].Name.Replace("Icon_", "").Replace("Button_", "");
            UIKit.setLabelSize(name, 7);
        }
        host.Step();
    }

    /// <summary>Shows the icons for all living things: large, as small as in lists, and in the color for natives.</summary>
    public static void IconsOfSpecies(HeadlessHost host)
    {
        const int Columns = 10;
        var area = AddSafeArea();
        var icons = Game.Pictures.All().Where(IsAlive).ToList();
        for (var i = 0; i < icons.Count; i++)
        {
            var (x, y) = (14 + i % Columns * 70, 8 + i / Columns * 130);
            foreach (var (left, top, size, color) in new[]
            {
                (x, y, 60, Color.White), (x - 3, y + 66, 34, Color.White), (x + 33, y + 66, 34, new Color(1, 0, 1)),
            })
            {
                var image = UIKit.addImage(left, top, size, size, area);
                image.Sprite = icons[i];
                image.Color = color;
            }
            var name = UIKit.addLabel(x - 5, y + 103, 70, 10, area);
            name.Text = icons[i].Name["Bio_".Length..];
            UIKit.setLabelSize(name, 8);
        }
        host.Step();
    }

    static bool IsAlive(Sprite picture) => picture.Name.StartsWith("Bio_") && picture.Size.X == 34;
}
