namespace Verdanova.Game;

/// <summary>
/// Asks whether the player enjoys the game. If they do, they are asked for a review in the store, and otherwise for feedback to
/// customer support. A screen that has room for this view can add it when <see cref="shouldShowRater"/> returns true.
/// </summary>
public sealed partial class RKRater : Component
{
    public Image background = null!;
    public Label questionLabel = null!;
    public RKButton yesButton = null!, noButton = null!;
    public Color primaryColor, detailColor;

    /// <summary>Whether the player has rated another version, but not this one.</summary>
    static bool AsksAgain => hasRatedApp() && !hasRatedCurrentVersion();

    public void initWithRect(Rect frame)
    {
        const float Margin = 10, ButtonTop = 42, ButtonHeight = 40, CaptionMargin = 8;
        Node.AddBox();
        UIKit.setToRect(frame, Node);
        background = UIKit.addImage(0, 0, frame.Width, frame.Height, Node);

        questionLabel = UIKit.addLabel(Margin, Margin, frame.Width - 2 * Margin, 20, Node);
        var question = AsksAgain ? "Are you enjoying the new version of %@?" : "Are you enjoying %@?";
        questionLabel.Text = QVLocalization.stringForKey(question, QVLocalization.stringForKey(appName()));

        var buttonWidth = frame.Width / 2 - 2 * Margin;
        var yes = UIKit.addIconButton(frame.Width / 2 + Margin, ButtonTop, buttonWidth, ButtonHeight, Node);
        UIKit.addLabel(CaptionMargin, 0, buttonWidth - 2 * CaptionMargin, ButtonHeight, yes);
        var no = UIKit.addButton(Margin, ButtonTop, buttonWidth, ButtonHeight, Node);
        no.addOutline();
        yesButton = yes.Get<RKButton>()!;
        noButton = no.Get<RKButton>()!;

        foreach (var label in new[] { questionLabel, Caption(yesButton), Caption(noButton) })
        {
            UIKit.setLabelSize(label, 18);
            label.LetterSpacing = 0;
        }

        SetAnswer(yesButton, "Yeah!", doEnjoy);
        SetAnswer(noButton, "Not Really", dontEnjoy);
        styleWithColors(Color.Black, QVConstants.QVColorBlueGlow);
    }

    public void styleWithColors(Color main, Color secondary)
    {
        primaryColor = main;
        detailColor = secondary;
        background.Color = main;
        questionLabel.Color = secondary;
        Caption(yesButton).Color = main;
        yesButton.Node.Get<Image>()!.Color = secondary;
        Caption(noButton).Color = secondary;
    }

    public void doEnjoy()
    {
        var question = AsksAgain
            ? "Great! Could you refresh your review? It really helps."
            : "Great! Could you leave us a nice review? It really helps.";
        Ask(question, "Leave a Review", writeReview, declinedVersionHappy);
    }

    public void dontEnjoy() =>
        Ask("Could you tell us how we can improve?", "Send Feedback", sendFeedback, declinedVersionUnhappy);

    /// <summary>Thanks the player, and hides the buttons.</summary>
    public void thanks() => Change(() => questionLabel.Text = QVLocalization.stringForKey("Thank you!"), questionLabel.Node);

    public void writeReview()
    {
        Answer(RKRaterResponse.HappyAccepted);
        Device.OpenUrl(appStoreURL());
    }

    public void sendFeedback()
    {
        Answer(RKRaterResponse.UnhappyAccepted);
        AppDelegate.GoToSupportSection();
    }

    public void declinedVersionHappy() => Answer(RKRaterResponse.HappyDeclined);
    public void declinedVersionUnhappy() => Answer(RKRaterResponse.UnhappyDeclined);

    void Answer(RKRaterResponse response)
    {
        thanks();
        ratedCurrentVersion(response);
    }

    void Ask(string question, string yes, Action yesTapped, Action noTapped)
    {
        Change(ShowQuestion, questionLabel.Node, yesButton.Node, noButton.Node);

        void ShowQuestion()
        {
            questionLabel.Text = QVLocalization.stringForKey(question);
            SetAnswer(yesButton, yes, yesTapped);
            SetAnswer(noButton, "No Thanks", noTapped);
        }
    }

    /// <summary>Fades out the question and the buttons, applies a change, and fades in the views that are still needed.</summary>
    void Change(Action change, params Node[] viewsToShow)
    {
        // A second finger may still be on the other button.
        yesButton.RemoveListeners();
        noButton.RemoveListeners();
        StartCoroutine(UIKit.animateWithDurationAnimationsCompletion(0.5f, FadeOut, FadeIn));

        void FadeOut()
        {
            foreach (var view in new[] { questionLabel.Node, yesButton.Node, noButton.Node })
                StartCoroutine(UIKit.FadeOut(view));
        }

        void FadeIn()
        {
            change();
            foreach (var view in viewsToShow)
                StartCoroutine(UIKit.FadeIn(view));
        }
    }

    static Label Caption(RKButton button) => button.Node.GetInChildren<Label>()!;

    static void SetAnswer(RKButton button, string title, Action tapped)
    {
        Caption(button).Text = QVLocalization.stringForKey(title);
        button.SetListener(tapped);
    }
}
