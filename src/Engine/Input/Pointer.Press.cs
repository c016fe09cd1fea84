using System.Numerics;

namespace Verdanova.Engine;

public static partial class Pointer
{
    /// <summary>One finger, or the mouse with its left button.</summary>
    sealed class Press
    {
        // A hand is never quite still: inches that it may move in a tap, and what makes two taps a double one.
        internal const float MouseSlack = 0.06f;
        const float FingerSlack = 0.1f, TapDistance = 0.15f, TapPause = 0.4f;

        // Whom the press may be for, found when it begins.
        readonly List<Component> pressed = [], dragged = [], tapped = [], released = [];
        double since = double.NegativeInfinity;

        // What the last press found at its place, the topmost first, and on which screen.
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
                if (!dragged[i].IsActive) StopDrag(i);

            var begins = !Event.IsDrag && dragged.Count > 0 && HasMoved(Event.IsFinger ? FingerSlack : MouseSlack);
            if (begins)
            {
                var nearest = dragged[0].Node;
                begins = Find<IDragHandler>(nearest, dragged, Event, static (t, e) => t.WantsDrag(e));
                // What nobody wants goes on as a press; it may still turn another way.
                if (!begins) Gather<IDragHandler>(nearest, dragged);
            }
            if (begins)
            {
                Event.IsDrag = true;
                since = double.NegativeInfinity;
            }
            // A drag ends the press of everything but the object that is dragged.
            for (var i = pressed.Count - 1; i >= 0; i--)
                if (!pressed[i].IsActive || begins && pressed[i].Node != dragged[0].Node) StopPress(i);
            if (begins) Tell(dragged, Event, static (c, e) => ((IDragHandler)c).DragBegan(e));
            if (Event.IsDrag && Event.Delta != Vector2.Zero) Tell(dragged, Event, static (c, e) => ((IDragHandler)c).Dragged(e));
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
            foreach (var component in dragged) Event.IsDrag |= ((IDragHandler)component).StartsDragOnPress(Event);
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
            while (pressed.Count > 0) StopPress(pressed.Count - 1);
            while (dragged.Count > 0) StopDrag(dragged.Count - 1);
            if (!mayTap || Event.IsDrag || tapped.Count == 0 || Scenes.IsEnding) return;

            // The tap counts when it ends where it began, with nothing new in between.
            var end = Gather<ITapHandler>(HitTest(Event.Position)?.Node, released);
            foreach (var component in tapped)
                if (component.IsActive && component.Node == end) Tell(component, Event, static (c, e) => ((ITapHandler)c).Tapped(e));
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
        /// The second half of a double click isn't for what the first half has brought or uncovered: another screen, a popup that only
        /// begins to show, or what lay under one that has gone.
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
            if (Event.IsDrag) Tell(component, Event, static (c, e) => ((IDragHandler)c).DragEnded(e));
        }

        bool HasMoved(float inches) => Vector2.Distance(Event.Position, Event.PressPosition) > inches * Screen.Dpi;
    }
}
