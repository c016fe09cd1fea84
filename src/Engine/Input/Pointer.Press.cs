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
        readonly List<Component> pressed = [], dragged = [], tapped = [], released = [];
        double since = double.NegativeInfinity;

        // The graphics under the last press, starting with the topmost one, and the scene in which it happened. They are used to
        // check whether the second tap of a double tap hits the same target.
        readonly List<Graphic> found = [];
        string scene = "";

        public PointerEvent Event { get; } = new();
        public bool IsDown { get; private set; }
        public int? Finger { get; set; }

        public void MoveTo(Vector2 position)
        {
            Event.Delta = position - Event.Position;
            Event.Position = position;
            if (!IsDown) return;
            for (var i = dragged.Count - 1; i >= 0; i--)
            {
                if (!dragged[i].IsActive)
                    StopDrag(i);
            }

            var begins = !Event.IsDrag && dragged.Count > 0 && HasMoved(Event.IsFinger ? FingerSlack : MouseSlack);
            if (begins)
            {
                var nearest = dragged[0].Node;
                begins = Find<IDragHandler>(nearest, dragged, Event, static (t, e) => t.WantsDrag(e));
                // If no component wants this drag, the press continues. It can still become a drag in another direction.
                if (!begins)
                    Gather<IDragHandler>(nearest, dragged);
            }
            if (begins)
            {
                Event.IsDrag = true;
                since = double.NegativeInfinity;
            }
            // The press ends for components that have become inactive. When a drag begins, the press also ends for all objects
            // except the dragged one.
            for (var i = pressed.Count - 1; i >= 0; i--)
            {
                if (!pressed[i].IsActive || begins && pressed[i].Node != dragged[0].Node)
                    StopPress(i);
            }
            if (begins)
                Tell(dragged, Event, static (c, e) => ((IDragHandler)c).DragBegan(e));
            if (Event.IsDrag && Event.Delta != Vector2.Zero)
                Tell(dragged, Event, static (c, e) => ((IDragHandler)c).Dragged(e));
        }

        public void Begin(Graphic? target)
        {
            var follows = Time.SinceStart - since < TapPause && !HasMoved(TapDistance);
            var isMeant = !follows || IsSameTarget(target);
            if (isMeant)
            {
                since = Time.SinceStart;
                scene = Scenes.Active;
                found.Clear();
                Find(Event.Position, found, all: true);
            }
            IsDown = true;
            Event.Taps = follows ? Event.Taps + 1 : 1;
            Event.IsFinger = Finger != null;
            Event.Delta = Vector2.Zero;
            Event.IsDrag = false;
            Event.PressPosition = Event.Position;
            Event.Target = target;
            Gather<IDragHandler>(target?.Node, dragged);
            foreach (var component in dragged)
                Event.IsDrag |= ((IDragHandler)component).StartsDragOnPress(Event);
            if (Event.IsDrag)
            {
                Tell(dragged, Event, static (c, e) => ((IDragHandler)c).DragBegan(e));
                return;
            }
            Gather<IPressHandler>(isMeant ? target?.Node : null, pressed);
            Gather<ITapHandler>(isMeant ? target?.Node : null, tapped);
            Keyboard.Press(target);
            Tell(pressed, Event, static (c, e) => ((IPressHandler)c).PointerDown(e));
        }

        public void End(bool mayTap = true)
        {
            if (!IsDown) return;
            IsDown = false;
            while (pressed.Count > 0)
                StopPress(pressed.Count - 1);
            while (dragged.Count > 0)
                StopDrag(dragged.Count - 1);
            if (!mayTap || Event.IsDrag || tapped.Count == 0 || Scenes.IsEnding) return;

            // A tap only counts if it ends on the object on which it began, and nothing has covered that object in the meantime.
            var end = Gather<ITapHandler>(HitTest(Event.Position)?.Node, released);
            foreach (var component in tapped)
            {
                if (component.IsActive && component.Node == end)
                    Tell(component, Event, static (c, e) => ((ITapHandler)c).Tapped(e));
            }
        }

        public void Forget()
        {
            IsDown = false;
            since = double.NegativeInfinity;
            pressed.Clear();
            dragged.Clear();
            tapped.Clear();
        }

        /// <summary>
        /// Returns whether the second tap of a double tap is meant for the target that it hits. It isn't if the first tap has
        /// opened another screen, if the target has only begun to fade in, or if the target was covered by something that the
        /// first tap has removed.
        /// </summary>
        bool IsSameTarget(Graphic? target)
        {
            if (scene != Scenes.Active) return false;
            if (target == null || !found.Contains(target)) return CanvasGroup.IsSeen(target?.Node);
            return target == found[0] || HitTestAll(Event.PressPosition).Contains(found[0]);
        }

        void StopPress(int i)
        {
            var component = pressed[i];
            pressed.RemoveAt(i);
            Tell(component, Event, static (c, e) => ((IPressHandler)c).PointerUp(e));
        }

        void StopDrag(int i)
        {
            var component = dragged[i];
            dragged.RemoveAt(i);
            if (Event.IsDrag)
                Tell(component, Event, static (c, e) => ((IDragHandler)c).DragEnded(e));
        }

        bool HasMoved(float inches) => Vector2.Distance(Event.Position, Event.PressPosition) > inches * Screen.Dpi;
    }
}
