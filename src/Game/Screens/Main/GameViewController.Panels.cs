namespace Verdanova.Game;

// Which panel is open. They come one after another, from the buttons of the honeycomb.
public sealed partial class GameViewController
{
    /// <summary>The one panel that has no button there: the priority leads to it.</summary>
    const string Missions = "MissionsButton";

    /// <summary>What the open panel is about.</summary>
    public QVSite? selectedCity;

    public QVSatelliteType selectedSatellite;
    public QVOrganism? selectedOrganism;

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
        foreach (var hex in hexField!.Children)
        {
            var isOpen = hex.Name == lastButtonPressed;
            SetInput(hex, !isOpen);
            hex.Get<Image>()!.Sprite = Assets.Get<Sprite>(isOpen ? "HexButton_Selected" : "HexButton");
        }
    }

    /// <summary>Between the world and the whole interface, for panels over all of the screen.</summary>
    public Node BlackBackground()
    {
        var (width, height) = (QVConstants.ScreenWidth("Canvas"), QVConstants.ScreenHeight("Canvas"));
        var image = UIKit.addImage(0, 0, width, height, screenCanvas!.Node);
        (image.Node.Name, image.Color) = ("1970", Color.Black.WithAlpha(0.48f));
        image.Node.MoveToBack();
        StartRoutine(UIKit.FadeIn(image.Node, transitionSpeed));
        return image.Node;
    }
}
