using System.Text.RegularExpressions;

namespace Verdanova.Game;

// The game's title in front of the worlds.
public sealed partial class MainMenu
{
    internal const float FinalSpacing = 25;

    /// <summary>The button that opens the menu. It is invisible and covers the whole screen.</summary>
    public Node? titleButton;

    public Label? titleLabel, subtitleLabel;

    void ShowTitle()
    {
        var canvas = screenCanvas!.Node;
        var width = canvas.width();
        var height = canvas.height();
        titleLabel = UIKit.addLabel(0, height / 2 - 40, width, 100, canvas);
        StyleTitle(titleLabel);

        subtitleLabel = UIKit.addLabel(0, height / 2 + 70, width, 16, canvas);
        subtitleLabel.Text = QVLocalization.stringForKey("Tap to Start");
        subtitleLabel.Color = new(0.6f, 0.6f, 0.6f);
        subtitleLabel.LetterSpacing = 1;

        titleButton = UIKit.addButton(0, 0, width, height, canvas);
        titleButton.Get<Label>()!.Text = "";
        titleButton.Get<RKButton>()!.Tapped += Start;
        // Keep the title behind any notice that is already open.
        foreach (var view in (Node[])[titleButton, subtitleLabel.Node, titleLabel.Node])
            view.MoveToBack();

        StartCoroutine(UIKit.FadeIn(titleLabel.Node, 3));
        StartCoroutine(UIKit.FadeIn(subtitleLabel.Node, 1, 4));
    }

    /// <summary>Sets the text and the look of the title. If it is in Chinese characters, every other one is smaller.</summary>
    internal static void StyleTitle(Label label)
    {
        label.Text = EvenCharacter().Replace(QVLocalization.stringForKey("Verdanova").Trim('《', '》'), "<size=45>$0</size>");
        label.Color = Color.White;
        label.Size = 60;
        label.BestFit = false;
        label.LetterSpacing = 0;
        UIKit.setLabelFont(label, "Montserrat-ExtraLight");
    }

    /// <summary>Moves the letters of the title apart, more and more slowly.</summary>
    void AnimateTitleSpacing()
    {
        if (titleLabel.Exists() && titleLabel.LetterSpacing < FinalSpacing)
            titleLabel.LetterSpacing += (FinalSpacing - titleLabel.LetterSpacing) * Time.Step;
    }

    void Start()
    {
        FadeOutAndDestroy(titleLabel?.Node, 0.5f);
        FadeOutAndDestroy(subtitleLabel?.Node, 0.5f);
        titleButton!.Destroy();
        AddButtons();
    }

    [GeneratedRegex(@"(?<=^.(..)*)\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex EvenCharacter();
}
