namespace Verdanova.Game;

// The player leaves the world in play: for another one, or for the night.
public sealed partial class AppDelegate
{
    /// <summary>In seconds of the game, which wait for a slow machine. Who is dreaming has to wake up first.</summary>
    const double TimeToRead = 1.5;

    /// <summary>The last question on ending the game, and when it was put.</summary>
    static Notice? farewell;
    static double asked;

    /// <summary>All that there was to ask has been answered.</summary>
    static bool mayEnd;

    static bool IsAsking => farewell is { IsOpen: true };

    /// <summary>Only if something will go wrong here meanwhile.</summary>
    /// <param name="title">Where the player goes: the answer that leads there.</param>
    public static void AskToLeave(string title, Action leave)
    {
        if (Foresight.OfAbsence() == "") leave();
        else AskToLeave(currentGame.localizedPlanetName(), "", new(QVLocalization.stringForKey(title), leave), "Cancel");
    }

    /// <summary>Whether the player wants to close the game.</summary>
    public static void AskToEnd()
    {
        if (!IsAsking)
            Await(AskToLeave(QVLocalization.stringForKey("Verdanova"), QVLocalization.stringForKey("Are you sure you want to exit Verdanova?"),
                new(QVLocalization.stringForKey("Yes"), End), "No"));
    }

    /// <summary>
    /// The window is to close. The player is asked first if something will go wrong in his world meanwhile, or while a full disk has
    /// yet to take a part of the game. Who closes the window again has answered, too, unless that was a double click. During the
    /// opening there is nothing to lose.
    /// </summary>
    public static bool MayEnd()
    {
        if (!startFinished || mayEnd) return true;
        if (IsAsking)
        {
            if (Time.SinceStart - asked > TimeToRead) farewell!.Give(farewell.Yes);
        }
        else if (Foresight.OfAbsence() == "") End();
        else AskToEnd();
        return mayEnd;
    }

    /// <summary>What is asked, and what has come by itself, is about the world that is left.</summary>
    static void EndConversation()
    {
        foreach (var notice in Notice.Open.Where(static notice => notice.No != null || notice.ComesByItself).ToList()) notice.Close();
    }

    /// <summary>Whatever has happened up to now is saved, paused or not.</summary>
    protected override void OnQuit()
    {
        SaveAll();
        QVArchiver.FinishWriting();
        Ashgrove.Log("Application Quit");
    }

    /// <summary>The way out of a world has this one question. With what will go wrong there meanwhile comes the answer that pauses it.</summary>
    /// <param name="question">Above the news, if there are any.</param>
    /// <param name="stay">Looked up.</param>
    static Notice AskToLeave(string title, string question, Answer leave, string stay)
    {
        var news = Foresight.OfAbsence();
        var isGrave = news != "";
        return new Notice(title, $"{question}\n\n{news}".Trim())
        {
            Name = "ExitPopup",
            Size = isGrave ? Notice.High : null,
            Icon = isGrave ? "Warning" : "",
            StaysInFront = true,
            HoldsScreen = true,
            IsFreeInTutorial = true,
            IsChoice = isGrave,
            Yes = leave,
            Cancel = isGrave ? new(QVLocalization.stringForKey("Pause and Leave"), PauseAndLeave) : null,
            No = new(QVLocalization.stringForKey(stay)),
        }.Show();

        void PauseAndLeave()
        {
            currentGame.paused = true;
            leave.Then!();
        }
    }

    /// <summary>Closes the game as soon as the disk has all of it, the pause of a moment ago, too, or the player does without.</summary>
    static void End()
    {
        SaveAll();
        if (QVArchiver.FinishAll()) Quit();
        else
            Await(new Notice(QVLocalization.stringForKey("Verdanova"), QVLocalization.stringForKey("Exit without saving?"))
            {
                Icon = "Warning",
                IsDismissable = false,
                StaysInFront = true,
                HoldsScreen = true,
                IsFreeInTutorial = true,
                IsChoice = true,
                Yes = new(QVLocalization.stringForKey("Yes"), Quit),
                No = new(QVLocalization.stringForKey("No")),
            }.Show());
    }

    static void Quit()
    {
        mayEnd = true;
        Device.Platform.Quit();
    }

    static void Await(Notice question)
    {
        (farewell, asked) = (question, Time.SinceStart);
        // Neither a film nor a dream lets the question be seen, nor does the curtain on the way to the ground and back.
        Curtain.TakeDown();
        Scenes.First<RewardVideo>()?.End(false);
        Scenes.First<NoviceCoursePlanetShow>()?.End();
    }

    static void SaveAll()
    {
        currentGame.saveGame(false);
        QVArchiver.LoadAll().Save(QVArchiver.prettyPrint);
    }
}
