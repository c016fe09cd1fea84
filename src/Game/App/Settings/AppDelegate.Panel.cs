using System.Collections;

namespace Verdanova.Game;

// The control panel. One tab has commands for the whole game, and the other has its settings.
public sealed partial class AppDelegate
{
    /// <summary>The width of a row of buttons, and of each button in a row of two.</summary>
    const float RowWidth = 300, HalfRow = 145;

    /// <summary>A button in a row of the control panel.</summary>
    /// <param name="Title">A translation key.</param>
    /// <param name="Tapped">Called with the button, so that it can change the title.</param>
    /// <param name="Width">The width, or null if all buttons in the row have the same width.</param>
    readonly record struct RowButton(string Title, Action<RKButton> Tapped, float? Width = null)
    {
        public RowButton(string title, Action tapped, float? width = null) : this(title, _ => tapped(), width)
        {
        }
    }

    /// <summary>The control panel that was opened last.</summary>
    public static QVPopup? menuPopup;

    /// <summary>The tabs "Main" and "Settings". The tag of each tab is its index.</summary>
    public static List<QVToggleButton> segmentedControl = [];

    /// <summary>
    /// The controls of the selected tab. Their order is fixed, and isn't the one on the screen. Other code may rely on it.
    /// </summary>
    public static List<Node> currentMenuObjects = [];

    /// <summary>Opens the control panel. Called by the hub's header and by the gear button in the planet view.</summary>
    public static void headerTapped()
    {
        menuPopup = MakePanel("Control Panel", 560, 300);
        menuPopup.Node.Name = "73451"; // code outside this repository may look for this name
        var view = menuPopup.popupView;
        var settings = AddTab(1, "Settings", RowWidth - HalfRow);
        var main = AddTab(0, "Main", 0);
        main.setIsToggled(true);
        segmentedControl = [main, settings];

        AddAccount(view);
        var cancel = AddRow(3, new RowButton("Cancel", menuPopup.dismissPopup))[0];
        AddSecretButtons(view, main.Node.left(), settings.Node.right(), cancel);
        SetupMenu();
        menuPopup.show();

        QVToggleButton AddTab(int tag, string title, float x)
        {
            var frame = new Rect((view.width() - RowWidth) / 2 + x, 35, HalfRow, 30);
            var tab = UIKit.AddTextToggle(view, frame, QVLocalization.stringForKey(title));
            tab.intTag = tag;
            tab.Tapped += () => controlChanged(tab);
            return tab;
        }
    }

    /// <summary>Shows the ID of the player's cloud account in the lower-right corner of a panel.</summary>
    static void AddAccount(Node view)
    {
        var width = view.width();
        var height = view.height();
        var account = UIKit.addLabel(width / 2, height - 20, width / 2 - 5, 15, view);
        account.Text = PluginZephra.taptapID ?? QVLocalization.stringForKey("Not Logged In");
        account.Alignment = Alignment.MiddleRight;
        account.LetterSpacing = 0;
        if (PluginZephra.taptapID == null) return;

        UIKit.setLabelSize(account, account.FittedSize); // fixes the size, so that the width can be measured below
        var captionFrame = new Rect(0, height - 20, width - 10 - account.PreferredWidth, 15);
        var caption = UIKit.AddText(view, captionFrame, QVLocalization.stringForKey("Cloud ID: ").Trim(), account.Size);
        caption.Alignment = Alignment.MiddleRight;
    }

    public static void SetupMenu()
    {
        var services = AddRow(0,
            new("Verdanova Store", () => showStore(StorePage.Featured)),
            new("Cloud Saving", () => UseCloud(cloud => cloud.UploadSaveGames())),
            new("Restore Cloud Data", () => UseCloud(cloud => cloud.RestoreArchive())));
        var worlds = AddRow(1,
            new(PauseTitle(currentGame.paused), togglePausedMode),
            new("Switch Games", SwitchGameTapped));
        var exit = AddRow(2, new RowButton("Main Menu", returnToMainMenu));

        currentMenuObjects = [.. services, .. exit, .. worlds.Reverse()];
        MatchRowFontSizes();
    }

    /// <summary>Gives all buttons in a row the same font size.</summary>
    static void MatchRowFontSizes()
    {
        foreach (var row in currentMenuObjects.GroupBy(static button => button.top()))
            UIKit.MatchFontSizes([.. row.Select(static button => button.GetInChildren<Label>()!)]);
    }

