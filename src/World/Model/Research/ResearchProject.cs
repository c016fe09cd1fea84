namespace Verdanova.World;

/// <summary>A project to research a type of facility.</summary>
public sealed partial class ResearchProject : WorldPart
{
    public QVFacilityType type;
    public int incrementsTotal;
    public int incrementsRemaining;

    public ResearchProject() { }

    public ResearchProject(QVFacilityType type, int incrementsRemaining)
    {
        this.type = type;
        this.incrementsRemaining = incrementsRemaining;
        incrementsTotal = incrementsRemaining;
    }

    /// <summary>Whether the project is in progress. It may have been finished while the player was asked about it.</summary>
    bool IsUnderWay => World.research.projects.Contains(this);

    public int SecondsRemaining() => incrementsRemaining * QVConstants.QVGameIncrementTimeInterval;

    /// <summary>Returns the local time at which the research will be finished if the game speed stays the same.</summary>
    public DateTime EndDate() => Time.Now.AddSeconds(SecondsRemaining() / World.SpeedWhileRunning);

    public DateTime StartDate() =>
        EndDate().AddSeconds(-incrementsTotal * QVConstants.QVGameIncrementTimeInterval / World.SpeedWhileRunning);

    /// <summary>Shortens the research because the player has watched a video.</summary>
    public void Shorten(int seconds) =>
        incrementsRemaining = Math.Max(0, incrementsRemaining - seconds / QVConstants.QVGameIncrementTimeInterval);

    /// <summary>Returns the price of finishing the research at once, in premium points.</summary>
    public int HurryCost() => World.PointsToHurry(SecondsRemaining());

    /// <summary>Starts the research again from the beginning.</summary>
    public void Restart()
    {
        incrementsRemaining = incrementsTotal;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
        World.RemindOfResearch(type, SecondsRemaining());
    }

    public void FinishResearch() => World.finishResearchOfType(type);

    /// <summary>Cancels the research, and refunds the price in proportion to the remaining time.</summary>
    public void cancelResearch()
    {
        if (!IsUnderWay) return;

        var remainingShare = incrementsTotal == 0 ? 1 : Math.Abs((float)incrementsRemaining / incrementsTotal);
        var refund = (double)QVFacility.GetBaseValue(type, "researchPrice", World) * remainingShare;
        World.changeMoney(refund);
        World.research.projects.Remove(this);
        World.Track(new("cancel_research", type));

        var text = QVLocalization.stringForKey("Research canceled, with a refund",
            QVFacility.LocalizedName(type, World), QVConstants.QVFormatCurrency(refund));
        World.AddNotificationPopup(QVLocalization.stringForKey("Research Canceled"), text, "Icon_Science", kind: null,
            shouldShowFlare: true);
        Reminders.Remove(Reminder(type));
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
        World.SaveChange();
    }

    /// <summary>Returns the ID of the reminder that tells a player outside the game that the research is complete.</summary>
    public static string Reminder(QVFacilityType type) => $"Research_{(int)type}";
}
