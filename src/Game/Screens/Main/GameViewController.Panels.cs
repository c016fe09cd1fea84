namespace Verdanova.Game;

// Which panel is open. They come one after another, from the buttons of the honeycomb.
public sealed partial class GameViewController
{
    /// <summary>The one panel that has no button there: the priority leads to it.</summary>
    const string Missions = "MissionsButton";

    /// <summary>The place that the player has chosen last.</summary>
    public QVSite? selectedCity;

    /// <summary>The one whose details were shown last.</summary>
    public QVSatelliteType selectedSatellite;

    /// <summary>The button whose panel is open.</summary>
    public string? lastButtonPressed;

    /// <summary>Made when it is first asked for. It stays as long as the hub.</summary>
    internal T Panel<T>() where T : HubPanel, new() => Node.GetOrAdd<T>();

    HubPanel? PanelOf(string? button) =>
        button == Missions ? Panel<MissionsPanel>() : Array.Find(hexButtons, hex => hex.Name == button).Panel?.Invoke(this);

    /// <summary>Not every world has satellites and designed life.</summary>
    bool HasPanel(string? button) => PanelOf(button)?.Obstacle == null;

    void OpenPanel(string button)
    {
        DeactivateClickedButton(button);
        PanelOf(button)?.Open();
    }

    /// <summary>The button's panel takes the place of the one before.</summary>
    public void DeactivateClickedButton(string? button)
    {
        if (!HasPanel(button)) return;
        if (!buttonsOntopRow)
        {
            shiftButtonsUp();
            deactivateWorldkillerProgressView(); // panels may need its corner
            ShowLabels(false, isAnimated ? 0.5f : 0);
            buttonsOntopRow = true;
        }
        closeLastView();
        AppDelegate.hexButtonLastTapped = lastButtonPressed = button;
        MarkButtons();
    }

    /// <summary>Harmless when it has closed already.</summary>
    public void closeLastView() => PanelOf(lastButtonPressed)?.Close();

    /// <summary>That of the open panel shines, and there is nothing to tap.</summary>
    void MarkButtons()
    {
        SetCornerSign(headerRightButtonObject!, lastButtonPressed == null ? "Button_World" : "Button_Close");
        foreach (var hex in hexField!.Children)
        {
            var isOpen = hex.Name == lastButtonPressed;
            SetInput(hex, !isOpen);
            hex.Get<Image>()!.Sprite = Assets.Get<Sprite>(isOpen ? "HexButton_Selected" : "HexButton");
        }
    }
}
