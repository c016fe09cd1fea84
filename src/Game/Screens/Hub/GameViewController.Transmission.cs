namespace Verdanova.Game;

// Incoming transmissions, which bring rewards and are announced by a button or a ship.
public sealed partial class GameViewController
{
    /// <summary>
    /// Announces a transmission. Depending on the configuration, shows a button at the right edge ("circle_button"), a button in
    /// the header ("button"), or a ship.
    /// </summary>
    public void showTransmissionButton()
    {
        if (!AppDelegate.hasCompletedTutorial() || AppDelegate.isInPhotoMode) return;

        var isAnnounced = rewardButton.Exists() || mainShip.Exists();
        if (isAnnounced) return;

        var announcement = VNRemoteResources.Instance.Rewards.Get<string>("incoming_transmission_ship");
        if (announcement.StartsWith("circle_button"))
            AddTransmissionCircle(isAnimated: announcement == "circle_button_animated");
        else if (announcement.StartsWith("button"))
            AnnounceInHeader();
        else
            mainShip = IncomingTransmitionShip.Launch(this);
    }

    /// <summary>Adds a button to the header or, if the player has a signal tower, delivers the reward immediately.</summary>
    void AnnounceInHeader()
    {
        if (AppDelegate.HasSignalTower)
            AppDelegate.adManager.DeliverTransmission(AdLocation.IncomingTransmission, AdReward.None);
        else if (!isInViewPlanetMode)
            AddTransmissionIcon();
    }

    public void transmissionButtonTapped()
    {
        AppDelegate.adManager.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.None);
        Fade(rewardButton, isIn: false, 0.4f, shouldDestroy: true);
        PlaceTitle();
        if (mainShip.Exists())
            StartCoroutine(RunWithDelay(1, SendShipAway));
    }

    /// <summary>Makes the ship that brought the transmission speed up and leave.</summary>
    void SendShipAway()
    {
        if (mainShip.Exists())
            mainShip.Get<MoveAlongPath>()!.shouldSpeedUp = true;
        mainShip = null;
    }

    /// <summary>Adds the transmission button next to the world's name.</summary>
    void AddTransmissionIcon()
    {
        const float ButtonSize = 40, IconSize = 16, MarkSize = 10, Margin = 8;
        var view = AddTransmissionButton(new(Width * 2 / 3 - ButtonSize, 0, ButtonSize, ButtonSize));
        var icon = new Rect(ButtonSize - Margin - IconSize, (BarHeight - IconSize) / 2 + 2, IconSize, IconSize);
        AnimatedSprite.AddTransmissionIcon(view, icon);
        var mark = UIKit.addImage(icon.Right - MarkSize / 2, icon.Y - MarkSize / 2, MarkSize, MarkSize, view);
        mark.Sprite = Assets.Get<Sprite>("ExclamatoryMark");
        PlaceTitle(margin: Margin + IconSize);
        StartCoroutine(UIKit.animateInFromTop(0.5f, view));
    }

    /// <summary>Adds the transmission button at the right edge of the screen.</summary>
    void AddTransmissionCircle(bool isAnimated)
    {
        const float ButtonSize = 44, IconSize = 36, IconMargin = (ButtonSize - IconSize) / 2;
        var view = AddTransmissionButton(new(Width - ButtonSize - 3, Height / 6, ButtonSize, ButtonSize));
        var image = view.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>("Button_Circle");
        image.Color = Color.White;
        var button = view.Get<RKButton>()!;
        button.Transition = Transition.Sprites;
        button.Sprites = new(Pressed: Assets.Get<Sprite>("Button_Circle_Highlighted"));
        AnimatedSprite.AddTransmissionIcon(view, new(IconMargin, IconMargin, IconSize, IconSize), isAnimated);
        StartCoroutine(UIKit.animateInFromRight(0.5f, view));
    }

    Node AddTransmissionButton(Rect frame)
    {
        rewardButton = UIKit.addIconButton(frame.X, frame.Y, frame.Width, frame.Height, mainCanvas.Node);
        rewardButton.Name = "RewardButton";
        rewardButton.Get<Image>()!.Color = Color.Clear;
        rewardButton.Get<RKButton>()!.Tapped += transmissionButtonTapped;
        return rewardButton;
    }
}
