using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// The speed button in the lower left corner, and the wheel with the other speeds that it opens.
public sealed partial class GameViewController
{
    const float SpeedButtonSize = 44, WheelRadius = 150, WheelTime = 0.35f;

    /// <summary>The name of the sprite for each speed. 0 is a pause.</summary>
    public readonly Dictionary<int, string> speedButtonsDitionary = new()
    {
        [0] = "Speed_Pause",
        [1] = "Speed_Play",
        [5] = "Speed_Fast",
        [10] = "Speed_Fastest",
    };

    /// <summary>The positions on the wheel, the help button's first. X is in units, Y in button heights, upwards.</summary>
    public readonly Vector2[] ButtonPose = [new(1.127f, 3.1f), new(43.16f, 2.8f), new(81.28f, 2), new(96.2f, 1)];

    /// <summary>The button that shows the current speed and opens the wheel.</summary>
    public Node? speedButtonCurrent;

    /// <summary>The background of the wheel. Null while the wheel is closed.</summary>
    public Node? blueWheel;

    /// <summary>The parent of the wheel's buttons, which swings them out around the corner of the screen.</summary>
    Node? wheelPivot;
    Node? wheelBackground;

    /// <summary>The state of the wheel, from 0 (closed) to 1 (open).</summary>
    float wheelOpenness;

    /// <summary>The current speed, or 0 while the world is paused.</summary>
    static int Speed => AppDelegate.currentGame.paused ? 0 : AppDelegate.currentGame.speedMultiplier;

    internal void AddSpeedButton()
    {
        var world = AppDelegate.currentGame;
        // The speed is only kept when the main screen reloads itself. A damaged save file may contain any number.
        if (!Scenes.IsReloaded || world.speedMultiplier is not (5 or 10)) world.speedMultiplier = 1;
        speedButtonCurrent = AddSpeed(speedButtonsDitionary[Speed], new(0, 56 / SpeedButtonSize), mainCanvas!.Node, CurrentSpeedButtonClicked);
        speedButtonCurrent.Name = "SpeedButton";
    }

    internal void ShowSpeed() => speedButtonCurrent!.Get<Image>()!.Sprite = Assets.Get<Sprite>(speedButtonsDitionary[Speed]);

    public void CurrentSpeedButtonClicked()
    {
        if (blueWheel.Exists()) DestorySpeedButtons();
        else OpenWheel();
    }

    void OpenWheel()
    {
        var canvas = mainCanvas!.Node;
        wheelBackground = UIKit.addIconButton(0, 0, Width, Height, canvas);
        wheelBackground.Name = "speedButtonBackground";
        wheelBackground.Get<Image>()!.Color = Color.Black.WithAlpha(0.6f);
        wheelBackground.Get<RKButton>()!.Tapped += CurrentSpeedButtonClicked;
        speedButtonCurrent!.MoveToFront();

        var wheel = UIKit.addImage(-WheelRadius, Height - WheelRadius, 2 * WheelRadius, 2 * WheelRadius, canvas);
        (wheel.Sprite, wheel.IsHitTestVisible) = (Assets.Get<Sprite>("Speed_Circle"), false);
        blueWheel = wheel.Node;

        wheelPivot = UIKit.addImage(0, Height, 0, 0, canvas).Node;
        wheelPivot.Name = "parent";
        AddSpeed("Speed_Hint", ButtonPose[0], wheelPivot, HelpButtonClicked).Name = "HelpButton";
        var place = 1;
        foreach (var (speed, sprite) in speedButtonsDitionary)
            if (speed != Speed)
                AddSpeed(sprite, ButtonPose[place++], wheelPivot, () => SelectedSpeedButton(speed)).Name = Numbers.ToInvariantString(speed);
        TurnWheel(open: true);
    }

    Node AddSpeed(string sprite, Vector2 place, Node parent, Action tapped)
    {
        var top = Height - place.Y * SpeedButtonSize;
        var view = UIKit.addIconButton(place.X, top, SpeedButtonSize, SpeedButtonSize, mainCanvas!.Node);
        view.SetParent(parent);
        var image = view.Get<Image>()!;
        (image.Sprite, image.Color) = (Assets.Get<Sprite>(sprite), QVConstants.QVColorBlueGlow);
        view.Get<RKButton>()!.Tapped += tapped;
        return view;
    }

    public void DestorySpeedButtons() => TurnWheel(open: false);

    void TurnWheel(bool open)
    {
        Begin(nameof(TurnWheel), Turn());

        IEnumerator Turn()
        {
            var end = open ? 1 : 0;
            while (true)
            {
                var part = Curve.SmoothStep(wheelOpenness);
                wheelPivot!.LocalAngles = new(0, 0, 120 * (1 - part));
                blueWheel!.Get<Image>()!.Alpha = wheelBackground!.Get<Image>()!.Alpha = part;
                if (wheelOpenness == end) break;
                yield return null;
                wheelOpenness = Math.Clamp(wheelOpenness + (open ? Time.Step : -Time.Step) / WheelTime, 0, 1);
            }
            if (open) yield break;
            foreach (var part in new[] { wheelPivot, wheelBackground, blueWheel }) part.Destroy();
            blueWheel = null;
        }
    }

    /// <summary>Sets the speed and closes the wheel. The chosen button moves to the place of the speed button.</summary>
    public void SelectedSpeedButton(int key)
    {
        var chosen = wheelPivot!.Find(Numbers.ToInvariantString(key));
        if (chosen == null) return; // tapped twice: the button is already moving
        chosen.SetParent(mainCanvas!.Node);
        StartCoroutine(chosen.animatePosition(speedButtonCurrent!.Position, 0.24f));
        StartCoroutine(UIKit.animateWithDurationAnimationsCompletion(0.25f, null, () =>
        {
            ShowSpeed();
            chosen.Destroy();
        }));
        DestorySpeedButtons();

        var world = AppDelegate.currentGame;
        world.speedMultiplier = key;
        world.paused = key == 0;
        updateMenuStats();
    }

    public void HelpButtonClicked() => new Notice(QVLocalization.stringForKey("Speed Help"),
        QVLocalization.stringForKey("What the speeds do"))
    {
        Icon = AppDelegate.currentGame.factionIcon(),
    }.Show();
}
