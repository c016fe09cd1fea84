using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// The speed button in the lower-left corner, and the wheel of other speeds that it opens.
public sealed partial class GameViewController
{
    const float SpeedButtonSize = 44, WheelRadius = 150;

    /// <summary>How long the wheel takes to open or close, in seconds.</summary>
    const float WheelDuration = 0.35f;

    /// <summary>The rotation of the closed wheel, in degrees. At this angle, its buttons are below the screen.</summary>
    const float ClosedWheelAngle = 120;

    /// <summary>The name of the sprite for each speed. A speed of 0 means that the world is paused.</summary>
    readonly Dictionary<int, string> speedSprites = new()
    {
        [0] = "Speed_Pause",
        [1] = "Speed_Play",
        [5] = "Speed_Fast",
        [10] = "Speed_Fastest",
    };

    /// <summary>
    /// The positions of the buttons on the wheel, starting with the help button. X is the distance from the left edge of the
    /// screen, in interface units. Y is the distance from the bottom, in button heights.
    /// </summary>
    readonly Vector2[] wheelPositions = [new(1.127f, 3.1f), new(43.16f, 2.8f), new(81.28f, 2), new(96.2f, 1)];

    /// <summary>The button that shows the current speed and opens the wheel.</summary>
    Node speedButton = null!;

    /// <summary>The circle behind the buttons of the wheel, or null while the wheel is closed.</summary>
    Node? speedWheel;

    /// <summary>The parent node that swings the wheel's buttons out around the corner of the screen.</summary>
    Node? wheelPivot;

    /// <summary>The dark layer behind the wheel. Tapping it closes the wheel.</summary>
    Node? wheelBackground;

    /// <summary>How far the wheel is open, from 0 (closed) to 1 (fully open).</summary>
    float wheelOpenness;

    /// <summary>The current speed, or 0 while the world is paused.</summary>
    static int Speed => AppDelegate.currentGame.paused ? 0 : AppDelegate.currentGame.speedMultiplier;

    /// <summary>Adds the speed button, and resets the speed to normal unless the hub is being reloaded.</summary>
    internal void AddSpeedButton()
    {
        var world = AppDelegate.currentGame;
        var isSpeedKept = Scenes.IsReloaded && world.speedMultiplier is 5 or 10; // a corrupted save file may contain any number
        if (!isSpeedKept)
            world.speedMultiplier = 1;

        const float DistanceToBottom = 56; // from the top of the button to the bottom of the screen
        var position = new Vector2(0, DistanceToBottom / SpeedButtonSize);
        speedButton = AddWheelButton(speedSprites[Speed], position, mainCanvas.Node, ToggleWheel);
        speedButton.Name = "SpeedButton";
    }

    /// <summary>Updates everything that depends on the speed, after the world has slowed down by itself.</summary>
    internal void ShowNewSpeed()
    {
        UpdateSpeedButton();
        GetPanel<ResearchPanel>().Refresh(); // its countdowns were calculated for the old speed
    }

    /// <summary>Updates the speed button to show the current speed.</summary>
    void UpdateSpeedButton()
    {
        var image = speedButton.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>(speedSprites[Speed]);
    }

    /// <summary>Opens the wheel, or closes it if it's already open.</summary>
    void ToggleWheel()
    {
        if (speedWheel.Exists())
            CloseWheel();
        else
            OpenWheel();
    }

    void OpenWheel()
    {
        var canvas = mainCanvas.Node;
        wheelBackground = UIKit.addIconButton(0, 0, Width, Height, canvas);
        wheelBackground.Name = "speedButtonBackground";
        wheelBackground.Get<Image>()!.Color = Color.Black.WithAlpha(0.6f);
        wheelBackground.Get<RKButton>()!.Tapped += ToggleWheel;
        speedButton.MoveToFront();

        // The center of the wheel is the lower-left corner of the screen.
        var wheel = UIKit.addImage(-WheelRadius, Height - WheelRadius, 2 * WheelRadius, 2 * WheelRadius, canvas);
        wheel.Sprite = Assets.Get<Sprite>("Speed_Circle");
        wheel.IsHitTestVisible = false;
        speedWheel = wheel.Node;

        wheelPivot = UIKit.addImage(0, Height, 0, 0, canvas).Node; // the buttons rotate around the lower-left corner
        wheelPivot.Name = "parent";
        AddWheelButtons(wheelPivot);
        Animate(nameof(AnimateWheel), AnimateWheel(isOpening: true));
    }

