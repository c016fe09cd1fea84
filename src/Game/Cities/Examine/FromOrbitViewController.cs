using System.Numerics;

namespace Verdanova.Game;

/// <summary>Shows a place on the current world as seen from orbit. Going back leads to the screen of that place.</summary>
public sealed class FromOrbitViewController : WorldScreen
{
    const string SiteKey = "FromOrbitViewController.site";

    /// <summary>The position and the size of the globe, which is larger than on other screens.</summary>
    const float LargeGlobeX = 0.62f, LargeGlobeScale = 2.1f;

    QVSite site = null!;
    WorldSphere globe = null!;

    public static void Open(QVSite site)
    {
        AppDelegate.segueObjectValues[SiteKey] = site;
        Scenes.Load(nameof(FromOrbitViewController));
    }

    protected override void Build()
    {
        site = (QVSite)AppDelegate.segueObjectValues[SiteKey]!;
        var world = AppDelegate.currentGame;
        globe = ShowCurrentWorld(LargeGlobeX, 0, LargeGlobeScale);
        globe.RotationSpeed = 0;

        var isOnGlobe = site is not QVMoon;
        var subtitle = isOnGlobe ? SiteViewController.FormatCoordinates(site) : world.currentDate();
        AddTitle(world.localizedPlanetName(), Label.Escape(site.name), subtitle);
        if (isOnGlobe)
            CenterOnSite();

        UIKit.AddCloseButton(Area, GoBack);
    }

    protected override void GoBack() => SiteViewController.Open(site);

    /// <summary>Resets the rotation of the globe, because other screens use the same globe.</summary>
    protected override void OnDestroy()
    {
        if (globe.Exists() && globe.planetSphere.Exists())
            globe.planetSphere.Rotation = Quaternion.Identity;
    }

    /// <summary>Rotates the globe so that the place is in the middle, and adds a ring around the place.</summary>
    void CenterOnSite()
    {
        const float RingSize = 44;
        var planet = globe.planetSphere!;
        var turn = (float)((site.x - 0.5) * 360 + 90); // without a rotation, 90 degrees west is in the middle
        var tilt = (float)((site.y - 0.5) * 180);
        planet.Rotation = Quaternion.Identity;
        planet.Rotate(new(0, turn, 0));
        planet.Rotate(new(tilt, 0, 0), aboutWorldAxes: true);

        var unitsPerPixel = Width / Screen.Width;
        var center = Camera.Main!.ToScreen(planet.Position) * unitsPerPixel; // measured from the bottom
        var left = center.X - RingSize / 2;
        var top = Height - center.Y - RingSize / 2;
        var ring = UIKit.addImage(left, top, RingSize, RingSize, Area);
        ring.Sprite = Assets.Get<Sprite>("PlaceOnGlobe");
        ring.IsHitTestVisible = false;
    }
}
