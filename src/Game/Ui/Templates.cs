namespace Verdanova.Game;

/// <summary>
/// Defines the templates of the game's controls. <see cref="Assets.Instantiate"/> creates a control from the name of its
/// template.
/// </summary>
static partial class Templates
{
    static readonly Color bright = new(1.8f, 1.8f, 1.8f);
    static readonly Color dim = new(0.55f, 0.55f, 0.55f);

    public static void AddAll()
    {
        AddLists();
        Assets.AddTemplate("QVButtonPrefab", BuildButton);
        Assets.AddTemplate("HexButtonPrefab", BuildHexButton);
        Assets.AddTemplate("ScrollTextViewPrefab", BuildScrollingText);
        Assets.AddTemplate("InputField", static view =>
        {
            view.AddBox();
            GlassTheme.AddInputField(view).Node.Box.Fill();
        });
        Assets.AddTemplate("SolettaSliderPrefab", static view =>
        {
            view.AddBox();
            GlassTheme.AddSlider(view).Node.Box.Fill();
        });
        Assets.AddTemplate("FocusSlider", BuildFocusSlider);
        Assets.AddTemplate("TranslucentImage", static view =>
        {
            view.AddBox();
            var image = view.Add<Image>();
            image.Material = Assets.Get<Engine.Material>("Blur_Material");
            image.Color = Color.Black.WithAlpha(0.25f);
        });
    }

    static void BuildButton(Node view)
    {
        view.AddBox();
        var image = AddBackground(view, "Button_SquareBlue");
        image.Style = ImageStyle.Sliced;

        var label = AddButtonText(view, "Montserrat-Regular");
        label.Node.Box.OffsetMin = new(8, 2);
        label.Node.Box.OffsetMax = new(-8, -2);
        label.BestFitMin = 6;

        var button = view.Add<RKButton>();
        button.Transition = Transition.Sprites;
        button.Sprites = new(
            Pressed: Assets.Get<Sprite>("Button_SquareBlue_Highlighted"), Disabled: Assets.Get<Sprite>("Button_SquareGray"));
        button.StateChanged += state =>
        {
            const float FadeTime = 0.1f;
            image.TintTo(state == ControlState.Highlighted ? bright : Color.White, FadeTime);
            label.TintTo(state == ControlState.Disabled ? dim : Color.White, FadeTime);
        };
    }

    static void BuildHexButton(Node view)
    {
        view.AddBox();
        AddBackground(view, "HexButton");
        var label = AddButtonText(view, "Montserrat-Light");
        label.IsHitTestVisible = false; // otherwise, taps on the corners around the hexagon would hit the label
        var button = view.Add<RKButton>();
        button.Tints = new() { Highlighted = bright, Pressed = bright * bright, Disabled = dim };
    }

    static void BuildScrollingText(Node view)
    {
        const float MaxFadeHeight = 24;
        view.AddBox();
        var scroll = ScrollView.AddTo(view, Axis.Vertical);
        var viewport = scroll.Viewport;
        viewport.Box.OffsetMax = new(-UIKit.ScrollBarWidth, 0);

        var content = scroll.Content!;
        content.Add<ViewportMinHeight>();
        var label = content.Add<Label>();
        label.Font = "Montserrat-Light";
        label.Color = Color.White;

        // Fades out the bottom of the text while there is more below, because players overlook the thin scroll bar.
        var clip = viewport.Get<ClipRect>()!;
        scroll.Changed += _ =>
        {
            var heightBelow = scroll.ScrollableSize.Y - scroll.Offset.Y;
            clip.Fade = Math.Clamp(heightBelow, 0, Math.Min(MaxFadeHeight, viewport.Box.Height / 4));
        };
    }

    /// <summary>Builds a vertical slider: a knob in a slot, in front of a scale. Its value increases upward.</summary>
    static void BuildFocusSlider(Node view)
    {
        view.AddBox();
        AddImage("Slider_Scale", view).Node.Box.Fill();

        var slot = AddImage("Slider_Slot", view);
        slot.Style = ImageStyle.Sliced;
        slot.Node.Box.AnchorMin = new(0.5f, 0);
        slot.Node.Box.AnchorMax = new(0.5f, 1);
        slot.Node.Box.SizeDelta = new(10, 0);

        var track = Node.View("Way", view); // the part of the slot in which the knob moves
        track.Box.Fill();
        track.Box.OffsetMin = new(0, 12);
        track.Box.OffsetMax = new(0, -12);
        var knob = AddImage("Slider_Knob", track);
        knob.Node.Box.SizeDelta = new(44, 26);

        var slider = view.Add<Slider>();
        slider.IsVertical = true;
        slider.Handle = knob.Node;
        slider.Target = knob;
        slider.Tints = new() { Highlighted = new(1.25f, 1.25f, 1.25f), Pressed = new(1.4f, 1.4f, 1.4f) };
    }

    static Image AddBackground(Node view, string sprite)
    {
        var image = view.Add<Image>();
        image.Sprite = Assets.Get<Sprite>(sprite);
        return image;
    }

    /// <summary>Adds a text that fills a button, and shrinks if it's too long.</summary>
    static Label AddButtonText(Node button, string font)
    {
        const float FontSize = 20;
        var label = Node.View("Text", button).Add<Label>();
        label.Node.Box.Fill();
        label.Font = font;
        label.Color = Color.White;
        label.Alignment = Alignment.MiddleCenter;
        label.LetterSpacing = 6;
        label.BestFit = true;
        label.Size = FontSize;
        label.BestFitMax = FontSize;
        return label;
    }

    /// <summary>Adds a view that is named after the sprite it shows.</summary>
    static Image AddImage(string sprite, Node parent) => AddBackground(Node.View(sprite, parent), sprite);
}

/// <summary>Makes the content of a scroll view at least as high as its viewport, so that a short text can be centered.</summary>
sealed class ViewportMinHeight : Component, IMeasurable
{
    public float PreferredWidth => -1; // not measured
    public float PreferredHeight => Node.Parent!.Box.Height;
}
