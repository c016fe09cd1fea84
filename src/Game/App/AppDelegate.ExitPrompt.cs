namespace Verdanova.Game;

// Asks for confirmation before the player leaves a world or quits, and warns of what will go wrong there while they are away.
public sealed partial class AppDelegate
{
    /// <summary>
    /// The time, in seconds, that an exit prompt must be open before closing the window again counts as a "yes". This is game
    /// time, because a slow machine shows the prompt later. The tutorial's dream, which hides the prompt, ends within this time.
    /// </summary>
    const double TimeToRead = 1.5;

    /// <summary>The exit prompt that was shown last, and when it was shown, in seconds of game time.</summary>
    static Notice? exitPrompt;
    static double exitPromptTime;

    /// <summary>Whether the window may close without any more questions.</summary>
    static bool canQuit;

    static bool IsExitPromptOpen => exitPrompt is { IsOpen: true };

    /// <summary>
    /// Leaves the current world. If something will go wrong there while the player is away, they have to confirm it first. They
    /// also have to if they have won the world, because they will be away for longer than any forecast.
    /// </summary>
    /// <param name="title">The translation key for the button that confirms, such as "Main Menu".</param>
    public static void ConfirmLeave(string title, Action leave)
    {
        var news = ForecastText.DescribeAbsence();
        if (news == "" && currentGame is { hasBeenVictorious: true, paused: false, IsLost: false })
            news = QVLocalization.stringForKey("A won world, left running");

        if (news == "")
            leave();
        else
            ConfirmLeave(currentGame.localizedPlanetName(), "", news, new(QVLocalization.stringForKey(title), leave), "Cancel");
    }

    /// <summary>Asks whether the player wants to quit the game, unless an exit prompt is already open.</summary>
    public static void ConfirmQuit()
    {
        if (IsExitPromptOpen) return;

        var question = QVLocalization.stringForKey("Are you sure you want to exit Verdanova?");
        var quit = new Answer(QVLocalization.stringForKey("Yes"), SaveAndQuit);
        var news = ForecastText.DescribeAbsence();
        SetExitPrompt(ConfirmLeave(QVLocalization.stringForKey("Verdanova"), question, news, quit, stay: "No"));
    }

    /// <summary>
    /// Called when the player closes the window. Saves everything and returns true, unless the player has to be asked first. This
    /// is the case if something will go wrong in the world while they are away, or if not everything can be saved. Closing the
    /// window again counts as a "yes", unless it was a double click. During the opening, there is nothing to save or to ask.
    /// </summary>
    public static bool TryQuit()
    {
        if (!startFinished || canQuit) return true;

        if (IsExitPromptOpen)
        {
            if (Time.SinceStart - exitPromptTime > TimeToRead)
                exitPrompt!.Choose(exitPrompt.Yes);
        }
        else if (ForecastText.DescribeAbsence() == "")
        {
            SaveAndQuit();
        }
        else
        {
            ConfirmQuit();
        }
        return canQuit;
    }

    /// <summary>Closes all questions and news, because they are about the world that the player is leaving.</summary>
    static void CloseWorldNotices()
    {
        foreach (var notice in Notice.Open.Where(static notice => notice.No != null || notice.IsUnprompted).ToList())
            notice.Close();
    }

    /// <summary>Saves everything that has happened so far, even if the world is paused.</summary>
    protected override void OnQuit()
    {
        SaveAll();
        QVArchiver.FinishWriting();
        Ashgrove.Log("Application Quit");
    }

    /// <summary>
    /// Asks the player to confirm that they want to leave. If something will go wrong in the world while they are away, the
    /// prompt says what, and offers to pause the world.
    /// </summary>
    /// <param name="question">The text above the warnings. May be empty.</param>
    /// <param name="news">The warnings. May be empty.</param>
    /// <param name="stay">The translation key for the button that cancels.</param>
    static Notice ConfirmLeave(string title, string question, string news, Answer leave, string stay)
    {
        var isGrave = news != "";
        return new Notice(title, $"{question}\n\n{news}".Trim())
        {
            Name = "ExitPopup",
            Size = isGrave ? Notice.TallSize : null,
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
            leave.OnChosen!();
        }
    }

    /// <summary>
    /// Saves everything, including a pause that the player has just chosen, and quits. If not everything can be saved, the player
    /// is asked whether to quit anyway.
    /// </summary>
    static void SaveAndQuit()
    {
        SaveAll();
        if (QVArchiver.RetryAndFinish())
            Quit();
        else
            ConfirmQuitWithoutSaving();
    }

    static void ConfirmQuitWithoutSaving()
    {
        var question = new Notice(QVLocalization.stringForKey("Verdanova"), QVLocalization.stringForKey("Exit without saving?"))
        {
            Icon = "Warning",
            IsDismissable = false,
            StaysOnTop = true,
            BlocksSceneChange = true,
            CanDeclineInTutorial = true,
            HasNoDefaultAnswer = true,
            Yes = new(QVLocalization.stringForKey("Yes"), Quit),
            No = new(QVLocalization.stringForKey("No")),
        };
        SetExitPrompt(question.Show());
    }

    static void Quit()
    {
        canQuit = true;
        Device.Platform.Quit();
    }

    static void SetExitPrompt(Notice question)
    {
        exitPrompt = question;
        exitPromptTime = Time.SinceStart;
        // A film, a dream, and the fade between space and the ground would all hide the prompt, so they end now.
        FadeOverlay.Remove();
        Scenes.FindComponent<RewardVideo>()?.End(isWatched: false);
        Scenes.FindComponent<NoviceCoursePlanetShow>()?.End();
    }

    static void SaveAll()
    {
        QVArchiver.MergeReturnedRecord(); // if the save folder has only just come back, there won't be another frame for this
        currentGame.SaveChange();
        QVArchiver.LoadAll().Save(QVArchiver.prettyPrint);
    }
}
