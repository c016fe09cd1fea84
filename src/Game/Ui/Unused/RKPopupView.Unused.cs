namespace Verdanova.Game;

public partial class RKPopupView
{
    /// <summary>Another background, without darkness.</summary>
    public void addBackgroundBlur(string canvas, float alpha)
    {
        backgroundView = Assets.Instantiate("TranslucentImage", Node);
        backgroundView.MoveToBack();
        UIKit.setToRect(All(canvas), backgroundView);
        setDismissable(true);
    }

    /// <summary>
    /// Stays open, in front, when another screen comes. Only what has no parent outlives a screen, so the popup leaves its canvas
    /// and is one itself.
    /// </summary>
    public void dontDestroy()
    {
        var width = QVConstants.ScreenWidth("Canvas");
        Node.SetParent(null, keepPlace: false);
        Node.GetOrAdd<Canvas>().Resolution = width;
        (Node.SurvivesSceneChanges, shouldStayInFront) = (true, true);
    }
}
