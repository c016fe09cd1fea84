namespace Verdanova.Engine;

public class Button : Control
{
    /// <summary>Listeners are called in the order in which they came; they may add and remove others for the next time.</summary>
    public event Action? Tapped;

    public void RemoveListeners() => Tapped = null;

    /// <summary>In place of all others.</summary>
    public void SetListener(Action listener) => Tapped = listener;

    internal override bool HasAction => Tapped != null;

    protected override void OnTap() => Raise(Tapped);
}
