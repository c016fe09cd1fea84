using System.Collections;

namespace Verdanova.Game;

// The flat map of the world. It shows a satellite picture or elevations, and shades the areas where nothing can be founded.
public sealed partial class NewCityPlacementViewController
{
    const int Satellite = 0, Elevation = 1;

    public List<QVToggleButton> segmentedControl = [];
    public Image mapView = null!;
    public ScrollRectExtend scrollView = null!;

    /// <summary>The scale next to the map, or null if the map doesn't show elevations.</summary>
    public Node? elevationScale;

    public void controlChanged(QVToggleButton sender)
    {
        setIndexForSegmentControl(sender.intTag, segmentedControl);
        elevationScale?.Destroy();
        elevationScale = null;
        if (sender.intTag == Satellite) QVCurrentGame.map(mapView);
        else ShowHeights();
    }

    public void setIndexForSegmentControl(int index, List<QVToggleButton> control) => AppDelegate.setIndexForSegmentControl(index, control);

    void AddMap()
    {
        var (width, height) = (Width - 40, Height - 100);
        if (width / height > 2) width = height * 2;
        else height = width / 2;
        var view = Node.View("ScrollView", mainCanvas.Node);
        UIKit.setToRect(new((Width - width) / 2, (Height - height) / 2 + 30, width, height), view);
        view.Add<ClipRect>();
        mapView = UIKit.addImage(0, 0, width, height, view);
        (mapView.Node.Name, mapView.KeepsAspect) = ("the map", false);
        scrollView = view.Add<ScrollRectExtend>();
        (scrollView.Content, scrollView.map) = (mapView.Node, mapView);
        view.addOutline();
        QVCurrentGame.map(mapView);
        if (!AppDelegate.currentWorldSphere!.IsFinished) StartCoroutine(ShowFinerMap());
    }

    /// <summary>
    /// Redraws the satellite picture once the globe has its final textures. The picture is made from them, and on a new world
    /// they may still be coarse.
    /// </summary>
    IEnumerator ShowFinerMap()
    {
        var globe = AppDelegate.currentWorldSphere!;
        globe.Node.Active = true; // the globe only finishes its textures while it is active
        yield return Wait.Until(() => !globe.Exists() || globe.IsFinished);
        if (elevationScale == null) QVCurrentGame.map(mapView);
    }

    /// <summary>Shades the areas where the new city or outpost would be too close to another place.</summary>
    void ShadeRestrictedAreas()
    {
        if (QVCurrentGame.CanIgnoreDistance(isCity)) return;
        var zones = new List<RestrictedAreas.Zone>();
        foreach (var site in QVCurrentGame.allSites().Concat(QVCurrentGame.allVillages()))
        {
            var reach = QVCurrentGame.DistanceFrom(site, isCity);
            if (site is QVVillage) zones.Add(new(site.x, site.y, reach, reach, IsRound: false));
            else
                for (var turn = -1; turn <= 1; turn++) // areas continue across the left and right edges of the map
                    zones.Add(new(site.x + turn, site.y, reach, 2 * reach, IsRound: true));
        }
        RestrictedAreas.Add(mapView.Node, zones);
    }

    void AddModes()
    {
        const float ButtonWidth = 135;
        Add("Satellite", Satellite, Width / 2 - ButtonWidth);
        Add("Elevation", Elevation, Width / 2);
        setIndexForSegmentControl(Satellite, segmentedControl);

        void Add(string title, int tag, float x)
        {
            var toggle = UIKit.AddTextToggle(mainCanvas.Node, new(x, 35, ButtonWidth, 30), QVLocalization.stringForKey(title));
            toggle.intTag = tag;
            toggle.Tapped += () => controlChanged(toggle);
            segmentedControl.Add(toggle);
        }
    }

    void ShowHeights()
    {
        const float BarWidth = 10, LabelHeight = 14;
        WorldSphere.CreateHeightMap(QVCurrentGame, mapView);
        var frame = scrollView.Node.frame();
        elevationScale = Node.View("elevationScale", mainCanvas.Node);
        UIKit.setToRect(new(frame.X - BarWidth - 6, 0, 75, Height), elevationScale);
        var bar = UIKit.addImage(0, frame.Y, BarWidth, frame.Height, elevationScale);
        (bar.Sprite, bar.KeepsAspect) = (Assets.Get<Sprite>("Scale_Elevation"), false);
        var depth = frame.Height * Math.Clamp((float)QVCurrentGame.oceanTotalRatio(), 0, 1);
        UIKit.addImage(0, frame.Y - frame.Height + depth, BarWidth, depth, elevationScale).Color = Color.FromBytes(31, 92, 153);
        AddLabel(frame.Y + LabelHeight + 2, QVCurrentGame.elevationRange);
        AddLabel(frame.Y - frame.Height - 2, 0);

        void AddLabel(float y, double height) => UIKit.AddText(elevationScale, new(0, y, 75, LabelHeight),
            QVLocalization.stringForKey("%@ km", Numbers.Format(height / 100000, height is > 0 and < 1000000 ? 1 : 0)), 11).Alignment = Alignment.MiddleLeft;
    }
}
