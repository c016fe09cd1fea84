namespace Verdanova.Engine;

/// <summary>Answers keys that no control with the focus wants. What is in front is asked first.</summary>
public interface IKeyHandler
{
    /// <summary>A key has gone down; once, however long it is held. True when nobody else is to see it.</summary>
    bool KeyPressed(Key key);
}

/// <summary>Knows which control the keyboard speaks to, and hands it what is typed before anybody else can answer it.</summary>
public static class Keyboard
{
    static Control? focus;

    public static Control? Focus
    {
        get => focus;
        set
        {
            if (focus == value) return;
            var last = focus;
            focus = value;
            Tell(last, focused: false);
            Tell(value, focused: true);
        }
    }

    /// <summary>The player finds the way with the Tab key and has to see where the focus is; a press needs no such help.</summary>
    internal static bool IsFocusVisible { get; private set; }

    /// <summary>What the player has to see of it.</summary>
    internal static Node? FocusFrameTarget => IsFocusVisible && focus is { IsActive: true } ? focus.Node : null;

    internal static void Step()
    {
        foreach (ref readonly var stroke in Input.KeyStrokes)
            if (Scenes.IsEnding) return;
            else if (focus?.OnKeyStroke(stroke) == true) Input.Consume(stroke.Key);
            else if (stroke.Key == Key.Tab) Move(stroke.Shift ? -1 : 1);
            else if (stroke is { Control: false, Alt: false } && Input.WasPressed(stroke.Key) && Ask(stroke.Key)) Input.Consume(stroke.Key);
    }

    /// <summary>A press gives the focus to the control that it is on, or takes it away.</summary>
    internal static void Press(Graphic? target)
    {
        IsFocusVisible = false;
        Focus = target?.Node.GetInParents<Control>() is { TakesFocus: true, CanInteract: true } control ? control : null;
    }

    static bool Ask(Key key) =>
        Scenes.FindComponents<IKeyHandler>().FindLast(taker => CanvasGroup.AllowsInteraction(((Component)taker).Node) && taker.KeyPressed(key)) != null;

    static void Tell(Control? control, bool focused)
    {
        if (!control.Exists()) return;
        control.Guard(static (c, focused) => ((Control)c).OnFocusChanged(focused), focused);
        control.ShowState();
    }

    static void Move(int step)
    {
        var controls = Scenes.FindComponents<Control>().FindAll(static c => c is { HasAction: true, CanInteract: true } && IsReachable(c));
        if (controls.Count == 0) return;
        IsFocusVisible = true;
        var now = focus == null ? -1 : controls.IndexOf(focus);
        Focus = controls[now < 0 ? step < 0 ? controls.Count - 1 : 0 : (now + step + controls.Count) % controls.Count];
    }

    /// <summary>What a popup covers or a list has scrolled away cannot be used with the keyboard either.</summary>
    static bool IsReachable(Control control)
    {
        var box = control.Node.Box;
        return Pointer.HitTest(box.ToScreen(box.Size / 2))?.Node.GetInParents<Control>() == control;
    }
}
