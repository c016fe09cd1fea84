namespace Verdanova.Game;

// Lets testers skip the tutorial: one finger rests in the upper-left corner of the screen, while another one taps five times
// in the upper-right corner.
public sealed partial class QVMultipleMessagePopup
{
    public int tappCount;

    /// <summary>Whether a finger is resting in the upper-left corner.</summary>
    public bool firstTouch;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Input.Touches.IsEmpty)
            tappCount = 0;
        else if (NXUtils.GetValue(VNRemoteResources.Instance.TesterMode, "tutorial_killswitch_enabled", false))
            DetectSkipGesture();
    }

    void DetectSkipGesture()
    {
        var touches = Input.Touches;
        var right = Screen.Width - Screen.Width / 4;
        var top = Screen.Height - Screen.Height / 4;
        var first = touches[0];
        if (first.Phase == TouchPhase.Began && first.Position.X < Screen.Width / 4 && first.Position.Y > top)
            firstTouch = true;
        else if (first.Phase == TouchPhase.Ended)
            firstTouch = false;
        if (!firstTouch || touches.Length < 2) return;
        if (touches[1].Phase != TouchPhase.Began || touches[1].Position.X <= right || touches[1].Position.Y <= top) return;
        if (++tappCount < 5) return;
        var world = QVGame.Current;
        world.tutorialStep = TutorialStep.Infinity;
        dismissPopup();
        tappCount = 0;
        Input.MultiTouch = false;
        world.money = Math.Max(world.money, 10000);
    }
}
