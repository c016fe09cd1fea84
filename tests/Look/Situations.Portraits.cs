using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows the representatives of the factions and the governors as players usually see them.</summary>
    public static void Portraits(HeadlessHost host)
    {
        var area = AddSafeArea();
        for (var i = 0; i < (int)QVFaction.Count; i++)
            ShowPerson($"FactionCharacter_{i}_cropped", 8 + i * 90, 4, 86, 86);
        ShowPerson("FactionCharacter_1_cropped_Silhouette", 458, 4, 86, 86);
        for (var i = 0; i < (int)QVGovernorType.Count; i++)
            ShowPerson($"Governor_{i}_Hex", 8 + i % 11 * 64, 94 + i / 11 * 76, 62, 72);
        host.Step();

        void ShowPerson(string name, float x, float y, float width, float height) =>
            UIKit.addImage(x, y, width, height, area).Sprite = Assets.Get<Sprite>(name);
    }

    /// <summary>Shows the full portraits of all common governors, as on their cards.</summary>
    public static void PortraitsCommon(HeadlessHost host) => ShowGovernors(QVGovernorType.Common1, 20, 7);

    public static void PortraitsRare(HeadlessHost host) => ShowGovernors(QVGovernorType.Rare1, 15, 8);

    public static void PortraitsEpic(HeadlessHost host) => ShowGovernors(QVGovernorType.Epic1, 9, 5);

    /// <summary>
    /// Shows the silhouettes that governors have until they are unlocked. Each must still be recognizable as a person.
    /// </summary>
    public static void PortraitsUnknown(HeadlessHost host)
    {
        var area = AddSafeArea();
        for (var i = 0; i < (int)QVGovernorType.Count; i++)
        {
            var frame = UIKit.addImage(8 + i % 11 * 64, 4 + i / 11 * 96, 62, 72, area);
            frame.Sprite = Assets.Get<Sprite>("GovernorHex_Common");
            var face = UIKit.addImage(0, 0, 62, 72, frame.Node);
            face.Sprite = Assets.Get<Sprite>($"Governor_{i}_Face");
            face.Color = Color.Black;
        }
        host.Step();
    }

    static void ShowGovernors(QVGovernorType first, int count, int columns)
    {
        var area = AddSafeArea();
        var width = 704f / columns;
        for (var i = 0; i < count; i++)
        {
            UIKit.addImage(8 + i % columns * width, 8 + i / columns * width * 1.25f, width, width * 1.25f, area).Sprite =
                Assets.Get<Sprite>($"Governor_{(int)first + i}");
        }
    }
}
