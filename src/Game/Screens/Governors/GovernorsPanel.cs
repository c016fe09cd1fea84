namespace Verdanova.Game;

/// <summary>The player's governors, before a darkened world.</summary>
sealed class GovernorsPanel : HubPanel
{
    protected override Node Make()
    {
        Darken();
        var view = Node.View("governorsContainer", Hub.mainCanvas!.Node);
        view.MoveToBack();
        UIKit.setToRect(new(0, Top, Width, Height - Top), view);
        view.Add<GovernorsSectionViewController>();
        return view;
    }
}
