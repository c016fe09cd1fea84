namespace Verdanova.Game;

// The corner button leaves the world alone on the screen, with a few buttons at the edges.
public sealed partial class GameViewController
{
    const float PlanetButtonSize = 44;

    /// <summary>Without a condition it is always there.</summary>
    readonly record struct PlanetButton(
        string Name, string Sprite, Action<GameViewController, RKButton> Tapped, Func<bool>? IsOffered = null, bool IsBlue = true);

    /// <summary>From the lower right corner to the left.</summary>
    static readonly PlanetButton[] lowerButtons =
    [
        new("925", "Button_Touch_Off", static (hub, button) => hub.TouchPlanet(button), IsBlue: false),
        new("924", "Icon_Map", static (hub, _) => hub.mapPopup(), IsBlue: false),
        new("923", "Button_Share", static (hub, _) => hub.activatePhotoMode(), IsBlue: false),
        new("929", "Button_History", static (hub, _) => hub.ShowRandomEventHistory()),
        new("FlatPlanetButton", "Button_FlatPlanet", static (hub, button) => hub.setFlatPlanet(button.Node.Get<Image>()!)),
        new("926", "VIP-on2", static (hub, _) => hub.EventDisplay(), static () => AppDelegate.HasSignalTower, IsBlue: false),
    ];

    /// <summary>From the upper left corner to the right.</summary>
    static readonly PlanetButton[] upperButtons =
    [
        new("926", "Icon_Gear", static (_, _) => AppDelegate.headerTapped(), IsBlue: false),
        new("928", "Icon_Store", static (hub, _) => hub.ShowStore()),
        new("930", "visualization_ui", static (hub, _) => hub.StartRoutine(hub.ShowContent())),
    ];

    /// <summary>The buttons shown while only the planet is seen.</summary>
    public Node? ViewPlanetButtonField;

    public bool isInViewPlanetMode;

    /// <summary>All that gives way to the world.</summary>
    Node?[] Menus => [headerBar, headerLeftButtonObject, headerRightButtonObject, rewardButtonObject, LabelField, hexField, speedButtonCurrent];

    /// <param name="duration">Of each of its two moves; 0 where the player comes back to it.</param>
    void ViewPlanet(float duration)
    {
        PluginZephra.Data_Event("world");
        isInViewPlanetMode = true;
        if (worldSphere.Exists()) worldSphere.colliderRadius = 0.19f;
        ViewPlanetButtonField?.Destroy(); // that of the last time may still be on its way out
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
            if (!isInViewPlanetMode) return; // the back key was faster
            SetInput(ViewPlanetButtonField, true);
            Frame(1.6f, 0, duration);
            if (worldSphere.Exists()) worldSphere.RotationSpeed = 10;
            toggleInterface(true, duration);
        }
    }

    void AddPlanetButtons()
    {
        const float Size = PlanetButtonSize;
        var close = UIKit.AddCloseButton(ViewPlanetButtonField!, LeavePlanet);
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

    void LeavePlanet()
    {
        if (!AppDelegate.hasCompletedTutorial())
        {
            PluginZephra.Data_Event("onClickX");
            Log.Error("onClickX");
        }
        returnFromPlanetView();
        if (worldSphere.Exists()) worldSphere.colliderRadius = 0.5f;
    }

    void TouchPlanet(RKButton button)
    {
        toggleTouchRotation(button);
        if (worldSphere.Exists()) worldSphere.Resize(3);
    }

    /// <summary>It shows whether the world is paused. Other screens that pause it call this, too.</summary>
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

    /// <summary>For all globes and all worlds, until the player wants it otherwise.</summary>
    public void setFlatPlanet(Image flatPlanetImage)
    {
        var isFlat = !QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);
        QVArchiver.Save(isFlat, QVConstants.QVFlatEarthEnabled);
        foreach (var sphere in Scenes.All<WorldSphere>()) sphere.activateFlatPlanet(isFlat);
        flatPlanetImage.Color = worldSphere is { flatPlanetEnabled: true } ? Color.White : QVConstants.QVColorBlueGlow;
    }

    /// <summary>The button has lent itself to an event about the flat planet.</summary>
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
        ComeBackToThisView();
        Scenes.Load(screen);
    }

    void ShowStore()
    {
        ComeBackToThisView();
        AppDelegate.showStore(StorePage.Featured);
    }

    /// <summary>The next screen leads back to the view that it was opened from.</summary>
    void ComeBackToThisView() => AppDelegate.segueObjectValues["GameViewController.isInViewPlanetMode"] = isInViewPlanetMode;
}
