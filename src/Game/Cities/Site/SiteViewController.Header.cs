namespace Verdanova.Game;

// The header of the place: a picture from above, its name, and three lines of text that are kept up to date.
public abstract partial class SiteViewController
{
    const float PictureSize = 70;

    public Node headerButton = null!;
    public Image mapView = null!;
    public Label nameLabel = null!, subLabel = null!, secondSubLabel = null!, thirdSubLabel = null!;

    public virtual void updateHeaderInfo()
    {
        nameLabel.Text = Label.Escape(site.name.InCapitals());
        thirdSubLabel.Text = QVLocalization.stringForKey("%@, %@", FormatCoordinates(site), FormatElevation(site.heightAboveSeaLevel()));
        List.Refresh();
    }

    protected virtual void ShowPicture() => site.map(mapView);

    void AddHeader()
    {
        headerButton = UIKit.addButton(0, 0, Width / 2, HeaderHeight, mainCanvas!.Node);
        headerButton.Get<Label>()!.Text = "";
        headerButton.Get<RKButton>()!.Tapped += ShowPlace;
        mapView = UIKit.addImage(Margin, Margin, PictureSize, PictureSize, headerButton);
        mapView.Node.addOutline();
        foreach (var line in mapView.Node.OutlineLines()) line.Get<Image>()!.Alpha = 0.5f;
        nameLabel = AddLine(17, 21, 20);
        subLabel = AddLine(38, 18, 14);
        secondSubLabel = AddLine(55, 18, 14);
        thirdSubLabel = AddLine(72, 18, 14);

        Label AddLine(float y, float height, float size)
        {
            const float Left = 98;
            var label = UIKit.AddText(headerButton, new(Left, y, Width / 2 - Left - Gap, height), "", size, color: size < 20 ? UIKit.SecondaryTextColor : Color.White);
            label.Alignment = Alignment.MiddleLeft;
            return label;
        }
    }

    internal static string FormatCoordinates(QVSite site) => QVLocalization.stringForKey("%.0f°%@ %.0f°%@", Coordinates(site.x, site.y));

    /// <summary>Returns the degrees and direction of the latitude, followed by those of the longitude.</summary>
    internal static string[] Coordinates(double x, double y)
    {
        var (longitude, latitude) = ((float)x * 360 - 180, (float)y * 180 - 90);
        return
        [
            Numbers.Format(MathF.Abs(latitude)), QVLocalization.stringForKey(latitude > 0 ? "S" : "N"),
            Numbers.Format(MathF.Abs(longitude)), QVLocalization.stringForKey(longitude < 0 ? "W" : "E"),
        ];
    }

    /// <param name="height">In centimeters.</param>
    internal static string FormatElevation(double height) => height switch
    {
        > 100000 => QVLocalization.stringForKey("%@ km above sea level", Numbers.Format(height / 100000)),
        > 100 => QVLocalization.stringForKey("%@ m above sea level", Numbers.Format(height / 100)),
        _ => QVLocalization.stringForKey("%@ cm above sea level", Numbers.Format(height)),
    };
}
