using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>The game's button. Its taps are heard.</summary>
public class RKButton : Button
{
    const float Sleep = 1;

    /// <summary>By which the owner tells buttons apart.</summary>
    public int intTag;

    /// <summary>What <see cref="setEnabled"/> was last told.</summary>
    public bool isEnabled = true;

    /// <summary>Transparent parts of the picture take no touches. It counts at the button's start.</summary>
    public bool shouldSetAlphaThreshold;

    /// <summary>A listener for the sound is there already.</summary>
    public bool hasAudioBlip;

    /// <summary>Its taps leave a highlight of the tutorial on the screen.</summary>
    public void InitForTutorial()
    {
        Tapped += static () => UIKit.Blip(false);
        hasAudioBlip = true;
    }

    public void setEnabled(bool yesno)
    {
        isEnabled = Interactable = yesno;
        if (Node.Get<Image>() != null && Node.GetInChildren<Label>() is { } label) label.Color = Color.White;
    }

    /// <summary>Dim for a moment: something harmless may have stood there, and the player's finger be on its way to that.</summary>
    /// <param name="mustBeAimedAt">Where it has come up under the mouse, it stays dim until that moves.</param>
    public void EnableAfterDelay(bool mustBeAimedAt = false)
    {
        setEnabled(false);
        StartCoroutine(Wake(Input.MousePosition));

        IEnumerator Wake(Vector2 mouse)
        {
            yield return Wait.Seconds(Sleep);
            if (mustBeAimedAt) yield return Wait.Until(() => !Pointer.RestsAt(mouse) || !Node.Box.Contains(Node.Box.FromScreen(mouse)));
            setEnabled(true);
        }
    }

    protected override void OnStart()
    {
        if (!hasAudioBlip) Tapped += static () => UIKit.Blip(true);
        hasAudioBlip = true;
        if (shouldSetAlphaThreshold && Node.GetInChildren<Image>() is { } image) image.AlphaThreshold = 0.1f;
    }
}
