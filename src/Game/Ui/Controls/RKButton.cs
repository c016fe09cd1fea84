using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>The game's button, which makes a sound when it is tapped.</summary>
public class RKButton : Button
{
    /// <summary>The time for which <see cref="EnableAfterDelay"/> disables the button, in seconds.</summary>
    const float EnableDelay = 1;

    /// <summary>A number by which the owner can tell its buttons apart.</summary>
    public int intTag;

    /// <summary>The value that was last passed to <see cref="setEnabled"/>.</summary>
    public bool isEnabled = true;

    /// <summary>Whether touches pass through the transparent parts of the image. Has to be set before the first frame.</summary>
    public bool shouldSetAlphaThreshold;

    /// <summary>
    /// Whether the tap sound has already been set up. To make a button silent, set this to true before the first frame.
    /// </summary>
    public bool hasAudioBlip;

    /// <summary>
    /// Makes taps on this button leave the tutorial's message and highlight on the screen. Other buttons remove them.
    /// </summary>
    public void InitForTutorial()
    {
        Tapped += static () => UIKit.PlayTapSound(endsLesson: false);
        hasAudioBlip = true;
    }

    public void setEnabled(bool shouldBeEnabled)
    {
        isEnabled = shouldBeEnabled;
        Interactable = shouldBeEnabled;
        if (Node.Get<Image>() != null && Node.GetInChildren<Label>() is { } label)
            label.Color = Color.White;
    }

    /// <summary>
    /// Disables the button for a second, because the player may have been about to tap something harmless in the same place.
    /// </summary>
    /// <param name="mustBeAimedAt">
    /// Whether a button that appears under the mouse also stays disabled until the mouse moves.
    /// </param>
    public void EnableAfterDelay(bool mustBeAimedAt = false)
    {
        setEnabled(false);
        StartCoroutine(EnableLater(mustBeAimedAt, Input.MousePosition));
    }

    protected override void OnStart()
    {
        if (!hasAudioBlip)
            Tapped += static () => UIKit.PlayTapSound(endsLesson: true);
        hasAudioBlip = true;
        if (shouldSetAlphaThreshold && Node.GetInChildren<Image>() is { } image)
            image.AlphaThreshold = 0.1f;
    }

    IEnumerator EnableLater(bool mustBeAimedAt, Vector2 mousePosition)
    {
        yield return Wait.Seconds(EnableDelay);
        if (mustBeAimedAt)
            yield return Wait.Until(() => !IsMouseRestingOnButton(mousePosition));
        setEnabled(true);
    }

    /// <summary>Returns whether the mouse is still at a position, and the position is on the button.</summary>
    bool IsMouseRestingOnButton(Vector2 position) =>
        Pointer.RestsAt(position) && Node.Box.Contains(Node.Box.FromScreen(position));
}
