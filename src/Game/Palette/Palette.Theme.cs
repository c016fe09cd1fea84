namespace Verdanova.Game;

// What the kit's views look like. They keep what they were made with.
public sealed partial class Palette
{
    public string fontStyle = "Montserrat-Light";
    public int fontSize = 14;
    public Color fontColor = Color.White;
    public float letterSpacing = 3;

    public float cellMargin = 5;
    public Color tableBackgroundColor = Color.Black.WithAlpha(0.3f);
    public Color cellBackgroundColor = Color.White.WithAlpha(0.15f);
    public Color cellPressedColor = QVConstants.QVColorBlueGlow.WithAlpha(3);
    public Color cellDividerColor = new(0.9f, 0.9f, 0.9f);
    public float cellDividerThickness = 1;

    public int titleFontSize = 16;
    public Color titleFontColor = Color.White;
    public int subtitleFontSize = 12;
    public Color subtitleFontColor = QVConstants.QVColorBlueGlow;
}
