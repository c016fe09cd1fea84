using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>
    /// Shows the controls that <see cref="Palette"/> creates. One of the three buttons is pressed, and one is
    /// disabled. One of the three segments is selected.
    /// </summary>
    public static void PaletteControls(HeadlessHost host)
    {
        AddSafeArea();
        var confirm = QVLocalization.stringForKey("Confirm");
        var cancel = QVLocalization.stringForKey("Cancel");
        List<Button> buttons = [.. Enumerable.Range(0, 3)
            .Select(i => Palette.AddButton(20 + i * 110, 355, 100, 30, null, cancel))];
        buttons[2].Interactable = false;
        Palette.AddButton(350, 355, 100, 30, null, confirm, includeBackground: false);
        for (var i = 0; i < 3; i++)
            Palette.AddButton(20 + i * 50, 310, 40, 34, null, Assets.Get<Sprite>($"Zone_{i}"));

        var segments = Palette.AddSegmentedControl(180, 312, 270, 30, null);
        foreach (var title in new[] { "Mars", "Venus", "Lethe" })
            segments.AddButton(QVLocalization.stringForKey(title));
        segments.SetIndex(1);

        Palette.AddToggle(20, 265, 100, 30).IsOn = true;
        Palette.AddToggle(130, 265, 100, 30);
        Palette.AddInputField(240, 265, 210, 30);
        Palette.AddInputField(240, 225, 210, 30).Text = "Port Meridian by the northern sea, below the great dunes";
        Palette.AddSlider(20, 225, 210, 30).Value = 0.4f;
        Palette.AddProgressBar(20, 200, 210, 8, 0.6f);
        Palette.AddCountDownProgressBar(240, 200, 210, 8, Time.Now.AddSeconds(-30), 90);
        Palette.AddCountdownLabel(20, 165, 210, 24, null, 108000);

        var count = Palette.AddCountingLabel(240, 165, 210, 24, null, 108000, "@value");
        count.Alignment = Alignment.MiddleCenter;
        count.currentValue = 64800;
        count.SetToBestFit();

        for (var i = 0; i < 3; i++)
        {
            var ring = Palette.AddProgressBar(20 + i * 80, 80, 70, 70, 0.3f * (i + 1), fillMethod: FillDirection.Clockwise);
            if (i == 1)
                ring.AddIcon("Zone_4");
            else
                ring.AddLabel($"{30 * (i + 1)} %");
        }

        var panel = GlassTheme.AddPanel("Panel", Palette.GetSafeArea());
        Palette.SetToRect(new(470, 225, 230, 160), panel);
        Palette.AddSimpleScrollView(10, 10, 210, 140, panel,
            QVLocalization.stringForKey("We're sorry, but you seem to be unable to connect to the internet.  Please check your connection and your parental control settings, and try again."));

        host.Step();
        host.PressMouse(HeadlessHost.CenterOf(buttons[1].Node));
        host.Step(0.2);
    }

    /// <summary>
    /// Shows three popups: one with a picture and two answers, one with a text field, and one that can show several messages.
    /// </summary>
    public static void PalettePopups(HeadlessHost host)
    {
        AddSafeArea();
        var text = QVLocalization.stringForKey("Are you sure you want to change the in-game language?");
        var question = Palette.AddPopup(20, 200, 330, 180, null, QVLocalization.stringForKey("Connect"), text, "Faction_2");
        foreach (var answer in new[] { "Cancel", "Confirm" })
            question.AddButton(QVLocalization.stringForKey(answer));

        var name = Palette.AddPopup(370, 200, 330, 180, null, QVLocalization.stringForKey("Mars"), text);
        name.AddInputField("Port Meridian");
        name.AddButton(QVLocalization.stringForKey("Confirm"), changeButtonSize: false);
        Palette.AddMultipleMessagePopup(195, 40, 330, 100, "", [text], "FactionCharacter_1_cropped");
        host.Step(1);
    }

    /// <summary>Shows the samples of <see cref="Palette"/> side by side, each on a small screen of its own.</summary>
    public static void PaletteSamples(HeadlessHost host)
    {
        const int Columns = 4;
        Action<Node>[] samples =
        [
            Add<Button1ViewController>, Add<TextViewController>, Add<ImageViewController>, Add<InputFieldViewController>,
            Add<PopupsViewController>, Add<MultipleMessagePopupViewController>, Add<ProgressBarViewController>,
            Add<ScrollViewViewController>, Add<EnumPosotioningViewController>, Add<UIAnimationViewController>,
            Add<CountDownTimerViewController>, Add<GridLayoutViewController>, Add<TablesViewControllerDemo>,
        ];
        Palette.instance.isDebug = true;
        AddSafeArea().Parent!.Name = "Sky";
        for (var i = 0; i < samples.Length; i++)
        {
            var canvas = AddSafeArea().Parent!;
            canvas.Add<ClipRect>();
            canvas.LocalScale /= Columns * 1.02f;
            canvas.Box.Position = Screen.Size * new Vector2(i % Columns + 0.5f, Columns - i / Columns - 0.5f) / Columns;
            samples[i](new Node("Sample"));
            host.Step();
            Palette.AddEmpty(0, 0, canvas.Box.Width, canvas.Box.Height, canvas).AddOutline();
            canvas.Name = "Shown"; // so that the next sample gets a canvas of its own
        }
        host.Step(1);

        static void Add<T>(Node node) where T : Component, new() => node.Add<T>();
    }

    /// <summary>Shows the only sample that needs the stage: a ship that flies along a path.</summary>
    public static void PaletteSampleFlight(HeadlessHost host)
    {
        new Node("Main Camera").Add<Camera>().FieldOfView = 16;
        var sky = new Node("Background Image") { Position = new(0, 0, 100), LocalScale = new(4) };
        sky.Add<StageSprite>().Sprite = Assets.Get<Sprite>("Background Image");
        new Node("Main light").Add<Light>().Node.WorldAngles = new(35, 40, 0);
        new Node("Sample").Add<ViewController>();
        host.Step(2);
    }
}
