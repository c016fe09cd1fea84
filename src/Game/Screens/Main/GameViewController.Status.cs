namespace Verdanova.Game;

// The state of the world in a few words, below the header.
public sealed partial class GameViewController
{
    /// <summary>The layer of all of them.</summary>
    public Node? LabelField;

    public Label? habitabilityTitle, habitabilityDesc, populationTitle, populationDesc, priorityTitle, priorityDesc, priorityProgress;

    /// <summary>Follows us, or tells of a transmission: one of them at most.</summary>
    public Node? rewardButtonObject;

    public Image? taskUI, redPointUI;
}
