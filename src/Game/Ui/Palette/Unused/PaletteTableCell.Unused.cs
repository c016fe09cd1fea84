namespace Verdanova.Game;

public sealed partial class PaletteTableCell
{
    /// <summary>Adds a symbol at the right edge of the cell, which shows that a tap on the cell opens something.</summary>
    public void AddDisclosureIcon(string text)
    {
        disclosureIcon = Palette.AddText(width - height, 0, height, height, Node, text);
        disclosureIcon.Color = Palette.instance.cellDividerColor.DarkerColor();
        disclosureIcon.SetToBestFit(false, 18);
    }

    public void SetBackground(Color color) => background.Color = color;
    public void SetBackground(Sprite? sprite) => background.Sprite = sprite;
    public void SetButtonEnabled(bool enabled) => button.Interactable = enabled;
    public void SetTitleTextAlignment(Alignment alignment) => title!.Alignment = alignment;
    public void SetSubtitleTextAlignment(Alignment alignment) => subtitle!.Alignment = alignment;
    public Label? GetTitle() => title;
    public Label? GetSubtitle() => subtitle;
    public Image? GetImage() => image;
}
