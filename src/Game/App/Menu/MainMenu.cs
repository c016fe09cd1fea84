using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The main menu. At first, it shows the game's title in front of two worlds. After a tap, buttons take the place of the title.
/// The archives and the links open in place of the buttons.
/// </summary>
public sealed partial class MainMenu : Component, IKeyboardNavigation
{
    const float HeadHeight = 50;

    /// <summary>The canvas that fills the screen, for the title, and the one within the safe area, for everything else.</summary>
    public Canvas? screenCanvas, mainCanvas;

    public Node? playButton, archiveButton, connectButton;

    /// <summary>Whether the archives or the links are open.</summary>
    public bool HasListOpen => archiveView.Exists() || connectView.Exists();

    public bool CanReload => !HasListOpen;

    float SafeWidth => mainCanvas!.Node.width();
    float SafeHeight => mainCanvas!.Node.height();

    protected override void OnStart() => StartCoroutine(Begin());

    protected override void OnFrame()
    {
        AnimateTitleSpacing();
        DimPlanets();
    }

    IEnumerator Begin()
    {
        yield return Wait.Until(static () => Scenes.Find("Canvas")?.Get<Canvas>().Exists() == true);
        screenCanvas = Scenes.Find("Canvas")!.Get<Canvas>();
        mainCanvas = Scenes.Find("SafeArea")!.Get<Canvas>();

        Input.MultiTouch = false;
        AddPlanets();
        StartCoroutine(AppDelegate.CheckForFreeSwrvePlanets());

        if (!QVArchiver.LoadBool(QVConstants.QVHasGivenGDPRConsentUDKey))
            AppDelegate.ShowGDPRPopup(ShowTitle);
        else if (Scenes.IsReloaded)
            AddButtons();
        else
            ShowTitle();
    }

    /// <summary>Adds two hexagons side by side or, if there are pages to connect to, three of them in a triangle.</summary>
    void AddButtons()
    {
        const float HalfHexagon = 52, LowerRow = -90.5f, SmallText = 14;
        if (ConnectPaletteTable.HasPages)
        {
            playButton = AddButton(0, 0, "PLAY", Play);
            archiveButton = AddButton(-HalfHexagon, LowerRow, "ARCHIVES", OpenArchives, SmallText);
            connectButton = AddButton(HalfHexagon, LowerRow, "CONNECT", OpenConnect, SmallText);
        }
        else
        {
            playButton = AddButton(-HalfHexagon, 0, "PLAY", Play);
            archiveButton = AddButton(HalfHexagon, 0, "ARCHIVES", OpenArchives, SmallText);
        }
    }

    /// <summary>Adds a hexagon. Its position is measured from the middle of the screen, and y points up.</summary>
    /// <param name="textSize">The font size, or null for the usual one.</param>
    Node AddButton(float x, float y, string title, Action tapped, float? textSize = null)
    {
        var button = UIKit.addHexMenuButton(x, y, mainCanvas!.Node);
        var label = button.GetInChildren<Label>()!;
        label.Text = QVLocalization.stringForKey(title);
        if (textSize != null)
            UIKit.setLabelSize(label, textSize.Value);
        var hexagon = button.Get<RKButton>()!;
        hexagon.shouldSetAlphaThreshold = true; // ignores taps on the transparent corners, which overlap
        hexagon.Tapped += tapped;
        StartCoroutine(UIKit.FadeIn(button, 0.5f, 0.5f));
        return button;
    }

    void Play()
    {
        PluginZephra.Data_Event("SelectObjects");
        UIKit.PlayTapSound(endsLesson: true);
        Scenes.Load(nameof(BundleListViewController));
    }

    /// <summary>Replaces the buttons with a view that has a headline. Returns the view.</summary>
    Node OpenView(string name, string headline)
    {
        UIKit.PlayTapSound(endsLesson: true);
        foreach (var button in new[] { playButton, archiveButton, connectButton })
            FadeOutAndDestroy(button);

        var background = UIKit.addImage(0, 0, SafeWidth, SafeHeight, mainCanvas!.Node);
        background.Node.Name = name;
        background.Color = Color.Black.WithAlpha(0.3f);
        var title = UIKit.addLabel(0, 0, SafeWidth, HeadHeight, background.Node);
        title.Text = QVLocalization.stringForKey(headline);
        Style(title, 32);
        StartCoroutine(UIKit.FadeIn(background.Node, 0.25f, 0.25f));
        return background.Node;
    }

    /// <summary>Fades out a view, and then destroys it. Taps on it are ignored immediately.</summary>
    void FadeOutAndDestroy(Node? view, float duration = 0.25f) =>
        StartCoroutine(UIKit.FadeOut(view, duration, shouldDestroy: true));

    static void Style(Label headline, float letterSpacing)
    {
        UIKit.setLabelFont(headline, "Montserrat-Light");
        UIKit.setLabelSize(headline, 17);
        headline.LetterSpacing = letterSpacing;
    }

    bool IKeyboardNavigation.Confirm()
    {
        var button = titleButton.Exists() ? titleButton : playButton;
        button?.Get<RKButton>()?.Tap();
        return button != null;
    }

    bool IKeyboardNavigation.GoBack()
    {
        if (connectView.Exists())
        {
            CloseConnect();
            return true;
        }
        if (archiveView.Exists())
        {
            CloseArchives();
            return true;
        }
        return false;
    }
}
