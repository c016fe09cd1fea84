namespace Verdanova.Game;

// An incoming transmission, which brings a reward. A button announces it, but a player with a signal tower gets it at once.
public sealed partial class GameViewController
{
    public void showTransmissionButton()
    {
        if (!AppDelegate.hasCompletedTutorial() || AppDelegate.isInPhotoMode || rewardButtonObject.Exists() || mainShip.Exists()) return;
        var kind = NXUtils.GetValue(VNRemoteResources.Instance.Rewards, "incoming_transmission_ship", "circle_button_animated");
        if (kind.StartsWith("circle_button")) AddTransmissionCircle(kind == "circle_button_animated");
        else if (!kind.StartsWith("button")) mainShip = IncomingTransmitionShip.Send(this);
        else if (AppDelegate.HasSignalTower) AppDelegate.adManager.AddShowRewardPopup(AdLocation.IncomingTransmission, AdReward.None);
        else if (!isInViewPlanetMode) AddTransmissionSign();
    }

    public void transmissionButtonTapped()
    {
        AppDelegate.adManager.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.None);
        Fade(rewardButtonObject, isIn: false, 0.4f, shouldDestroy: true);
        PlaceTitle();
        if (mainShip.Exists()) StartCoroutine(RunWithDelay(1, () =>
        {
            if (mainShip.Exists()) mainShip.Get<MoveAlongPath>()!.shouldSpeedUp = true;
            mainShip = null;
        }));
    }

    /// <summary>Adds the transmission button beside the world's name.</summary>
    void AddTransmissionSign()
    {
        const float Size = 40, Sign = 16, Mark = 10, Margin = 8;
        var view = AddTransmissionButton(new(Width * 2 / 3 - Size, 0, Size, Size));
        var sign = new Rect(Size - Margin - Sign, (BarHeight - Sign) / 2 + 2, Sign, Sign);
        AnimatedSprite.AddTransmissionIcon(view, sign);
        UIKit.addImage(sign.Right - Mark / 2, sign.Y - Mark / 2, Mark, Mark, view).Sprite = Assets.Get<Sprite>("ExclamatoryMark");
        PlaceTitle(Margin + Sign);
        StartCoroutine(UIKit.animateInFromTop(0.5f, view));
    }

    /// <summary>Adds the transmission button at the right edge of the screen.</summary>
    void AddTransmissionCircle(bool isAnimated)
    {
        const float Size = 44, Sign = 36;
        var view = AddTransmissionButton(new(Width - Size - 3, Height / 6, Size, Size));
        var (image, button) = (view.Get<Image>()!, view.Get<RKButton>()!);
        (image.Sprite, image.Color) = (Assets.Get<Sprite>("Button_Circle"), Color.White);
        (button.Transition, button.Sprites) = (Transition.Sprites, new(Pressed: Assets.Get<Sprite>("Button_Circle_Highlighted")));
        AnimatedSprite.AddTransmissionIcon(view, new((Size - Sign) / 2, (Size - Sign) / 2, Sign, Sign), isAnimated);
        StartCoroutine(UIKit.animateInFromRight(0.5f, view));
    }

    Node AddTransmissionButton(Rect frame)
    {
        var view = rewardButtonObject = UIKit.addIconButton(frame.X, frame.Y, frame.Width, frame.Height, mainCanvas!.Node);
        view.Name = "RewardButton";
        view.Get<Image>()!.Color = Color.Clear;
        view.Get<RKButton>()!.Tapped += transmissionButtonTapped;
        return view;
    }
}
