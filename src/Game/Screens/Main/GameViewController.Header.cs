namespace Verdanova.Game;

// The bar on top with the money, the world's name and its date, and a button in each corner.
public sealed partial class GameViewController
{
    public Node? headerBar, headerLeftButtonObject, headerRightButtonObject, headerButtonObject, creditsGroup, opGroup;
    public Label? headerLabel, dateLabel, headerRightLabel;
    public RKCountingLabel? headerLeftLabel;

    /// <summary>Where side panels begin.</summary>
    public float bottomOfHexButtons;
}
