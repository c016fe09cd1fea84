namespace Verdanova.Game;

/// <summary>Its subject is still to come to this world.</summary>
abstract class BarePanel(string name, string text) : HubPanel
{
    protected override Node Make()
    {
        var panel = UIKit.addImage(0, Top, Width / 2, Height - Top, Hub.mainCanvas!.Node);
        (panel.Node.Name, panel.Color) = (name, UIKit.Pane);
        UIKit.AddText(panel.Node, new(30, 0, Width / 2 - 60, panel.Node.height()), QVLocalization.stringForKey(text), 16, letterSpacing: 10);
        return panel.Node;
    }
}

sealed class GovernorsPanel() : BarePanel("governorsContainer", "No governor has come to this world yet.");
