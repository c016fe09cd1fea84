namespace Verdanova.Game;

// The header of the place: a picture from above, its name, and three lines of text that are kept up to date.
public abstract partial class SiteViewController
{
    const float PictureSize = 70;

    /// <summary>The number of centimeters, in which elevations are stored, in a meter and in a kilometer.</summary>
    const double Meter = 100, Kilometer = 100000;

    public Node headerButton = null!;
    public Image mapView = null!;
    public Label nameLabel = null!, subLabel = null!, secondSubLabel = null!, thirdSubLabel = null!;

    /// <summary>Updates the texts of the header, and the list below it.</summary>
    public virtual void updateHeaderInfo()
    {
        nameLabel.Text = Label.Escape(site.name.InCapitals());
        var elevation = FormatElevation(site.heightAboveSeaLevel());
        thirdSubLabel.Text = QVLocalization.stringForKey("%@, %@", FormatCoordinates(site), elevation);
        List.Refresh();
    }

    protected virtual void ShowPicture() => site.map(mapView);

    void AddHeader()
    {
        headerButton = UIKit.addButton(0, 0, Width / 2, HeaderHeight, mainCanvas!.Node);
        headerButton.Get<Label>()!.Text = "";
        headerButton.Get<RKButton>()!.Tapped += ShowSitePanel;

        mapView = UIKit.addImage(Margin, Margin, PictureSize, PictureSize, headerButton);
        mapView.Node.addOutline();
        foreach (var line in mapView.Node.GetOutlineLines())
            line.Get<Image>()!.Alpha = 0.5f;

        nameLabel = AddHeaderLine(top: 17, height: 21, textSize: 20, Color.White);
        subLabel = AddHeaderLine(top: 38, height: 18, textSize: 14, UIKit.SecondaryTextColor);
        secondSubLabel = AddHeaderLine(top: 55, height: 18, textSize: 14, UIKit.SecondaryTextColor);
        thirdSubLabel = AddHeaderLine(top: 72, height: 18, textSize: 14, UIKit.SecondaryTextColor);
    }

    /// <summary>Adds an empty line of text to the right of the picture.</summary>
    Label AddHeaderLine(float top, float height, float textSize, Color color)
    {
        const float Left = 98;
        var label = UIKit.AddText(headerButton, new(Left, top, Width / 2 - Left - Gap, height), "", textSize, color: color);
        label.Alignment = Alignment.MiddleLeft;
        return label;
    }

    internal static string FormatCoordinates(QVSite site) =>
        QVLocalization.stringForKey("%.0f°%@ %.0f°%@", GetCoordinateTexts(site.x, site.y));

    /// <summary>Returns the degrees and direction of the latitude, followed by those of the longitude.</summary>
    /// <param name="x">The position on the map, as a fraction of its width from the left edge.</param>
    /// <param name="y">The position on the map, as a fraction of its height from the upper edge.</param>
    internal static string[] GetCoordinateTexts(double x, double y)
    {
        var longitude = (float)x * 360 - 180;
        var latitude = (float)y * 180 - 90;
        return
        [
            Numbers.Format(MathF.Abs(latitude)), QVLocalization.stringForKey(latitude > 0 ? "S" : "N"),
            Numbers.Format(MathF.Abs(longitude)), QVLocalization.stringForKey(longitude < 0 ? "W" : "E"),
        ];
    }

    /// <param name="height">In centimeters.</param>
    internal static string FormatElevation(double height) => height switch
    {
        > Kilometer => QVLocalization.stringForKey("%@ km above sea level", Numbers.Format(height / Kilometer)),
        > Meter => QVLocalization.stringForKey("%@ m above sea level", Numbers.Format(height / Meter)),
        _ => QVLocalization.stringForKey("%@ cm above sea level", Numbers.Format(height)),
    };
}
