namespace Verdanova.World;

/// <summary>A facility that is being researched.</summary>
public sealed partial class ResearchProject
{
    public QVFacilityType type;
    public int incrementsTotal;
    public int incrementsRemaining;

    QVGame? owner;

    public ResearchProject() { }

    public ResearchProject(QVFacilityType type, int incrementsRemaining)
    {
        this.type = type;
        incrementsTotal = this.incrementsRemaining = incrementsRemaining;
    }

    /// <summary>The world to which it belongs: the one in play when it was first needed.</summary>
    public QVGame QVCurrentGame => owner ??= QVGame.Current;

    /// <summary>A world that stands still will go on at the usual one.</summary>
    double Speed => Math.Max(1, QVCurrentGame.speedMultiplier);

    /// <summary>It may have been finished while the player was asked about it.</summary>
    bool IsUnderWay => QVCurrentGame.research.projects.Contains(this);

    public int SecondsRemaining() => incrementsRemaining * QVConstants.QVGameIncrementTimeInterval;

    /// <summary>By the local clock, if the world keeps its speed.</summary>
    public DateTime EndDate() => Time.Now.AddSeconds(SecondsRemaining() / Speed);

    public DateTime StartDate() => EndDate().AddSeconds(-incrementsTotal * QVConstants.QVGameIncrementTimeInterval / Speed);

    /// <summary>For a video that was watched.</summary>
    public void Shorten(int seconds) =>
        incrementsRemaining = Math.Max(0, incrementsRemaining - seconds / QVConstants.QVGameIncrementTimeInterval);

    /// <summary>In premium points.</summary>
    public int HurryCost() => QVCurrentGame.PointsToHurry(SecondsRemaining());

    /// <summary>All is lost.</summary>
    public void Restart()
    {
        incrementsRemaining = incrementsTotal;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
        QVCurrentGame.RemindOfResearch(type, SecondsRemaining());
    }

    public void FinishResearch() => QVCurrentGame.finishResearchOfType(type);

    /// <summary>Pays back as much of the price as there is time left.</summary>
    public void cancelResearch()
    {
        if (!IsUnderWay) return;
        var world = QVCurrentGame;
        var share = incrementsTotal == 0 ? 1 : Math.Abs((float)incrementsRemaining / incrementsTotal);
        var refund = (double)QVFacility.GetBaseValue(type, "researchPrice") * share;
        world.changeMoney(refund);
        world.research.projects.Remove(this);
        world.Track(new("cancel_research", type));
        world.AddNotificationPopup(QVLocalization.stringForKey("Research Canceled"),
            QVLocalization.stringForKey("Research canceled, with a refund",
                QVFacility.LocalizedName(type), QVConstants.QVFormatCurrency(refund)),
            "Icon_Science", kind: null, shouldShowFlare: true);
        Reminders.Remove(Reminder(type));
        NSNotificationCenter.postNotification(QVConstants.QVNotificationResearchChanged);
        world.saveGame(false);
    }

    /// <summary>Under which the player is told of its end while the game is not in view.</summary>
    public static string Reminder(QVFacilityType type) => $"Research_{(int)type}";
}
