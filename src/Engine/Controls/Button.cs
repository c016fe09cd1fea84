namespace Verdanova.Engine;

public class Button : Control
{
    /// <summary>Listeners are called in the order in which they came; they may add and remove others for the next time.</summary>
    public event Action? Tapped;

    public void RemoveListeners() => Tapped = null;

    protected override void OnTap() => Raise(Tapped);
}
