using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// A panel takes the room of the honeycomb: its buttons shrink to a row below the header, and come home when the panel closes.
public sealed partial class GameViewController
{
    /// <summary>Of a hex button's children.</summary>
    const int Icon = 1;

    /// <summary>How a hex button looks: its place and scale, and those of its icon, whose centre counts.</summary>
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

        public void Give(Node hex)
        {
            var icon = hex.Children[Icon];
            (hex.Box.Position, hex.LocalScale) = (Place, new(Scale));
            icon.setCenter(IconCenter);
            icon.LocalScale = new(IconScale);
            foreach (var child in hex.Children)
                if (child != icon) child.Active = IconScale < 1.2f; // a large one leaves no room for texts
        }
    }

    /// <summary>The hex buttons are a row on top, and a panel is open.</summary>
    public bool buttonsOntopRow;

    public void leftButtonTapped()
    {
        PluginZephra.Data_Event("progress");
        Scenes.Load(nameof(StatsPageViewController));
    }

    /// <summary>Closes the open panel or, without one, leaves the world alone on the screen.</summary>
    public void rightButtonTapped()
    {
        QVCurrentGame!.saveGame(false);
        if (PanelOf(lastButtonPressed)?.GoBack() == true) return;
        if (buttonsOntopRow)
        {
            SayGoodbye();
            ShiftButtonsDown();
            activateWorldkillerProgressView(true);
        }
        else ViewPlanet(1);
        ShowCulturePoints();
        OfferDream();
    }

    public void shiftButtonsUp()
    {
        var side = headerLeftButtonObject!.width();
        var step = (Width - 2 * side) / hexField!.Children.Count;
        ShiftHexButtons(isAnimated ? transitionSpeed : 0, i =>
            new(new(side + step / 3 + step * i, datePill!.bottom()), 0.6f, new(22, 26), 2.7f));
    }

    /// <summary>The open panel closes, and all is as the player knows it.</summary>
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

    /// <summary>From wherever the buttons are now, all together.</summary>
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
                var way = Curve.Smooth(part);
                for (var i = 0; i < buttons.Count; i++) HexPose.Between(from[i], target(i), way).Give(buttons[i]);
            }
        }
    }

    /// <summary>And the speed button, where panels have their lists.</summary>
    void ShowLabels(bool isOn, float duration)
    {
        foreach (var view in new[] { LabelField, speedButtonCurrent }) Fade(view, isOn, duration);
        SpecialAdvertisement.Show(isOn);
    }

    /// <summary>At a place beside the panels. The eye and the stars tilt for a panel that shows it from another side.</summary>
    internal void ShowWorld(float x, float duration, float tilt = 0)
    {
        if (worldSphere.Exists()) StartRoutine(worldSphere.animatePosition(x, 0, 0, duration));
        foreach (var name in new[] { "Main Camera", "Background Image" })
            if (Scenes.Find(name) is { } view) Begin((view, nameof(ShowWorld)), view.animateRotation(new(0, 0, tilt), duration));
        if (Camera.Main is not { } eye) return;
        eye.Still = 0;
        // From the side it fills the screen, but lists hide most of it: nobody sees more than ten pictures a second.
        Begin(nameof(Camera.Still), RunWithDelay(duration, () => (eye.Still, eye.StillTime) = (tilt == 0 ? 0 : 1, 0.1f)));
    }
}
