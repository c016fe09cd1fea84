namespace Verdanova.Game;

/// <summary>The event director of a world: draws from a shuffled deck whenever its countdown fires.</summary>
public sealed partial class QVEris : IRecordHooks
{
    public RKVariableCountdown countdown;
    public int attempts;

    /// <summary>Whether the event that ran last has built a popup.</summary>
    public bool returnType;

    public QVEris()
    {
        countdown = new(QVConstants.QVErisTimeInterval, QVConstants.QVErisRandRadius, eventOccurence, true) { shouldCatchUp = false };
        countdown.startCountdown();
    }

    /// <summary>There are no events yet.</summary>
    public void eventOccurence() { }

    public void OnAfterDeserialize()
    {
        countdown.timeInterval = QVConstants.QVErisTimeInterval;
        countdown.randRadius = QVConstants.QVErisRandRadius;
        countdown.targetAction = eventOccurence;
    }
}
