using System.Collections;

namespace Verdanova.Game;

// The flat map of the world. It shows a satellite picture or elevations, and shades the areas where nothing can be founded.
public sealed partial class NewCityPlacementViewController
{
    /// <summary>The tags of the buttons that choose what the map shows.</summary>
    const int SatelliteTag = 0, ElevationTag = 1;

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
        if (sender.intTag == SatelliteTag)
        {
            QVCurrentGame.map(mapView);
        }
        else
        {
            WorldSphere.CreateHeightMap(QVCurrentGame, mapView);
            AddElevationScale();
        }
    }

    public void setIndexForSegmentControl(int index, List<QVToggleButton> control) =>
        AppDelegate.setIndexForSegmentControl(index, control);

    /// <summary>Adds the map, as large as possible. It is twice as wide as it is high.</summary>
    void AddMap()
    {
        const float Margins = 40, HeaderHeight = 100;
        var availableWidth = Width - Margins;
        var availableHeight = Height - HeaderHeight;
        var isWide = availableWidth / availableHeight > 2;
        var width = isWide ? availableHeight * 2 : availableWidth;
        var height = isWide ? availableHeight : availableWidth / 2;

        var view = Node.View("ScrollView", mainCanvas.Node);
        UIKit.setToRect(new((Width - width) / 2, (Height - height) / 2 + 30, width, height), view);
        view.Add<ClipRect>();
        mapView = UIKit.addImage(0, 0, width, height, view);
        mapView.Node.Name = "the map";
        mapView.KeepsAspect = false;
        scrollView = view.Add<ScrollRectExtend>();
        scrollView.Content = mapView.Node;
        scrollView.map = mapView;
        view.addOutline();

        QVCurrentGame.map(mapView);
        if (!AppDelegate.currentWorldSphere!.IsFinished)
            StartCoroutine(ShowFinerMap());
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
        if (elevationScale == null)
            QVCurrentGame.map(mapView);
    }

    /// <summary>Adds the buttons that choose between the satellite picture and elevations.</summary>
    void AddMapToggles()
    {
        const float ToggleWidth = 135;
        AddMapToggle("Satellite", SatelliteTag, new(Width / 2 - ToggleWidth, 35, ToggleWidth, 30));
        AddMapToggle("Elevation", ElevationTag, new(Width / 2, 35, ToggleWidth, 30));
        setIndexForSegmentControl(SatelliteTag, segmentedControl);
    }

    void AddMapToggle(string title, int tag, Rect frame)
    {
        var toggle = UIKit.AddTextToggle(mainCanvas.Node, frame, QVLocalization.stringForKey(title));
        toggle.intTag = tag;
        toggle.Tapped += () => controlChanged(toggle);
        segmentedControl.Add(toggle);
    }

    /// <summary>Shades the areas where the new city or outpost would be too close to another place.</summary>
    void ShadeRestrictedAreas()
    {
        var areas = new List<RestrictedAreas.Zone>();
        foreach (var site in QVCurrentGame.allSites())
        {
            // The map is twice as wide as it is high, so twice the fraction of its height makes the area a circle. The copies to
            // the left and right continue the area across the edges of the map.
            var reach = QVCurrentGame.GetMinDistanceFrom(site, isCity);
            for (var copy = -1; copy <= 1; copy++)
                areas.Add(new(site.x + copy, site.y, reach, 2 * reach, IsRound: true));
        }

        foreach (var village in QVCurrentGame.allVillages())
        {
            var reach = QVCurrentGame.GetMinDistanceFrom(village, isCity);
            areas.Add(new(village.x, village.y, reach, reach, IsRound: false));
        }

        RestrictedAreas.Add(mapView.Node, areas);
    }

    /// <summary>
    /// Adds the scale to the left of the map, with the sea in blue. The highest elevation is at its top, and 0 at its bottom.
    /// </summary>
    void AddElevationScale()
    {
        const float BarWidth = 10, BarGap = 6, ScaleWidth = 75, LabelHeight = 14, LabelGap = 2;
        var map = scrollView.Node.frame(); // its y is the negative distance from the top
        elevationScale = Node.View("elevationScale", mainCanvas.Node);
        UIKit.setToRect(new(map.X - BarWidth - BarGap, 0, ScaleWidth, Height), elevationScale);

        var bar = UIKit.addImage(0, map.Y, BarWidth, map.Height, elevationScale);
        bar.Sprite = Assets.Get<Sprite>("Scale_Elevation");
        bar.KeepsAspect = false;
        var seaHeight = map.Height * Math.Clamp((float)QVCurrentGame.oceanTotalRatio(), 0, 1);
        var seaTop = map.Y - map.Height + seaHeight;
        var sea = UIKit.addImage(0, seaTop, BarWidth, seaHeight, elevationScale);
        sea.Color = Color.FromBytes(31, 92, 153);

        AddElevationLabel(new(0, map.Y + LabelHeight + LabelGap, ScaleWidth, LabelHeight), QVCurrentGame.elevationRange);
        AddElevationLabel(new(0, map.Y - map.Height - LabelGap, ScaleWidth, LabelHeight), elevation: 0);
    }

    /// <param name="elevation">In centimeters.</param>
    void AddElevationLabel(Rect frame, double elevation)
    {
        const double Kilometer = 100000;
        var hasDecimal = elevation is > 0 and < 10 * Kilometer;
        var text = QVLocalization.stringForKey("%@ km", Numbers.Format(elevation / Kilometer, hasDecimal ? 1 : 0));
        var label = UIKit.AddText(elevationScale!, frame, text, 11);
        label.Alignment = Alignment.MiddleLeft;
    }
}
