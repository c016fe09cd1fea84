using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Types out messages one after another. A tap completes the current message, and another tap starts the next one.
/// </summary>
public sealed class MultipleMessages : Component
{
    public string[] messages = [];

    /// <summary>The index of the next message, not of the one that is being shown.</summary>
    public int currentMessage;
    public int lettersPerFrame = 3;

    /// <summary>The part of the current message that has been typed out so far.</summary>
    public string txt = "";
    public bool hasFinishedTyping = true;

    Label label = null!;
    Action layOutMessage = null!;
    Action completed = null!;

    /// <summary>Whether the last message has been typed to its end.</summary>
    public bool HasShownAll => hasFinishedTyping && currentMessage >= messages.Length;

    /// <summary>Starts to type the first message.</summary>
    /// <param name="layOutMessage">
    /// Called before each message is typed, while the label contains all of it, to adjust the size and position of the label.
    /// </param>
    /// <param name="completed">Called when the last message is complete.</param>
    public void Begin(Label label, IEnumerable<string> messages, Action layOutMessage, Action completed)
    {
        this.label = label;
        this.messages = [.. messages];
        this.layOutMessage = layOutMessage;
        this.completed = completed;
        messageTapped();
    }

    /// <summary>Completes the current message or, if it is complete, starts the next one.</summary>
    public void messageTapped()
    {
        if (!hasFinishedTyping)
        {
            FinishTyping();
        }
        else if (currentMessage < messages.Length)
        {
            var message = messages[currentMessage];
            currentMessage++;
            StartCoroutine(PlayText(message));
        }
    }

    IEnumerator PlayText(string message)
    {
        hasFinishedTyping = false;
        txt = "";
        label.Text = message; // all of it, so that the layout fits the complete message
        layOutMessage();

        do
        {
            var length = Math.Min(txt.Length + lettersPerFrame, message.Length);
            txt = message[..length];
            label.Text = txt;
            yield return null;
        } while (txt.Length < message.Length);
        FinishTyping();
    }

    void FinishTyping()
    {
        StopCoroutine(nameof(PlayText));
        hasFinishedTyping = true;
        label.Text = messages[currentMessage - 1];
        if (HasShownAll)
            completed();
    }
}
