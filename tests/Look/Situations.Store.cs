using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>What the store has, as large as on its cards.</summary>
    public static void SignsOfGoods(HeadlessHost host)
    {
        const int Columns = 8;
        const float Room = 88;
        var area = SafeArea();
        var signs = Game.Pictures.All().Where(static picture => picture.Size.X is 80 or 90 && !picture.Name.StartsWith("Governor")).ToList();
        for (var i = 0; i < signs.Count; i++)
        {
            var (x, y) = (8 + i % Columns * Room, 4 + i / Columns * 98);
            UIKit.addImage(x, y, Room - 4, Room - 4, area).Sprite = signs[i];
            UIKit.AddText(area, new(x, y + Room - 4, Room - 4, 10), signs[i].Name, 8);
        }
        host.Step();
    }
}
