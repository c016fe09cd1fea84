namespace Verdanova.Game;

/// <summary>Calls actions when the mouse moves onto the object and when it leaves.</summary>
public sealed class HoverButton : Component, IHoverHandler
{
    public Action? hoverEnterAction, hoverExitAction;

    public void AddHoverListener(Action hoverEnterAction, Action? hoverExitAction = null)
    {
        this.hoverEnterAction = hoverEnterAction;
        this.hoverExitAction = hoverExitAction;
    }

    public void PointerEntered(PointerEvent e) => hoverEnterAction?.Invoke();
    public void PointerLeft(PointerEvent e) => hoverExitAction?.Invoke();
}
