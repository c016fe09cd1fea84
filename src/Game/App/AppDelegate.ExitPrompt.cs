namespace Verdanova.Game;

// The player leaves the world in play: for another one, or for the night.
public sealed partial class AppDelegate
{
    /// <summary>In seconds of the game, which wait for a slow machine. Who is dreaming has to wake up first.</summary>
    const double TimeToRead = 1.5;

    /// <summary>The last question on ending the game, and when it was put.</summary>
    static Notice? exitPrompt;
    static double exitPromptTime;

    /// <summary>All that there was to ask has been answered.</summary>
    static bool canQuit;

    static bool IsExitPromptOpen => exitPrompt is { IsOpen: true };

    /// <summary>Only if something will go wrong here meanwhile.</summary>
    /// <param name="title">Where the player goes: the answer that leads there.</param>
    public static void ConfirmLeave(string title, Action leave)
    {
        if (ForecastText.OfAbsence() == "") leave();
        else ConfirmLeave(currentGame.localizedPlanetName(), "", new(QVLocalization.stringForKey(title), leave), "Cancel");
    }

    /// <summary>Whether the player wants to close the game.</summary>
    public static void ConfirmQuit()
    {
        if (!IsExitPromptOpen)
            SetExitPrompt(ConfirmLeave(QVLocalization.stringForKey("Verdanova"), QVLocalization.stringForKey("Are you sure you want to exit Verdanova?"),
                new(QVLocalization.stringForKey("Yes"), SaveAndQuit), "No"));
    }

    /// <summary>
    /// The window is to close. The player is asked first if something will go wrong in his world meanwhile, or while a full disk has
    /// yet to take a part of the game. Who closes the window again has answered, too, unless that was a double click. During the
    /// opening there is nothing to lose.
    /// </summary>
    public static bool TryQuit()
    {
        if (!startFinished || canQuit) return true;
        if (IsExitPromptOpen)
        {
            if (Time.SinceStart - exitPromptTime > TimeToRead) exitPrompt!.Give(exitPrompt.Yes);
        }
        else if (ForecastText.OfAbsence() == "") SaveAndQuit();
        else ConfirmQuit();
        return canQuit;
    }

    /// <summary>What is asked, and what has come by itself, is about the world that is left.</summary>
    static void CloseWorldNotices()
    {
        foreach (var notice in Notice.Open.Where(static notice => notice.No != null || notice.IsUnprompted).ToList()) notice.Close();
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
    static Notice ConfirmLeave(string title, string question, Answer leave, string stay)
    {
        var news = ForecastText.OfAbsence();
        var isGrave = news != "";
        return new Notice(title, $"{question}\n\n{news}".Trim())
        {
            Name = "ExitPopup",
            Size = isGrave ? Notice.High : null,
            Icon = isGrave ? "Warning" : "",
            StaysOnTop = true,
            BlocksSceneChange = true,
            CanDeclineInTutorial = true,
            HasNoDefaultAnswer = isGrave,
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
    static void SaveAndQuit()
    {
        SaveAll();
        if (QVArchiver.RetryAndFinish()) Quit();
        else
            SetExitPrompt(new Notice(QVLocalization.stringForKey("Verdanova"), QVLocalization.stringForKey("Exit without saving?"))
            {
                Icon = "Warning",
                IsDismissable = false,
                StaysOnTop = true,
                BlocksSceneChange = true,
                CanDeclineInTutorial = true,
                HasNoDefaultAnswer = true,
                Yes = new(QVLocalization.stringForKey("Yes"), Quit),
                No = new(QVLocalization.stringForKey("No")),
            }.Show());
    }

    static void Quit()
    {
        canQuit = true;
        Device.Platform.Quit();
    }

    static void SetExitPrompt(Notice question)
    {
        (exitPrompt, exitPromptTime) = (question, Time.SinceStart);
        // Neither a film nor a dream lets the question be seen, nor does the curtain on the way to the ground and back.
        FadeOverlay.Remove();
        Scenes.FindComponent<RewardVideo>()?.End(false);
        Scenes.FindComponent<NoviceCoursePlanetShow>()?.End();
    }

    static void SaveAll()
    {
        currentGame.saveGame(false);
        QVArchiver.LoadAll().Save(QVArchiver.prettyPrint);
    }
}
