using System.Numerics;

namespace Verdanova.Engine;

public static partial class Pointer
{
    /// <summary>Tracks one finger, or the mouse and its left button.</summary>
    sealed class Press
    {
        // Hands are never perfectly still, so a press only becomes a drag when it has moved by more than MouseSlack or
        // FingerSlack inches. A second tap within TapDistance inches and TapPause seconds makes a double tap.
        internal const float MouseSlack = 0.06f;
        const float FingerSlack = 0.1f, TapDistance = 0.15f, TapPause = 0.4f;

        // The components that can handle the press, a drag, or a tap. They are found when the press begins, except for the last
        // list, which is filled when the press ends.
        readonly List<Component> pressHandlers = [], dragHandlers = [], tapHandlers = [], releaseHandlers = [];
        double lastPressTime = double.NegativeInfinity;

        // The graphics under the last press, starting with the topmost one, and the scene in which it happened. They are used to
        // check whether the second tap of a double tap hits the same target.
        readonly List<Graphic> pressedGraphics = [];
        string pressedScene = "";

        public PointerEvent Event { get; } = new();
        public bool IsDown { get; private set; }
        public int? Finger { get; set; }

        public void MoveTo(Vector2 position)
        {
            Event.Delta = position - Event.Position;
            Event.Position = position;
            if (!IsDown) return;

            for (var i = dragHandlers.Count - 1; i >= 0; i--)
            {
                if (!dragHandlers[i].IsActive)
                    EndDrag(i);
            }

            var canBecomeDrag = !Event.IsDrag && dragHandlers.Count > 0 && HasMoved(Event.IsFinger ? FingerSlack : MouseSlack);
            var dragBegins = canBecomeDrag && TryFindWillingDragHandlers();
            if (dragBegins)
            {
                Event.IsDrag = true;
                lastPressTime = double.NegativeInfinity;
            }

            // The press ends for components that have become inactive. When a drag begins, the press also ends for all objects
            // except the dragged one.
            for (var i = pressHandlers.Count - 1; i >= 0; i--)
            {
                if (!pressHandlers[i].IsActive || dragBegins && pressHandlers[i].Node != dragHandlers[0].Node)
                    EndPress(i);
            }

            if (dragBegins)
                Notify(dragHandlers, Event, static (c, e) => ((IDragHandler)c).DragBegan(e));
            if (Event.IsDrag && Event.Delta != Vector2.Zero)
                Notify(dragHandlers, Event, static (c, e) => ((IDragHandler)c).Dragged(e));
        }

        /// <summary>
        /// Finds the components that handle a drag in the direction in which the pointer has moved. If there are none, returns
        /// false and keeps the current handlers, because the press can still become a drag in another direction.
        /// </summary>
        bool TryFindWillingDragHandlers()
        {
            var nearest = dragHandlers[0].Node;
            if (TryFindWillingHandlers<IDragHandler>(nearest, dragHandlers, Event, static (h, e) => h.WantsDrag(e))) return true;

            FindHandlers<IDragHandler>(nearest, dragHandlers);
            return false;
        }

        public void Begin(Graphic? target)
        {
            var isRepeated = Time.SinceStart - lastPressTime < TapPause && !HasMoved(TapDistance);
            var isIntended = !isRepeated || IsSameTarget(target);
            if (isIntended)
            {
                lastPressTime = Time.SinceStart;
                pressedScene = Scenes.Active;
                pressedGraphics.Clear();
                CollectHits(Event.Position, pressedGraphics, all: true);
            }

            IsDown = true;
            Event.Taps = isRepeated ? Event.Taps + 1 : 1;
            Event.IsFinger = Finger != null;
            Event.Delta = Vector2.Zero;
            Event.IsDrag = false;
            Event.PressPosition = Event.Position;
            Event.Target = target;

            FindHandlers<IDragHandler>(target?.Node, dragHandlers);
            foreach (var component in dragHandlers)
                Event.IsDrag |= ((IDragHandler)component).StartsDragOnPress(Event);
            if (Event.IsDrag)
            {
                Notify(dragHandlers, Event, static (c, e) => ((IDragHandler)c).DragBegan(e));
                return;
            }

            var pressedNode = isIntended ? target?.Node : null;
            FindHandlers<IPressHandler>(pressedNode, pressHandlers);
            FindHandlers<ITapHandler>(pressedNode, tapHandlers);
            Keyboard.FocusPressedControl(target);
            Notify(pressHandlers, Event, static (c, e) => ((IPressHandler)c).PointerDown(e));
        }

        public void End(bool canTap = true)
        {
            if (!IsDown) return;

            IsDown = false;
            while (pressHandlers.Count > 0)
                EndPress(pressHandlers.Count - 1);
            while (dragHandlers.Count > 0)
                EndDrag(dragHandlers.Count - 1);
            if (!canTap || Event.IsDrag || tapHandlers.Count == 0 || Scenes.IsEnding) return;

            // A tap only counts if it ends on the object on which it began, and nothing has covered that object in the meantime.
            var end = FindHandlers<ITapHandler>(HitTest(Event.Position)?.Node, releaseHandlers);
            foreach (var component in tapHandlers)
            {
                if (component.IsActive && component.Node == end)
                    Notify(component, Event, static (c, e) => ((ITapHandler)c).Tapped(e));
            }
        }

        public void Reset()
        {
            IsDown = false;
            lastPressTime = double.NegativeInfinity;
            pressHandlers.Clear();
            dragHandlers.Clear();
            tapHandlers.Clear();
        }

        /// <summary>
        /// Returns whether the second tap of a double tap is meant for the target that it hits. It isn't if the first tap has
        /// opened another screen, if the target has only begun to fade in, or if the target was covered by something that the
        /// first tap has removed.
        /// </summary>
        bool IsSameTarget(Graphic? target)
        {
            if (pressedScene != Scenes.Active) return false;
            if (target == null || !pressedGraphics.Contains(target)) return CanvasGroup.IsVisible(target?.Node);
            return target == pressedGraphics[0] || HitTestAll(Event.PressPosition).Contains(pressedGraphics[0]);
        }

        void EndPress(int i)
        {
            var component = pressHandlers[i];
            pressHandlers.RemoveAt(i);
            Notify(component, Event, static (c, e) => ((IPressHandler)c).PointerUp(e));
        }

        void EndDrag(int i)
        {
            var component = dragHandlers[i];
            dragHandlers.RemoveAt(i);
            if (Event.IsDrag)
                Notify(component, Event, static (c, e) => ((IDragHandler)c).DragEnded(e));
        }

        bool HasMoved(float inches) => Vector2.Distance(Event.Position, Event.PressPosition) > inches * Screen.Dpi;
    }
}
