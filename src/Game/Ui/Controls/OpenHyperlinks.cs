namespace Verdanova.Game;

/// <summary>Opens the links in a text when they are pressed.</summary>
public sealed class OpenHyperlinks : Component, IPressHandler
{
    /// <summary>The text with the links. If this is null, the label on the same object is used.</summary>
    public Label? label;

    public void PointerDown(PointerEvent e)
    {
        label ??= Node.Get<Label>();
        if (label?.GetLinkAt(e.PositionOn(label.Node)) is { } address)
            Device.OpenUrl(address);
    }

    public void PointerUp(PointerEvent e) { }
}
