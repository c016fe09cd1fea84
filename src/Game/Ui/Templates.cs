namespace Verdanova.Game;

/// <summary>
/// Defines the templates of the game's controls. <see cref="Assets.Instantiate"/> creates a control from the name of its
/// template.
/// </summary>
static partial class Templates
{
    static readonly Color bright = new(1.8f, 1.8f, 1.8f), dim = new(0.55f, 0.55f, 0.55f);

    public static void AddAll()
    {
        AddLists();
        Assets.AddTemplate("QVButtonPrefab", static view =>
        {
            var (button, label) = AddButtonParts(view, "Button_SquareBlue", "Montserrat-Regular");
            var image = view.Get<Image>()!;
            image.Style = ImageStyle.Sliced;
            (label.Node.Box.OffsetMin, label.Node.Box.OffsetMax) = (new(8, 2), new(-8, -2));
            label.BestFitMin = 6;
            button.Transition = Transition.Sprites;
            button.Sprites = new(
                Pressed: Assets.Get<Sprite>("Button_SquareBlue_Highlighted"), Disabled: Assets.Get<Sprite>("Button_SquareGray"));
            button.StateChanged += state =>
            {
                image.TintTo(state == ControlState.Highlighted ? bright : Color.White, 0.1f);
                label.TintTo(state == ControlState.Disabled ? dim : Color.White, 0.1f);
            };
        });
        Assets.AddTemplate("HexButtonPrefab", static view =>
        {
            var (button, label) = AddButtonParts(view, "HexButton", "Montserrat-Light");
            label.IsHitTestVisible = false; // otherwise, taps on the corners around the hexagon would hit the label
            button.Tints = new() { Highlighted = bright, Pressed = bright * bright, Disabled = dim };
        });
        Assets.AddTemplate("ScrollTextViewPrefab", static view =>
        {
            view.AddBox();
            var scroll = ScrollView.AddTo(view, Axis.Vertical);
            scroll.Viewport.Box.OffsetMax = new(-UIKit.BarWidth, 0);
            var content = scroll.Content!;
            content.Add<ViewportMinHeight>();
            var label = content.Add<Label>();
            (label.Font, label.Color) = ("Montserrat-Light", Color.White);
            var window = scroll.Viewport.Get<ClipRect>()!;
            // Fades out the bottom of the text while there is more below, because players overlook the thin scroll bar.
            scroll.Changed += _ =>
                window.Fade = Math.Clamp(scroll.ScrollableSize.Y - scroll.Offset.Y, 0, Math.Min(24, scroll.Viewport.Box.Height / 4));
        });
        Assets.AddTemplate("InputField", static view =>
        {
            view.AddBox();
            GlassTheme.InputField(view).Node.Box.Fill();
        });
        Assets.AddTemplate("SolettaSliderPrefab", static view =>
        {
            view.AddBox();
            GlassTheme.Slider(view).Node.Box.Fill();
        });
        // A vertical slider: a knob in a slot, in front of a scale. Its value increases upward.
        Assets.AddTemplate("FocusSlider", static view =>
        {
            view.AddBox();
            Add("Slider_Scale", view).Node.Box.Fill();
            var slot = Add("Slider_Slot", view);
            slot.Style = ImageStyle.Sliced;
            (slot.Node.Box.AnchorMin, slot.Node.Box.AnchorMax, slot.Node.Box.SizeDelta) = (new(0.5f, 0), new(0.5f, 1), new(10, 0));
            var way = Node.View("Way", view);
            way.Box.Fill();
            (way.Box.OffsetMin, way.Box.OffsetMax) = (new(0, 12), new(0, -12));
            var knob = Add("Slider_Knob", way);
            knob.Node.Box.SizeDelta = new(44, 26);
            var slider = view.Add<Slider>();
            (slider.IsVertical, slider.Handle, slider.Target) = (true, knob.Node, knob);
            slider.Tints = new() { Highlighted = new(1.25f, 1.25f, 1.25f), Pressed = new(1.4f, 1.4f, 1.4f) };

            static Image Add(string sprite, Node parent)
            {
                var image = Node.View(sprite, parent).Add<Image>();
                image.Sprite = Assets.Get<Sprite>(sprite);
                return image;
            }
        });
        Assets.AddTemplate("TranslucentImage", static view =>
        {
            view.AddBox();
            var image = view.Add<Image>();
            (image.Material, image.Color) = (Assets.Get<Engine.Material>("Blur_Material"), Color.Black.WithAlpha(0.25f));
        });
    }

    static (RKButton, Label) AddButtonParts(Node view, string sprite, string font)
    {
        view.AddBox();
        view.Add<Image>().Sprite = Assets.Get<Sprite>(sprite);
        var label = Node.View("Text", view).Add<Label>();
        label.Node.Box.Fill();
        (label.Font, label.Color, label.Alignment, label.LetterSpacing) = (font, Color.White, Alignment.MiddleCenter, 6);
        (label.BestFit, label.Size, label.BestFitMax) = (true, 20, 20);
        return (view.Add<RKButton>(), label);
    }
}

/// <summary>What scrolls is at least as high as the window that it is seen through: a short text can stand in its middle.</summary>
sealed class ViewportMinHeight : Component, IMeasurable
{
    public float PreferredWidth => -1;
    public float PreferredHeight => Node.Parent!.Box.Height;
}
