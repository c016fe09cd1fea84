namespace Verdanova.Game;

/// <summary>The hub's panel for the player's governors, in front of the darkened globe.</summary>
sealed class GovernorsPanel : HubPanel
{
    protected override Node CreateView()
    {
        Darken();
        var view = Node.View("governorsContainer", Hub.mainCanvas!.Node);
        view.MoveToBack();
        UIKit.setToRect(new(0, Top, Width, Height - Top), view);
        view.Add<GovernorsSectionViewController>();
        return view;
    }
}
