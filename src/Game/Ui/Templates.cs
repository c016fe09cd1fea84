namespace Verdanova.Game;

/// <summary>Controls that are made by copying, by the names of their templates. Each has one text below it.</summary>
static class Templates
{
    static readonly Color bright = new(1.8f, 1.8f, 1.8f), dim = new(0.55f, 0.55f, 0.55f);

    public static void AddAll()
    {
        Assets.AddTemplate("QVButtonPrefab", static view =>
        {
            var (button, label) = Furnish(view, "Button_SquareBlue", "Montserrat-Regular");
            var image = view.Get<Image>()!;
            image.Style = ImageStyle.Sliced;
            (label.Node.Box.OffsetMin, label.Node.Box.OffsetMax) = (new(8, 0), new(-8, 0));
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
            var (button, _) = Furnish(view, "HexButton", "Montserrat-Light");
            button.Tints = new() { Highlighted = bright, Pressed = bright * bright, Disabled = dim };
        });
    }

    static (RKButton, Label) Furnish(Node view, string sprite, string font)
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
