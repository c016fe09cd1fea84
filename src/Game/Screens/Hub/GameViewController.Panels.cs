namespace Verdanova.Game;

// Opens the side panels, one at a time.
public sealed partial class GameViewController
{
    /// <summary>The name that stands for the missions panel, which has no hex button. The priority text opens it.</summary>
    const string Missions = "MissionsButton";

    /// <summary>The city, outpost or village that the player examined last.</summary>
    public QVSite? selectedCity;

    /// <summary>The satellite whose details were shown last.</summary>
    public QVSatelliteType selectedSatellite;

    /// <summary>The name of the button whose panel is open, or null.</summary>
    public string? lastButtonPressed;

    /// <summary>Returns the panel of a type. It is created on first use, and kept until the hub closes.</summary>
    internal T Panel<T>() where T : HubPanel, new() => Node.GetOrAdd<T>();

    HubPanel? PanelOf(string? button) =>
        button == Missions ? Panel<MissionsPanel>() : Array.Find(hexButtons, hex => hex.Name == button).Panel?.Invoke(this);

    /// <summary>Whether this world has the panel that a button opens. Some worlds have no satellites or no biosphere.</summary>
    bool HasPanel(string? button) => PanelOf(button)?.UnavailableReason == null;

    void OpenPanel(string button)
    {
        DeactivateClickedButton(button);
        PanelOf(button)?.Open();
    }

    /// <summary>Closes the open panel, and prepares the screen for the one that a button opens.</summary>
    public void DeactivateClickedButton(string? button)
    {
        if (!HasPanel(button)) return;
        if (!buttonsOntopRow)
        {
            shiftButtonsUp();
            deactivateWorldkillerProgressView(); // panels may need the corner with the countdown
            ShowLabels(false, isAnimated ? 0.5f : 0);
            buttonsOntopRow = true;
        }
        closeLastView();
        AppDelegate.hexButtonLastTapped = lastButtonPressed = button;
        MarkButtons();
    }

    /// <summary>Closes the open panel, if there is one.</summary>
    public void closeLastView() => PanelOf(lastButtonPressed)?.Close();

    /// <summary>Highlights and disables the open panel's button, and updates the icon of the corner button.</summary>
    void MarkButtons()
    {
        SetCornerIcon(headerRightButtonObject!, lastButtonPressed == null ? "Button_World" : "Button_Close");
        foreach (var hex in hexField!.Children)
        {
            var isOpen = hex.Name == lastButtonPressed;
            SetInput(hex, !isOpen);
            hex.Get<Image>()!.Sprite = Assets.Get<Sprite>(isOpen ? "HexButton_Selected" : "HexButton");
        }
    }
}
