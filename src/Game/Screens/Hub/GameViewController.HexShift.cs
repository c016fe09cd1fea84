using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// Moves the hex buttons. While a panel is open, they shrink into a row below the header to make room for it.
public sealed partial class GameViewController
{
    /// <summary>The height of the row of shrunken hex buttons.</summary>
    const float SmallHexRowHeight = 54;

    /// <summary>The position and scale of a hex button and its icon.</summary>
    /// <param name="IconCenter">The distances from the left and top edges of the button to the center of the icon.</param>
    readonly record struct HexPose(Vector2 Position, float Scale, Vector2 IconCenter, float IconScale)
    {
        /// <summary>The icon scale from which the button's texts are hidden, because the icon would cover them.</summary>
        const float IconScaleWithoutTexts = 1.2f;

        public static HexPose Of(Node hex)
        {
            var icon = GetHexIcon(hex);
            var iconCenter = Vector2.Abs(icon.center()); // y points up, so it's negative within the button
            return new(hex.Box.Position, hex.LocalScale.X, iconCenter, icon.LocalScale.X);
        }

        public static HexPose Lerp(HexPose from, HexPose to, float amount) => new(
            Vector2.Lerp(from.Position, to.Position, amount),
            float.Lerp(from.Scale, to.Scale, amount),
            Vector2.Lerp(from.IconCenter, to.IconCenter, amount),
            float.Lerp(from.IconScale, to.IconScale, amount));

        public void ApplyTo(Node hex)
        {
            hex.Box.Position = Position;
            hex.LocalScale = new(Scale);

            var icon = GetHexIcon(hex);
            icon.setCenter(IconCenter);
            icon.LocalScale = new(IconScale);

            var areTextsShown = IconScale < IconScaleWithoutTexts;
            foreach (var child in hex.Children)
            {
                var isText = child != icon; // the title, the number below it, or a "!"
                if (isText)
                    child.Active = areTextsShown;
            }
        }
    }

    /// <summary>Shrinks the hex buttons into a row below the header, between the corner buttons.</summary>
    void ShrinkHexButtons()
    {
        var count = hexLayer.Children.Count;
        var rowLeft = statisticsButton.width();
        var columnWidth = (Width - 2 * rowLeft) / count;
        var firstLeft = rowLeft + columnWidth / 3;
        var top = datePill.bottom();

        var targets = new List<HexPose>();
        for (var i = 0; i < count; i++)
        {
            var position = new Vector2(firstLeft + columnWidth * i, top);
            targets.Add(new(position, Scale: 0.6f, IconCenter: new(22, 26), IconScale: 2.7f));
        }
        MoveHexButtons(targets, isAnimated ? transitionDuration : 0);
    }

    /// <summary>Moves the hex buttons back to their usual positions below the status labels.</summary>
    void RestoreHexButtons()
    {
        var targets = hexRestPositions.ConvertAll(static position =>
            new HexPose(position, HexScale, IconCenter: new(39, 22), IconScale: 1));
        MoveHexButtons(targets, transitionDuration);
    }

    /// <summary>Moves all hex buttons at once. If they're already moving, they continue from their current positions.</summary>
    /// <param name="targets">The pose that each button moves to.</param>
    void MoveHexButtons(List<HexPose> targets, float duration) =>
        Animate(nameof(MoveHexButtons), AnimateHexButtons(targets, duration));

    IEnumerator AnimateHexButtons(List<HexPose> targets, float duration)
    {
        var start = hexLayer.Children.Select(HexPose.Of).ToList();
        for (var elapsed = 0f; elapsed < duration; elapsed += Time.Step)
        {
            PoseHexButtons(start, targets, progress: elapsed / duration);
            yield return null;
        }
        PoseHexButtons(start, targets, progress: 1);
    }

    void PoseHexButtons(List<HexPose> start, List<HexPose> targets, float progress)
    {
        var amount = Curve.SmoothStep(progress);
        for (var i = 0; i < targets.Count; i++)
            HexPose.Lerp(start[i], targets[i], amount).ApplyTo(hexLayer.Children[i]);
    }
}
