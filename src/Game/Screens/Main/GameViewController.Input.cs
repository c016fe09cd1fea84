using System.Collections;

namespace Verdanova.Game;

// Turning the globe, coming closer to it, and the back key.
public sealed partial class GameViewController
{
    public bool isRotatingWorld;

    public void SceneChanged(string oldScene, string newScene) { }
    public void AndroidBackButton() { }
    public void toggleTouchRotation(RKButton sender) { }
    public void disableTouchRotation() { }
    public void rotateToCityAnimated(QVSite site, bool animated) { }
    public void examineCity(QVSite site) { }
    public void ClickDelay(float delayTime) { }
    public void toggleInterface(bool yesno, float delay) { }

    public IEnumerator EscDelay()
    {
        yield break;
    }
}