    /// <summary>Adds the help button and a button for each speed except the current one.</summary>
    void AddWheelButtons(Node parent)
    {
        AddWheelButton("Speed_Hint", wheelPositions[0], parent, HelpButtonClicked).Name = "HelpButton";
        var index = 1;
        foreach (var (speed, sprite) in speedSprites)
        {
            if (speed == Speed) continue;

            var button = AddWheelButton(sprite, wheelPositions[index], parent, () => SetSpeed(speed));
            button.Name = Numbers.ToInvariantString(speed);
            index++;
        }
    }

    /// <param name="position">X is measured from the left in interface units, and Y from the bottom in button heights.</param>
    Node AddWheelButton(string sprite, Vector2 position, Node parent, Action tapped)
    {
        var top = Height - position.Y * SpeedButtonSize;
        var view = UIKit.addIconButton(position.X, top, SpeedButtonSize, SpeedButtonSize, mainCanvas.Node);
        view.SetParent(parent);
        var image = view.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>(sprite);
        image.Color = QVConstants.QVColorBlueGlow;
        view.Get<RKButton>()!.Tapped += tapped;
        return view;
    }

    /// <summary>Closes the wheel with an animation.</summary>
    void CloseWheel() => Animate(nameof(AnimateWheel), AnimateWheel(isOpening: false));

    /// <summary>Opens or closes the wheel, starting from its current position. Destroys the wheel once it's closed.</summary>
    IEnumerator AnimateWheel(bool isOpening)
    {
        var end = isOpening ? 1 : 0;
        PoseWheel();
        while (wheelOpenness != end)
        {
            yield return null;
            var change = Time.Step / WheelDuration;
            wheelOpenness = Math.Clamp(wheelOpenness + (isOpening ? change : -change), 0, 1);
            PoseWheel();
        }
        if (!isOpening)
            DestroyWheel();
    }

    void DestroyWheel()
    {
        wheelPivot!.Destroy();
        wheelBackground!.Destroy();
        speedWheel!.Destroy();
        speedWheel = null;
    }

    /// <summary>Rotates and fades the wheel to match how far it's open.</summary>
    void PoseWheel()
    {
        var amount = Curve.SmoothStep(wheelOpenness);
        wheelPivot!.LocalAngles = new(0, 0, ClosedWheelAngle * (1 - amount));
        wheelBackground!.Get<Image>()!.Alpha = amount;
        speedWheel!.Get<Image>()!.Alpha = amount;
    }

    /// <summary>Sets the speed that the player chose on the wheel, and then closes the wheel.</summary>
    /// <param name="speed">The new speed, or 0 to pause the world.</param>
    void SetSpeed(int speed)
    {
        var chosenButton = wheelPivot!.Find(Numbers.ToInvariantString(speed));
        if (chosenButton == null) return; // double tap: the button has already left the wheel

        StartCoroutine(ReplaceSpeedButton(chosenButton));
        CloseWheel();

        var world = AppDelegate.currentGame;
        world.speedMultiplier = speed;
        world.paused = speed == 0;
        RefreshTexts();
    }

    /// <summary>Moves a button from the wheel onto the speed button, which then replaces it and shows the new speed.</summary>
    IEnumerator ReplaceSpeedButton(Node chosenButton)
    {
        chosenButton.SetParent(mainCanvas.Node);
        StartCoroutine(chosenButton.animatePosition(speedButton.Position, 0.24f));
        yield return null;
        yield return Wait.Seconds(0.25f); // slightly longer than the animation, so that the button has arrived
        UpdateSpeedButton();
        chosenButton.Destroy();
    }

    public void HelpButtonClicked() => new Notice(QVLocalization.stringForKey("Speed Help"),
        QVLocalization.stringForKey("What the speeds do"))
    {
        Icon = AppDelegate.currentGame.factionIcon(),
    }.Show();
}
