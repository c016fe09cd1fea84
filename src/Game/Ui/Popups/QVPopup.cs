namespace Verdanova.Game;

/// <summary>A popup that shows a message. A tap anywhere closes it.</summary>
public class QVPopup : TitledPopup
{
    protected override float VerticalMargins => 50;
    protected override float ScrollingFontSize => 12;

    public override void initWithFrame(Rect frame, bool blur, string canvas)
    {
        base.initWithFrame(frame, blur, canvas);
        setTapToDismiss(true);
        hasBeenInitialized = true;
    }
}
