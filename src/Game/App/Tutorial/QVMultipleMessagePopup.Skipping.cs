using System.Numerics;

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
        else if (VNRemoteResources.Instance.TesterMode.Get<bool>("tutorial_killswitch_enabled"))
            DetectSkipGesture();
    }

    void DetectSkipGesture()
    {
        const int TapsToSkip = 5;
        var touches = Input.Touches;
        var resting = touches[0];
        if (resting.Phase == TouchPhase.Began && IsInUpperLeftCorner(resting.Position))
            firstTouch = true;
        else if (resting.Phase == TouchPhase.Ended)
            firstTouch = false;
        if (!firstTouch || touches.Length < 2) return;

        var tapping = touches[1];
        if (tapping.Phase != TouchPhase.Began || !IsInUpperRightCorner(tapping.Position)) return;

        tappCount++;
        if (tappCount == TapsToSkip)
            SkipTutorial();
    }

    static bool IsInUpperLeftCorner(Vector2 position) => position.X < Screen.Width / 4 && IsNearTop(position);
    static bool IsInUpperRightCorner(Vector2 position) => position.X > Screen.Width - Screen.Width / 4 && IsNearTop(position);
    static bool IsNearTop(Vector2 position) => position.Y > Screen.Height - Screen.Height / 4;

    void SkipTutorial()
    {
        var world = QVGame.Current;
        world.tutorialStep = TutorialStep.Infinity;
        dismissPopup();
        tappCount = 0;
        Input.MultiTouch = false;
        world.money = Math.Max(world.money, 10000);
    }
}
