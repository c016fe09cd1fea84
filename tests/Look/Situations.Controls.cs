using System.Numerics;
using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows every standard control three times: normal, pressed, and disabled.</summary>
    public static void Controls(HeadlessHost host)
    {
        var canvas = AddBackground();
        for (var column = 0; column < 3; column++)
        {
            var controls = AddControls(canvas, 30 + column * 230);
            host.Step();
            for (var i = 0; i < controls.Count && column == 1; i++)
                host.Touch(i, TouchPhase.Began, HeadlessHost.CenterOf(controls[i].Node));
            if (column == 2)
                controls.ForEach(static c => c.Interactable = false);
        }
        host.Step(0.2);
    }

    /// <summary>Shows a text field with selected text and a button under the mouse.</summary>
    public static void ControlsInUse(HeadlessHost host)
    {
        var canvas = AddBackground();
        var controls = AddControls(canvas, 30);
        host.Step();
        host.Tap(HeadlessHost.CenterOf(controls[5].Node));
        host.PressKey(Key.End);
        host.PressKey(Key.Left, Key.Control, Key.Shift);
        host.MoveTo(HeadlessHost.CenterOf(controls[0].Node));
        host.Step(0.2);
    }

    /// <summary>Shows a text field with more lines than it has room for, some of them selected.</summary>
    public static void ControlsTyping(HeadlessHost host)
    {
        var field = GlassTheme.AddInputField(AddBackground());
        field.Node.Box.PlaceFromTopLeft(30, 24, 300, 86);
        field.IsMultiLine = true;
        field.Label!.Alignment = Alignment.UpperLeft;
        field.Text = string.Join('\n', "Dear support,", "",
            "the ice of my northern sea has melted and now the city of Port Meridian is under water.", "",
            "Could it have its harbor back?");

        host.Step();
        host.Tap("InputField");
        host.PressKey(Key.End, Key.Control);
        for (var i = 0; i < 4; i++)
            host.PressKey(Key.Up, Key.Shift);
        host.Step(0.2);
    }

    /// <summary>Shows an open dropdown list.</summary>
    public static void ControlsDropdown(HeadlessHost host)
    {
        var canvas = AddBackground();
        var controls = AddControls(canvas, 30);
        host.Step();
        host.Tap(HeadlessHost.CenterOf(controls[6].Node));
        host.MoveTo(HeadlessHost.CenterOf(controls[6].Node) + new Vector2(0, 52 * Screen.Width / 720));
        host.Step(0.2);
    }

    static Node AddBackground()
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        var image = Node.View("Background", canvas).Add<Image>();
        image.Node.Box.Fill();
        image.Color = Color.FromBytes(12, 20, 33);
        return canvas;
    }

    static List<Control> AddControls(Node canvas, float x)
    {
        List<Control> controls =
        [
            GlassTheme.AddButton(canvas, "Found a city"),
            GlassTheme.AddToggle(canvas, "Clouds"),
            GlassTheme.AddToggle(canvas, "Sounds"),
            GlassTheme.AddSlider(canvas),
            GlassTheme.AddInputField(canvas, "Name of the city"),
            GlassTheme.AddInputField(canvas),
            GlassTheme.AddDropdown(canvas, "Gentle", "Normal", "Hard", "Hostile"),
        ];
        for (var i = 0; i < controls.Count; i++)
            controls[i].Node.Box.PlaceFromTopLeft(x, 24 + i * 42, 200, 30);
        ((Toggle)controls[2]).IsOn = true;
        ((Slider)controls[3]).Value = 0.5f;
        ((InputField)controls[5]).Text = "Port Meridian";
        return controls;
    }
}
