namespace Verdanova.Game;

/// <summary>Opens the link of a text that is pressed.</summary>
public sealed class OpenHyperlinks : Component, IPressHandler
{
    /// <summary>The one on the same object unless another is named.</summary>
    public Label? label;

    public void PointerDown(PointerEvent e)
    {
        label ??= Node.Get<Label>();
        if (label?.GetLinkAt(e.PositionOn(label.Node)) is { } address) Device.OpenUrl(address);
    }

    public void PointerUp(PointerEvent e) { }
}
