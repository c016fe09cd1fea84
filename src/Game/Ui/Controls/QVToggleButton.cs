namespace Verdanova.Game;

/// <summary>A button that is on or off and changes with every tap.</summary>
public sealed class QVToggleButton : RKButton
{
    public bool isToggled;

    /// <summary>The text says whether it is on.</summary>
    public bool isGenericText;
    public Label textLabel = null!;

    public void setIsToggled(bool yesno)
    {
        isToggled = yesno;
        Node.Get<Image>()!.Color = yesno ? QVConstants.QVColorBlueGlow : Color.Clear;
        textLabel.Color = yesno ? Color.Black : QVConstants.QVColorBlueGlow;
        UIKit.setLabelFont(textLabel, yesno ? "Montserrat-Regular" : "Montserrat-Light"); // thin strokes pale on a bright ground
        if (isGenericText) textLabel.Text = QVLocalization.stringForKey(yesno ? "Enabled" : "Disabled");
    }

    protected override void OnCreate()
    {
        base.OnCreate(); // finds no picture yet that could show a press: a toggle only shows whether it is on
        Node.Add<Image>().Color = Color.Clear;
        textLabel = UIKit.addLabel(0, 0, 0, 0, Node);
        textLabel.Node.Box.Fill();
        (textLabel.Node.Box.OffsetMin, textLabel.Node.Box.OffsetMax) = (new(5, 2), new(-5, -2));
        UIKit.setLabelFont(textLabel, "Montserrat-Light");
        UIKit.setLabelSize(textLabel, 14);
        Tapped += () => setIsToggled(!isToggled);
    }
}
