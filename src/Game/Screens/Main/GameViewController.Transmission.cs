namespace Verdanova.Game;

// A transmission has come in. It is announced until the player takes it; who has the signal tower receives it at once.
public sealed partial class GameViewController
{
    public void showTransmissionButton()
    {
        if (!AppDelegate.hasCompletedTutorial() || AppDelegate.isInPhotoMode || rewardButtonObject.Exists() || mainShip.Exists()) return;
        var kind = NXUtils.GetValue(VNRemoteResources.Instance.Rewards, "incoming_transmission_ship", "circle_button_animated");
        if (!kind.StartsWith("button")) AddTransmissionCircle(kind == "circle_button_animated");
        else if (AppDelegate.HasSignalTower) AppDelegate.adManager.AddShowRewardPopup(AdLocation.IncomingTransmission, AdReward.None);
        else if (!isInViewPlanetMode) AddTransmissionSign();
    }

    public void transmissionButtonTapped()
    {
        AppDelegate.adManager.ShowRewardPopup(AdLocation.IncomingTransmission, AdReward.None);
        Fade(rewardButtonObject, isIn: false, 0.4f, shouldDestroy: true);
    }

    /// <summary>Beside the date.</summary>
    void AddTransmissionSign()
    {
        const float Size = 40, Sign = 18, Mark = 11;
        AddTransmissionButton(new(Width / 2 + 60, 0, Size, Size), Sign, isAnimated: true);
        UIKit.addImage((Size + Sign) / 2 - Mark / 2, (Size - Sign) / 2 - Mark / 2, Mark, Mark, rewardButtonObject!).Sprite = Assets.Get<Sprite>("ExclamatoryMark");
        StartRoutine(UIKit.animateInFromTop(0.5f, rewardButtonObject));
    }

    /// <summary>At the edge of the screen.</summary>
    void AddTransmissionCircle(bool isAnimated)
    {
        const float Size = 44, Sign = 36;
        AddTransmissionButton(new(Width - Size - 3, Height / 6, Size, Size), Sign, isAnimated);
        var (image, button) = (rewardButtonObject!.Get<Image>()!, rewardButtonObject.Get<RKButton>()!);
        (image.Sprite, image.Color) = (Assets.Get<Sprite>("Button_Circle"), Color.White);
        (button.Transition, button.Sprites) = (Transition.Sprites, new(Pressed: Assets.Get<Sprite>("Button_Circle_Highlighted")));
        StartRoutine(UIKit.animateInFromRight(0.5f, rewardButtonObject));
    }

    /// <summary>Waves reach a dish in the middle of it.</summary>
    void AddTransmissionButton(Rect frame, float signSize, bool isAnimated)
    {
        var view = rewardButtonObject = UIKit.addIconButton(frame.X, frame.Y, frame.Width, frame.Height, mainCanvas!.Node);
        view.Name = "RewardButton";
        view.Get<Image>()!.Color = Color.Clear;
        view.Get<RKButton>()!.Tapped += transmissionButtonTapped;

        var place = (frame.Width - signSize) / 2;
        var sign = UIKit.addImage(place, place, signSize, signSize, view);
        var waves = view.Add<AnimatedSprite>();
        waves.sprites = [.. Enumerable.Range(0, 4).Select(static i => Assets.Get<Sprite>($"Icon_IncomingTransmission_{i}")!)];
        (waves.targetImage, waves.speed, waves.color) = (sign, 0.39f, QVConstants.QVColorBlueGlow);
        (waves.animate, waves.delayLastSprite) = (isAnimated, true);
        (sign.Sprite, sign.Color) = (waves.sprites[isAnimated ? 0 : ^1], waves.color);
    }
}
