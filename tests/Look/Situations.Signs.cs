using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>All small pictures that screens ask for by name, in the colours in which they are shown most.</summary>
    public static void Signs(HeadlessHost host)
    {
        const int Columns = 12;
        var area = SafeArea();
        var signs = Game.Pictures.All().Where(picture => picture.Size.X <= 60).ToList();
        for (var i = 0; i < signs.Count; i++)
        {
            var (x, y) = (8 + i % Columns * 59, 8 + i / Columns * 56);
            var image = UIKit.addImage(x + 8, y, 36, 36, area);
            (image.Sprite, image.Color) = (signs[i], signs[i].Size.X == 24 && i % 2 == 0 ? QVConstants.QVColorBlueGlow : Color.White);
            var name = UIKit.addLabel(x - 3, y + 38, 58, 10, area);
            name.Text = signs[i].Name.Replace("Icon_", "").Replace("Button_", "");
            UIKit.setLabelSize(name, 7);
        }
        host.Step();
    }
}
