namespace Verdanova.Engine;

public class Button : Control
{
    /// <summary>
    /// Raised when the button is tapped. Listeners are called in the order in which they were added. If a listener adds or
    /// removes listeners, this takes effect the next time the event is raised.
    /// </summary>
    public event Action? Tapped;

    public void RemoveListeners() => Tapped = null;

    /// <summary>Replaces all listeners of <see cref="Tapped"/> with a single one.</summary>
    public void SetListener(Action listener) => Tapped = listener;

    internal override bool HasAction => Tapped != null;

    protected override void OnTap() => Raise(Tapped);
}
