namespace Verdanova.Engine;

/// <summary>
/// Handles keys that the focused control hasn't handled. If there are several handlers, the one in front is asked first.
/// </summary>
public interface IKeyHandler
{
    /// <summary>
    /// Called once when a key is pressed, no matter how long it is held. Returns true if the key has been handled, so that
    /// nothing else responds to it.
    /// </summary>
    bool KeyPressed(Key key);
}

/// <summary>
/// Keeps track of the control that has the keyboard focus, and gives it each keystroke before anything else can handle it.
/// </summary>
public static class Keyboard
{
    static Control? focus;

    /// <summary>
    /// The paths of the controls that the player has selected with the keyboard, the latest last. They are paths because a screen
    /// has new controls when the player returns to it.
    /// </summary>
    static readonly List<string> selectedPaths = [];

    public static Control? Focus
    {
        get => focus;
        set
        {
            if (focus == value) return;

            var last = focus;
            focus = value;
            NotifyFocusChanged(last, focused: false);
            NotifyFocusChanged(value, focused: true);
        }
    }

    /// <summary>
    /// Whether to show which control has the focus. The player only needs to see this after moving the focus with the Tab key,
    /// not after pressing a control.
    /// </summary>
    internal static bool IsFocusVisible { get; private set; }

    /// <summary>The object to mark with a frame because it has the focus, or null if the focus isn't visible.</summary>
    internal static Node? FocusFrameTarget => IsFocusVisible && focus is { IsActive: true } ? focus.Node : null;

    /// <summary>Gives the focus to a control, and shows the player that it has the focus.</summary>
    public static void Select(Control control)
    {
        IsFocusVisible = true;
        Focus = control;

        var path = GetPath(control.Node);
        selectedPaths.Remove(path);
        selectedPaths.Add(path);
    }

    /// <summary>
    /// Forgets which controls in a view the player has selected. Popups call this when they open, because they look the same each
    /// time, but ask something else.
    /// </summary>
    public static void ForgetSelection(Node view)
    {
        var viewPath = GetPath(view) + "/";
        selectedPaths.RemoveAll(path => path.StartsWith(viewPath, StringComparison.Ordinal));
    }

    internal static void Reset() => selectedPaths.Clear();

    internal static void Step()
    {
        foreach (ref readonly var stroke in Input.KeyStrokes)
        {
            if (Scenes.IsEnding) return;

            if (focus?.OnKeyStroke(stroke) == true)
            {
                Input.Consume(stroke.Key);
            }
            else if (stroke.Key == Key.Tab)
            {
                MoveFocus(stroke.Shift ? -1 : 1);
            }
            else
            {
                var isSimplePress = stroke is { Control: false, Alt: false } && Input.WasPressed(stroke.Key);
                if (isSimplePress && TryHandleKey(stroke.Key))
                    Input.Consume(stroke.Key);
            }
        }
    }

    /// <summary>
    /// Gives the focus to the control that the player has pressed. Removes the focus if they have pressed something that doesn't
    /// take it.
    /// </summary>
    internal static void FocusPressedControl(Graphic? target)
    {
        IsFocusVisible = false;
        Focus = target?.Node.GetInParents<Control>() is { TakesFocus: true, CanInteract: true } control ? control : null;
    }

    static bool TryHandleKey(Key key) =>
        Scenes.FindComponents<IKeyHandler>()
            .FindLast(handler => CanvasGroup.AllowsInteraction(((Component)handler).Node) && handler.KeyPressed(key)) != null;

    static void NotifyFocusChanged(Control? control, bool focused)
    {
        if (!control.Exists()) return;

        control.CallSafely(static (c, focused) => ((Control)c).OnFocusChanged(focused), focused);
        control.UpdateState();
    }

    /// <summary>
    /// Selects the next or previous control. If no control has the focus, for example because a popup has been closed, selects
    /// the control that the player had selected last.
    /// </summary>
    static void MoveFocus(int step)
    {
        var controls = Scenes.FindComponents<Control>()
            .FindAll(static c => c is { HasAction: true, CanInteract: true } && IsReachable(c));
        if (controls.Count == 0) return;

        var current = focus == null ? -1 : controls.IndexOf(focus);
        if (current >= 0)
            Select(controls[(current + step + controls.Count) % controls.Count]);
        else
            Select(FindLastSelected(controls) ?? (step > 0 ? controls[0] : controls[^1]));
    }

    /// <summary>Returns the control that the player had selected last, or null if they haven't selected any of them.</summary>
    static Control? FindLastSelected(List<Control> controls)
    {
        var paths = controls.ConvertAll(static control => GetPath(control.Node));
        var latestPath = selectedPaths.FindLast(paths.Contains);
        return latestPath == null ? null : controls[paths.IndexOf(latestPath)];
    }

    /// <summary>
    /// Returns the names of a node, of all nodes that contain it, and of the scene. Siblings with the same name are numbered,
    /// because many buttons are only called "Button".
    /// </summary>
    static string GetPath(Node node)
    {
        if (node.Parent == null) return $"{Scenes.Active}/{node.Name}";

        var siblingsBefore = node.Parent.Children.TakeWhile(sibling => sibling != node);
        var number = siblingsBefore.Count(sibling => sibling.Name == node.Name);
        return $"{GetPath(node.Parent)}/{node.Name}:{number}";
    }

    /// <summary>
    /// Returns whether the player could tap the control. The Tab key skips controls that are covered by a popup or have scrolled
    /// out of view.
    /// </summary>
    static bool IsReachable(Control control)
    {
        var box = control.Node.Box;
        return Pointer.HitTest(box.ToScreen(box.Size / 2))?.Node.GetInParents<Control>() == control;
    }
}
