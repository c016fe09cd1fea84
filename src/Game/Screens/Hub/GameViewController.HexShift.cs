using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Moves the hex buttons. They shrink to a row below the header while a panel is open, because it needs their space.
public sealed partial class GameViewController
{
    /// <summary>The index of the icon among a hex button's children.</summary>
    const int Icon = 1;

    /// <summary>The position and scale of a hex button and of its icon. The icon is placed by its centre.</summary>
    readonly record struct HexPose(Vector2 Place, float Scale, Vector2 IconCenter, float IconScale)
    {
        public static HexPose Of(Node hex)
        {
            var icon = hex.Children[Icon];
            return new(hex.Box.Position, hex.LocalScale.X, Vector2.Abs(icon.center()), icon.LocalScale.X);
        }

        public static HexPose Between(HexPose from, HexPose to, float part) => new(
            Vector2.Lerp(from.Place, to.Place, part), float.Lerp(from.Scale, to.Scale, part),
            Vector2.Lerp(from.IconCenter, to.IconCenter, part), float.Lerp(from.IconScale, to.IconScale, part));

        public void ApplyTo(Node hex)
        {
            var icon = hex.Children[Icon];
            (hex.Box.Position, hex.LocalScale) = (Place, new(Scale));
            icon.setCenter(IconCenter);
            icon.LocalScale = new(IconScale);
            foreach (var child in hex.Children)
                if (child != icon) child.Active = IconScale < 1.2f; // a large icon leaves no room for texts
        }
    }

    /// <summary>Whether a panel is open, with the hex buttons in a row above it.</summary>
    public bool buttonsOntopRow;

    public void leftButtonTapped()
    {
        PluginZephra.Data_Event("progress");
        Scenes.Load(nameof(StatsPageViewController));
    }

    /// <summary>Closes the open panel, or only the details that it shows. Without a panel, opens the planet view.</summary>
    public void rightButtonTapped()
    {
        QVCurrentGame!.saveGame(false);
        if (PanelOf(lastButtonPressed)?.GoBack() == true) return;
        if (buttonsOntopRow)
        {
            ShowFinalTutorialStep();
            ShiftButtonsDown();
            activateWorldkillerProgressView(true);
        }
        else ViewPlanet(1);
        ShowCulturePoints();
        OfferTerraformingPreview();
    }

    public void shiftButtonsUp()
    {
        var side = headerLeftButtonObject!.width();
        var step = (Width - 2 * side) / hexField!.Children.Count;
        ShiftHexButtons(isAnimated ? transitionSpeed : 0, i =>
            new(new(side + step / 3 + step * i, datePill!.bottom()), 0.6f, new(22, 26), 2.7f));
    }

    /// <summary>Closes the open panel, and brings back the status texts and the hex buttons.</summary>
    public void ShiftButtonsDown()
    {
        closeLastView();
        AppDelegate.hexButtonLastTapped = lastButtonPressed = null;
        (isAnimated, buttonsOntopRow) = (true, false);
        ShowLabels(true, 1);
        MarkButtons();
        ClickDelay(transitionSpeed);
        ShiftHexButtons(transitionSpeed, i => new(buttonInitPosition[i], HexScale, new(39, 22), 1));
    }

    /// <summary>Moves all hex buttons at the same time, from wherever they are now to their new positions.</summary>
    void ShiftHexButtons(float duration, Func<int, HexPose> target)
    {
        Begin(nameof(ShiftHexButtons), Shift());

        IEnumerator Shift()
        {
            var buttons = hexField!.Children;
            var from = buttons.Select(HexPose.Of).ToList();
            for (var elapsed = 0f; elapsed < duration; elapsed += Time.Step)
            {
                Pose(elapsed / duration);
                yield return null;
            }
            Pose(1);

            void Pose(float part)
            {
                var way = Curve.SmoothStep(part);
                for (var i = 0; i < buttons.Count; i++) HexPose.Between(from[i], target(i), way).ApplyTo(buttons[i]);
            }
        }
    }

    /// <summary>Fades the status texts and the speed button in or out. An open panel needs their space.</summary>
    void ShowLabels(bool isOn, float duration)
    {
        foreach (var view in new[] { LabelField, speedButtonCurrent }) Fade(view, isOn, duration);
        SpecialAdvertisement.Show(isOn);
    }

    /// <summary>Moves the globe to a position beside a panel.</summary>
    /// <param name="tilt">The rotation of the camera in degrees, for panels that show the globe from another side.</param>
    internal void ShowWorld(float x, float duration, float tilt = 0)
    {
        if (worldSphere.Exists()) StartCoroutine(worldSphere.animatePosition(x, 0, 0, duration));
        foreach (var name in new[] { "Main Camera", "Background Image" })
            if (Scenes.Find(name) is { } view) Begin((view, nameof(ShowWorld)), view.animateRotation(new(0, 0, tilt), duration));
        if (Camera.Main is not { } eye) return;
        eye.CacheScale = 0;
        // When tilted, the globe fills the screen, but lists cover most of it. Ten frames a second are enough there.
        Begin(nameof(Camera.CacheScale), RunWithDelay(duration, () => (eye.CacheScale, eye.CacheLifetime) = (tilt == 0 ? 0 : 1, 0.1f)));
    }
}
