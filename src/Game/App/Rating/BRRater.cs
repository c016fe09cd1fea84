namespace Verdanova.Game;

/// <summary>
/// Asks the same question as <see cref="RKRater"/>, but with controls from <see cref="Palette"/>, and on a background that the
/// caller provides. There can only be one such question at a time.
/// </summary>
public static partial class BRRater
{
    const float Margin = 10;

    public static Image background = null!;
    public static Label questionLabel = null!;
    public static Button yesButton = null!, noButton = null!;
    public static Color primaryColor, detailColor;

    /// <summary>Whether the player has rated another version, but not this one.</summary>
    static bool AsksAgain => hasRatedAnyVersion() && !hasRatedCurrentVersion();

    public static void init(Image background, Color primary, Color secondary)
    {
        BRRater.background = background;
        var ground = background.Node;
        var width = ground.width();
        var height = ground.height();

        var subject = AsksAgain ? $"the new version of {RKRater.appName()}" : RKRater.appName();
        // Palette measures positions from the bottom.
        questionLabel = Palette.AddText(Margin, height - 30, width - 2 * Margin, 20, ground, $"Are you enjoying {subject}?");
        questionLabel.SetToBestFit(fontSize: 18);
        questionLabel.LetterSpacing = 0;

        yesButton = AddButton(left: width / 2 + Margin);
        noButton = AddButton(left: Margin);
        SetAnswer(yesButton, "Yeah!", doEnjoy);
        SetAnswer(noButton, "Not Really", dontEnjoy);
        styleWithColors(primary, secondary);

        Button AddButton(float left)
        {
            var bottom = questionLabel.Node.Bottom() - 50;
            var button = Palette.AddButton(left, bottom, width / 2 - 2 * Margin, 40, ground);
            Caption(button).SetToBestFit(fontSize: 18);
            return button;
        }
    }

    public static void styleWithColors(Color main, Color secondary)
    {
        primaryColor = main;
        detailColor = secondary;
        background.Color = main;
        questionLabel.Color = secondary;

        Caption(yesButton).Color = main;
        yesButton.Node.Get<Image>()!.Color = secondary;

        Caption(noButton).Color = secondary;
        noButton.Node.Get<Image>()!.Color = main;
        noButton.Node.removeOutline();
        noButton.Node.AddOutline(secondary);
    }

    public static void doEnjoy()
    {
        var request = AsksAgain ? "refresh your review" : "leave us a nice review";
        Ask($"Great! Could you {request}? It really helps.", "Leave a Review", writeReview, declinedVersionHappy);
    }

    public static void dontEnjoy() =>
        Ask("Could you tell us how we can improve?", "Send Feedback", sendFeedback, declinedVersionUnhappy);

    public static void thanks() => ShowFinalMessage("Thank you!");

    public static void writeReview()
    {
        Answer(RKRaterResponse.HappyAccepted);
        Device.OpenUrl(appStoreURL());
    }

    /// <summary>
    /// Opens an email to the developers. Without an Internet connection, the player is shown the address instead.
    /// </summary>
    public static void sendFeedback()
    {
        if (!Device.IsOnline)
        {
            ShowFinalMessage($"Thank you! Please send your thoughts to {Device.Settings.GetString("Support address")}");
            RateCurrentVersion(RKRaterResponse.UnhappyAccepted);
            return;
        }

        Answer(RKRaterResponse.UnhappyAccepted);
        var subject = $"Feedback for {RKRater.appName()} {Device.Version}";
        BRAppDelegate.Email(Device.Settings.GetString("Feedback address"), subject, body: "");
    }

    public static void declinedVersionHappy() => Answer(RKRaterResponse.HappyDeclined);
    public static void declinedVersionUnhappy() => Answer(RKRaterResponse.UnhappyDeclined);

    static void Answer(RKRaterResponse response)
    {
        thanks();
        RateCurrentVersion(response);
    }

    static void Ask(string question, string yes, Action yesTapped, Action noTapped) => Change(isLast: false, () =>
    {
        questionLabel.Text = question;
        SetAnswer(yesButton, yes, yesTapped);
        SetAnswer(noButton, "No Thanks", noTapped);
        Palette.FadeIn(yesButton.Node);
        Palette.FadeIn(noButton.Node);
    });

    /// <summary>Shows a last message, and removes the buttons.</summary>
    static void ShowFinalMessage(string text) => Change(isLast: true, () => questionLabel.Text = text);

    /// <summary>Fades out the question and the buttons, applies a change, and fades in the question.</summary>
    /// <param name="isLast">Whether to remove the buttons, because the player can't answer anymore.</param>
    static void Change(bool isLast, Action change)
    {
        Palette.FadeOut(questionLabel.Node);
        foreach (var button in new[] { yesButton, noButton })
            Palette.FadeOut(button.Node, shouldDestroy: isLast);
        Palette.DelayedAction(0.25f, () =>
        {
            if (!questionLabel.Exists()) return; // the player has left the screen

            change();
            Palette.FadeIn(questionLabel.Node);
        });
    }

    static Label Caption(Button button) => button.Node.GetInChildren<Label>()!;

    static void SetAnswer(Button button, string title, Action tapped)
    {
        Caption(button).Text = title;
        button.SetListener(tapped);
    }
}
