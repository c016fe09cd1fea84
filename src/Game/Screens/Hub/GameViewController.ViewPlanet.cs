namespace Verdanova.Game;

// The planet view: the globe alone on the screen, with a few buttons at the edges. The upper right corner button opens it.
public sealed partial class GameViewController
{
    const float PlanetButtonSize = 44;

    /// <summary>A button of the planet view. It is always shown if it has no condition (IsOffered).</summary>
    readonly record struct PlanetButton(
        string Name, string Sprite, Action<GameViewController, RKButton> Tapped, Func<bool>? IsOffered = null, bool IsBlue = true);

    /// <summary>The buttons at the lower edge, from right to left.</summary>
    static readonly PlanetButton[] lowerButtons =
    [
        new("925", "Button_Touch_Off", static (hub, button) => hub.ToggleGlobeRotation(button), IsBlue: false),
        new("924", "Icon_Map", static (hub, _) => hub.mapPopup(), IsBlue: false),
        new("923", "Button_Share", static (hub, _) => hub.activatePhotoMode(), IsBlue: false),
        new("929", "Button_History", static (hub, _) => hub.ShowRandomEventHistory()),
        new("FlatPlanetButton", "Button_FlatPlanet", static (hub, button) => hub.setFlatPlanet(button.Node.Get<Image>()!)),
        new("926", "VIP-on2", static (hub, _) => hub.EventDisplay(), static () => AppDelegate.HasSignalTower, IsBlue: false),
    ];

    /// <summary>The buttons at the upper edge, from left to right.</summary>
    static readonly PlanetButton[] upperButtons =
    [
        new("926", "Icon_Gear", static (_, _) => AppDelegate.headerTapped(), IsBlue: false),
        new("928", "Icon_Store", static (hub, _) => hub.ShowStore()),
        new("930", "visualization_ui", static (hub, _) => hub.StartCoroutine(hub.ShowContent())),
    ];

    public Node? ViewPlanetButtonField;

    public bool isInViewPlanetMode;

    /// <summary>The controls that are hidden in the planet view.</summary>
    Node?[] Menus => [headerBar, headerLeftButtonObject, headerRightButtonObject, rewardButtonObject, LabelField, hexField, speedButtonCurrent];

    /// <param name="duration">The length of each of the two animations, or 0 when returning from another screen.</param>
    void ViewPlanet(float duration)
    {
        PluginZephra.Data_Event("world");
        isInViewPlanetMode = true;
        if (worldSphere.Exists()) worldSphere.colliderRadius = 0.19f;
        ViewPlanetButtonField?.Destroy(); // the last one may still be fading out
        ViewPlanetButtonField = AddLayer("ViewPlanetButtonField", new(0, 0, Width, Height), mainCanvas!.Node);
        UIKit.setOpacity(ViewPlanetButtonField, 0);
        SetInput(headerButtonObject, false);
        AddPlanetButtons();
        toggleInterface(false, 0);
        deactivateWorldkillerProgressView();
        SpecialAdvertisement.Show(false);
        foreach (var view in Menus) Fade(view, isIn: false, duration);
        Fade(ViewPlanetButtonField, isIn: true, duration);
        SetInput(ViewPlanetButtonField, false);
        if (duration > 0) Begin(nameof(ViewPlanet), RunWithDelay(duration, Arrive));
        else Arrive();

        void Arrive()
        {
            if (!isInViewPlanetMode) return; // the player has already left with the back key
            SetInput(ViewPlanetButtonField, true);
            AnimateView(1.6f, 0, duration);
            if (worldSphere.Exists()) worldSphere.RotationSpeed = 10;
            toggleInterface(true, duration);
        }
    }

