namespace Verdanova.Game;

public partial class RKPopupView
{
    /// <summary>Another background, without darkness.</summary>
    public void addBackgroundBlur(string canvas, float alpha)
    {
        backgroundView = Assets.Copy("TranslucentImage", Node);
        backgroundView.MoveToBack();
        UIKit.setToRect(All(canvas), backgroundView);
        setDismissable(true);
    }
}
