namespace Verdanova.Game;

// Opens and closes the side panels. Only one panel is open at a time.
public sealed partial class GameViewController
{
    /// <summary>The button name used for the missions panel, which opens from the priority instead of a hex button.</summary>
    const string MissionsButton = "MissionsButton";

    /// <summary>The city, outpost, or village that the player last examined.</summary>
    public QVSite? selectedCity;

    /// <summary>The satellite whose details were last shown.</summary>
    public QVSatelliteType selectedSatellite;

    /// <summary>The name of the button whose panel is open, or null if no panel is open.</summary>
    string? openPanelButton;

    /// <summary>Whether a panel is open. If so, the hex buttons are in a row above the panel.</summary>
    bool isPanelOpen;

    /// <summary>The name of the button whose panel reopens when the player returns to the hub, or null for none.</summary>
    static string? PanelToReopen
    {
        get => AppDelegate.hexButtonLastTapped;
        set => AppDelegate.hexButtonLastTapped = value;
    }

    /// <summary>The open panel, or null if no panel is open.</summary>
    HubPanel? CurrentPanel => FindPanel(openPanelButton);

    /// <summary>Returns the panel of the given type. Panels are created on first use and kept until the hub closes.</summary>
    internal T GetPanel<T>() where T : HubPanel, new() => Node.GetOrAdd<T>();

    /// <summary>Returns the panel that a button opens, or null if there is no such button.</summary>
    HubPanel? FindPanel(string? button)
    {
        if (button == MissionsButton) return GetPanel<MissionsPanel>();

        var index = Array.FindIndex(hexButtons, definition => definition.Name == button);
        return index < 0 ? null : hexButtons[index].GetPanel(this);
    }

    /// <summary>Returns whether this world lacks a button's panel. Some worlds have no satellites or no biosphere.</summary>
    bool IsPanelUnavailable(string? button) => FindPanel(button)?.UnavailableReason != null;

    /// <summary>Opens a button's panel or, if this world lacks the panel, tells the player why.</summary>
    void OpenPanel(string button)
    {
        SwitchToPanel(button);
        FindPanel(button)?.Open();
    }

    /// <summary>Closes the open panel and prepares the screen for another button's panel.</summary>
    void SwitchToPanel(string? button)
    {
        if (IsPanelUnavailable(button)) return;

        if (!isPanelOpen)
            MakeRoomForPanel();
        CurrentPanel?.Close();
        SetOpenPanel(button);
    }

    /// <summary>Moves the hex buttons up and hides the other controls that a panel would cover.</summary>
    void MakeRoomForPanel()
    {
        ShrinkHexButtons();
        HideAsteroidCountdown();
        FadeStatus(isIn: false, duration: isAnimated ? 0.5f : 0);
        isPanelOpen = true;
    }

    /// <summary>Closes the open panel, or just the details shown in it. If no panel is open, opens the planet view.</summary>
    void ClosePanelOrViewPlanet()
    {
        QVCurrentGame.SaveChange();
        var wereDetailsClosed = CurrentPanel?.GoBack() == true; // the panel itself stays open
        if (wereDetailsClosed) return;

        if (isPanelOpen)
        {
            ShowFinalTutorialStep();
            ClosePanel();
            ShowAsteroidCountdown(showTimer: true);
        }
        else
        {
            ViewPlanet(duration: 1);
        }

        ShowCulturePoints();
        OfferTerraformingPreview();
    }

    /// <summary>Closes the open panel and brings back the status labels and the hex buttons.</summary>
    void ClosePanel()
    {
        CurrentPanel?.Close();
        isAnimated = true;
        isPanelOpen = false;
        FadeStatus(isIn: true, duration: 1);
        SetOpenPanel(button: null);
        LockControls(transitionDuration);
        RestoreHexButtons();
    }

    /// <summary>Records which panel is open, and updates the hex buttons and the corner button to match.</summary>
    /// <param name="button">The name of the panel's button, or null if no panel is open.</param>
    void SetOpenPanel(string? button)
    {
        openPanelButton = button;
        PanelToReopen = button;
        SetCornerIcon(cornerButton, button == null ? "Button_World" : "Button_Close");
        foreach (var hex in hexLayer.Children)
        {
            var isOpen = hex.Name == button;
            SetInputEnabled(hex, !isOpen);
            hex.Get<Image>()!.Sprite = Assets.Get<Sprite>(isOpen ? "HexButton_Selected" : "HexButton");
        }
    }

    /// <summary>Fades the status labels and the speed button in, or out to make room for a panel.</summary>
    void FadeStatus(bool isIn, float duration)
    {
        Fade(statusLayer, isIn, duration);
        Fade(speedButton, isIn, duration);
        SpecialAdvertisement.Show(isIn);
    }

    /// <summary>Opens the screen for a city, outpost, or village.</summary>
    public void examineCity(QVSite site)
    {
        selectedCity = site;
        SiteViewController.Open(site);
    }
}
