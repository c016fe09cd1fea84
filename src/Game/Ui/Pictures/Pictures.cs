namespace Verdanova.Game;

/// <summary>
/// The pictures that screens ask for by name: drawings, sharp at any size. Each subject has its table in a file of its own, and
/// all are gathered here.
/// </summary>
public static partial class Pictures
{
    public static IReadOnlyList<Sprite> All() =>
    [
        .. Controls(), .. Hub(), .. Speeds(), .. Icons(), .. Emblems(), .. Splashes(), .. Governors(), .. Leaders(), .. WorldIcons(), .. MapTools(),
        .. Defence(), .. Villages(), .. Life(), .. Cards(), .. Goods(), .. Visitors(), .. Achievements(),
    ];

    public static void AddAll()
    {
        foreach (var sprite in All()) Assets.Add(sprite.Name, () => sprite);
        AddPortraits();
        Assets.Add("Blur_Material", () => new Engine.Material("Blur"));
    }
}