    void AddPlanetButtons()
    {
        const float Size = PlanetButtonSize;
        var close = UIKit.AddCloseButton(ViewPlanetButtonField!, ClosePlanetView);
        close.Name = "922";
        var x = Width;
        foreach (var button in lowerButtons) if (button.IsOffered?.Invoke() != false) Add(button, x -= Size, Height - Size - 2);
        x = -Size;
        foreach (var button in upperButtons) if (button.IsOffered?.Invoke() != false) Add(button, x += Size, 0);
        SetupPauseButton();
        if (worldSphere is { flatPlanetEnabled: true }) ViewPlanetButtonField!.Find("FlatPlanetButton")!.Get<Image>()!.Color = Color.White;

        void Add(PlanetButton button, float x, float y) => AddPlanetButton(button, new(x, y, Size, Size));
    }

    Node AddPlanetButton(PlanetButton button, Rect frame)
    {
        var view = UIKit.addIconButton(frame.X, frame.Y, frame.Width, frame.Height, ViewPlanetButtonField!);
        view.Name = button.Name;
        var image = view.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>(button.Sprite);
        if (button.IsBlue) image.Color = QVConstants.QVColorBlueGlow;
        var control = view.Get<RKButton>()!;
        control.Tapped += () => button.Tapped(this, control);
        return view;
    }

    void ClosePlanetView()
    {
        if (!AppDelegate.hasCompletedTutorial())
        {
            PluginZephra.Data_Event("onClickX");
            Log.Error("onClickX");
        }
        returnFromPlanetView();
        if (worldSphere.Exists()) worldSphere.colliderRadius = 0.5f;
    }

    void ToggleGlobeRotation(RKButton button)
    {
        toggleTouchRotation(button);
        if (worldSphere.Exists()) worldSphere.Resize(3);
    }

    /// <summary>Updates the speed and pause buttons. Other code that pauses the world calls this, too.</summary>
    public void SetupPauseButton()
    {
        ShowSpeed();
        if (!isInViewPlanetMode) return;
        var button = ViewPlanetButtonField!.Find("927") ?? AddPlanetButton(new("927", "Icon_Gear", static (hub, button) =>
        {
            AppDelegate.togglePausedMode(button);
            hub.SetupPauseButton();
        }), new(0, Height - PlanetButtonSize - 2, PlanetButtonSize, PlanetButtonSize));
        button.Get<Image>()!.Sprite = AppDelegate.PauseIcon(AppDelegate.currentGame.paused);
    }

    /// <summary>Turns the flat-planet mode on or off for all worlds, and saves the choice.</summary>
    public void setFlatPlanet(Image flatPlanetImage)
    {
        var isFlat = !QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);
        QVArchiver.Save(isFlat, QVConstants.QVFlatEarthEnabled);
        foreach (var sphere in Scenes.FindComponents<WorldSphere>()) sphere.activateFlatPlanet(isFlat);
        flatPlanetImage.Color = worldSphere is { flatPlanetEnabled: true } ? Color.White : QVConstants.QVColorBlueGlow;
    }

    /// <summary>Resets the icon and the action of the flat-planet button when the mode has been unlocked.</summary>
    public void changeFlatPlanetButton()
    {
        if (Scenes.Find("FlatPlanetButton") is not { } button) return;
        var image = button.Get<Image>()!;
        button.Get<RKButton>()!.SetListener(() => setFlatPlanet(image));
        (image.Sprite, image.Color) = (Assets.Get<Sprite>("Button_FlatPlanet"), QVConstants.QVColorBlueGlow);
    }

    public void ShowRandomEventHistory() => ShowLog(nameof(HistoryViewController));
    public void EventDisplay() => ShowLog(nameof(EventViewController));

    void ShowLog(string screen)
    {
        SaveViewMode();
        Scenes.Load(screen);
    }

    void ShowStore()
    {
        SaveViewMode();
        AppDelegate.showStore(StorePage.Featured);
    }

    /// <summary>Remembers whether the planet view is open, so that the next screen leads back to it.</summary>
    void SaveViewMode() => AppDelegate.segueObjectValues["GameViewController.isInViewPlanetMode"] = isInViewPlanetMode;
}
