namespace Verdanova.Game;

/// <summary>
/// The sprites that screens look up by name. They are drawn by code, and therefore sharp at any size. Each subject has a file of
/// its own, and this one collects them all.
/// </summary>
public static partial class Pictures
{
    public static IReadOnlyList<Sprite> All() =>
    [
        .. CreateControls(),
        .. CreateHubPictures(),
        .. CreateSpeedButtons(),
        .. CreateIcons(),
        .. CreateEmblems(),
        .. CreateSplashes(),
        .. CreateGovernors(),
        .. CreateLeaders(),
        .. CreateWorldIcons(),
        .. CreateMapTools(),
        .. CreateDefensePictures(),
        .. CreateVillages(),
        .. CreateSpeciesIcons(),
        .. CreateCards(),
        .. CreateGoods(),
        .. CreatePassingObjects(),
        .. CreateMedals(),
    ];

    public static void AddAll()
    {
        foreach (var sprite in All())
            Assets.Add(sprite.Name, () => sprite);
        AddPortraits();
        Assets.Add("Blur_Material", () => new Engine.Material("Blur"));
    }
}
