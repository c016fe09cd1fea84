using System.Numerics;

namespace Verdanova.Game;

/// <summary>Shows a place on the current world as seen from orbit. Going back leads to the screen of that place.</summary>
public sealed class FromOrbitViewController : WorldScreen
{
    const float GlobeX = 0.62f, GlobeScale = 2.1f;

    WorldSphere globe = null!;

    protected override void Build()
    {
        var world = AppDelegate.currentGame;
        globe = ShowCurrentWorld(GlobeX, 0, GlobeScale);
        globe.RotationSpeed = 0;

        var site = AppDelegate.segueObjectValues.GetValueOrDefault("FromOrbitViewController.site") as QVSite;
        if (site is null or QVMoon)
        {
            AddTitle(world.localizedPlanetName(), Label.Escape(site?.name ?? ""), world.currentDate());
        }
        else
        {
            AddTitle(world.localizedPlanetName(), Label.Escape(site.name), SiteViewController.FormatCoordinates(site));
            CenterOn(site);
        }

        UIKit.AddCloseButton(Area, GoBack);
    }

    protected override void GoBack() => Scenes.Load(nameof(ExamineCityViewController));

    /// <summary>Resets the rotation of the globe, because other screens use the same globe.</summary>
    protected override void OnDestroy()
    {
        if (globe.Exists() && globe.planetSphere.Exists())
            globe.planetSphere.Rotation = Quaternion.Identity;
    }

    /// <summary>Rotates the globe so that a place is in the middle, and adds a ring around the place.</summary>
    void CenterOn(QVSite site)
    {
        var planet = globe.planetSphere!;
        planet.Rotation = Quaternion.Identity;
        planet.Rotate(new(0, (float)((site.x - 0.5) * 360 + 90), 0));
        planet.Rotate(new((float)((site.y - 0.5) * 180), 0, 0), aboutWorldAxes: true);

        var center = Camera.Main!.ToScreen(planet.Position) * (Width / Screen.Width);
        var ring = UIKit.addImage(center.X - 22, Height - center.Y - 22, 44, 44, Area);
        ring.Sprite = Assets.Get<Sprite>("PlaceOnGlobe");
        ring.IsHitTestVisible = false;
    }
}