    public static void controlChanged(QVToggleButton sender)
    {
        setIndexForSegmentControl(sender.intTag, segmentedControl);
        foreach (var control in currentMenuObjects)
            control.Destroy();
        if (sender.intTag == 0)
            SetupMenu();
        else if (sender.intTag == 1)
            SetupSettings();
        else
            Log.Error("Missing the case please add it");
    }

    public static void setIndexForSegmentControl(int index, List<QVToggleButton> segmentControl)
    {
        for (var i = 0; i < segmentControl.Count; i++)
            segmentControl[i].setIsToggled(i == index);
    }

    public static void returnToMainMenu() => ConfirmLeave("Main Menu", static () =>
    {
        LeaveWorld();
        Scenes.Load(nameof(MainMenu));
    });

    static void ChooseNewWorld() => ConfirmLeave("New Game", static () =>
    {
        LeaveWorld();
        Scenes.Load(nameof(BundleListViewController));
    });

    /// <summary>Saves the current world, and closes it.</summary>
    public static void LeaveWorld()
    {
        currentGame.SaveChange();
        CloseWorldNotices();
        currentGame = new();
        hexButtonLastTapped = null;
        if (currentPlanetSphere.Exists())
            currentPlanetSphere.Destroy();
        if (currentWorldSphere.Exists())
            currentWorldSphere.Node.Destroy();
    }

    /// <summary>Adds a row of buttons to the control panel. The first and the last one are at the ends of the row.</summary>
    /// <param name="row">The row, from 0 to 3. The last one always contains the button that closes the panel.</param>
    static Node[] AddRow(int row, params RowButton[] buttons)
    {
        const float MinGap = 10;
        var gapCount = buttons.Length - 1;
        var equalWidth = MathF.Floor((RowWidth - gapCount * MinGap) / buttons.Length);
        var totalWidth = buttons.Sum(button => button.Width ?? equalWidth);
        var gap = gapCount == 0 ? 0 : (RowWidth - totalWidth) / gapCount;

        var nodes = new Node[buttons.Length];
        var x = 0f;
        for (var i = 0; i < buttons.Length; i++)
        {
            var width = buttons[i].Width ?? equalWidth;
            nodes[i] = AddMenuButton(row, x, width, buttons[i]);
            x += width + gap;
        }
        return nodes;
    }

    /// <param name="x">The distance from the left end of the row. Rows are in the middle of the panel.</param>
    static Node AddMenuButton(int row, float x, float width, RowButton definition)
    {
        var view = menuPopup!.popupView;
        var left = (view.width() - RowWidth) / 2 + x;
        Node button = null!;
        button = AddPanelButton(view, left, 75 + 44 * row, width, definition.Title, OnTapped, 19);
        return button;

        void OnTapped() => definition.Tapped(button.Get<RKButton>()!);
    }

    /// <summary>
    /// Adds four invisible buttons: to the left and right of the tabs, and to the left and right of the lowest button. If the
    /// player taps them in this order, as customer support tells them to, the diagnostics popup opens.
    /// </summary>
    static void AddSecretButtons(Node view, float left, float right, Node cancel)
    {
        var width = view.width();
        var top = cancel.top();
        var height = view.height() + cancel.top();
        Rect[] frames =
        [
            new(0, 30, left, 50),
            new(right, 30, width - right, 50),
            new(0, top, cancel.left(), height),
            new(cancel.right(), top, width - cancel.right(), height),
        ];

        // Each button enables the next one. The last one opens the popup.
        var action = showDiagnosticPopup;
        for (var number = frames.Length; number > 0; number--)
        {
            var frame = frames[number - 1];
            var button = UIKit.addButton(frame.X, frame.Y, frame.Width, frame.Height, view).Get<RKButton>()!;
            button.Node.Name = $"SecretButton{number}";
            button.setEnabled(number == 1);
            button.Tapped += action;
            action = () => button.setEnabled(true);
        }
    }

    static void UseCloud(Func<CloudSaveManager, IEnumerator> action)
    {
        if (PluginZephra.IsLoggedIn)
            CloudSaveManager.instance.StartCoroutine(action(CloudSaveManager.instance));
        else
            ErrorManager.ShowErrorPopup("You are not signed into the cloud.", errorCode: 124, dismissAction: null);
    }
}
