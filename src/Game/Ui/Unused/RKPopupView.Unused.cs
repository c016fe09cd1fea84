namespace Verdanova.Game;

public partial class RKPopupView
{
    /// <summary>
    /// Adds a blurred background behind everything else in the popup, and makes it the <see cref="backgroundView"/>. The
    /// <paramref name="alpha"/> parameter is ignored.
    /// </summary>
    public void addBackgroundBlur(string canvas, float alpha)
    {
        backgroundView = Assets.Instantiate("TranslucentImage", Node);
        backgroundView.MoveToBack();
        UIKit.setToRect(GetScreenFrame(canvas), backgroundView);
        setDismissable(true);
    }

    /// <summary>
    /// Keeps the popup open, and in front, when the screen changes. Only root objects survive that, so the popup leaves its
    /// canvas and becomes a canvas itself.
    /// </summary>
    public void dontDestroy()
    {
        var width = QVConstants.ScreenWidth("Canvas");
        Node.SetParent(null, keepWorldPosition: false);
        Node.GetOrAdd<Canvas>().Resolution = width;
        Node.SurvivesSceneChanges = true;
        shouldStayInFront = true;
    }
}
