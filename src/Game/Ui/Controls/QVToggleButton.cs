namespace Verdanova.Game;

/// <summary>A button that is either on or off, and switches with each tap.</summary>
public sealed class QVToggleButton : RKButton
{
    public bool isToggled;

    /// <summary>Whether the text shows the state of the button: "Enabled" or "Disabled".</summary>
    public bool isGenericText;
    public Label textLabel = null!;

    public void setIsToggled(bool shouldBeOn)
    {
        isToggled = shouldBeOn;
        Node.Get<Image>()!.Color = shouldBeOn ? QVConstants.QVColorBlueGlow : Color.Clear;
        textLabel.Color = shouldBeOn ? Color.Black : QVConstants.QVColorBlueGlow;
        // Thin strokes are hard to read on blue.
        UIKit.setLabelFont(textLabel, shouldBeOn ? "Montserrat-Regular" : "Montserrat-Light");
        if (isGenericText)
            textLabel.Text = QVLocalization.stringForKey(shouldBeOn ? "Enabled" : "Disabled");
    }

    protected override void OnCreate()
    {
        // The image is only added afterward, so that presses don't tint it. Its color only shows whether the button is on.
        base.OnCreate();
        Node.Add<Image>().Color = Color.Clear;

        textLabel = UIKit.addLabel(0, 0, 0, 0, Node);
        var box = textLabel.Node.Box;
        box.Fill();
        box.OffsetMin = new(5, 2);
        box.OffsetMax = new(-5, -2);
        UIKit.setLabelFont(textLabel, "Montserrat-Light");
        UIKit.setLabelSize(textLabel, 14);

        Tapped += () => setIsToggled(!isToggled);
    }
}
