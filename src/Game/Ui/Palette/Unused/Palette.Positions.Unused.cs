namespace Verdanova.Game;

public sealed partial class Palette
{
    public static Node AddEmpty(string? name = null, Node? parent = null) => AddEmpty(ScreenPosition.Fill, parent, name);

    public static Node AddEmpty(ScreenPosition position, Node? parent = null, string? name = null) =>
        AddAtPosition(position, parent, (x, y, width, height, view) => AddEmpty(x, y, width, height, view, name));

    public static Button AddButton(
        ScreenPosition position, Node? parent = null, Sprite? sprite = null, string? buttonName = null,
        bool includeBackground = true) =>
        AddAtPosition(position, parent, (x, y, width, height, view) =>
            AddButton(x, y, width, height, view, sprite, buttonName, includeBackground));

    public static Image AddImage(
        ScreenPosition position, Node? parent = null, string imageName = "", bool preserveAspect = true) =>
        AddImage(position, LoadSprite(imageName), parent, preserveAspect);

    public static Image AddImage(
        ScreenPosition screenPosition, Sprite? imageSprite, Node? parent = null, bool preserveAspect = true) =>
        AddAtPosition(screenPosition, parent, (x, y, width, height, view) =>
            AddImage(x, y, width, height, view, imageSprite, preserveAspect));

    public static InputField AddInputField(ScreenPosition position, Node? parent = null) =>
        AddAtPosition(position, parent, AddInputField);

    public static Toggle AddToggle(ScreenPosition position, Node? parent = null) => AddAtPosition(position, parent, AddToggle);

    public static Slider AddSlider(ScreenPosition position, Node? parent = null) => AddAtPosition(position, parent, AddSlider);

    public static ProgressBar AddProgressBar(
        ScreenPosition position, float progress, Node? parent = null, FillDirection fillMethod = FillDirection.Right) =>
        AddAtPosition(position, parent, (x, y, width, height, view) =>
            AddProgressBar(x, y, width, height, progress, view, fillMethod));

    public static CountdownProgressBar AddCountDownProgressBar(
        ScreenPosition position, DateTime startTime, float durationInSeconds, Node? parent = null) =>
        AddAtPosition(position, parent, (x, y, width, height, view) =>
            AddCountDownProgressBar(x, y, width, height, startTime, durationInSeconds, view));

    public static MultipleMessagePopup AddMultipleMessagePopup(
        ScreenPosition position, string title, IEnumerable<string> entries, string? image = null, Node? parent = null) =>
        AddAtPosition(position, parent, (x, y, width, height, view) =>
            AddMultipleMessagePopup(x, y, width, height, title, entries, image, view));

    public static CountdownLabel AddCountdownLabel(ScreenPosition position, Node? parent, float seconds) =>
        AddAtPosition(position, parent, (x, y, width, height, view) => AddCountdownLabel(x, y, width, height, view, seconds));

    public static CountingLabel AddCountingLabel(
        ScreenPosition position, Node? parent, float seconds, string countingText = "@value") =>
        AddAtPosition(position, parent, (x, y, width, height, view) =>
            AddCountingLabel(x, y, width, height, view, seconds, countingText));

    public static ScrollView AddSimpleScrollView(
        ScreenPosition position, Color backgroundColor, string text = "", Node? parent = null) =>
        AddAtPosition(position, parent, (x, y, width, height, view) =>
            AddSimpleScrollView(x, y, width, height, view, text, backgroundColor));

    public static HorizontalLayout AddHorizontalLayoutGroup(ScreenPosition position, Node? parent = null) =>
        AddAtPosition(position, parent, AddHorizontalLayoutGroup);

    public static GridLayout AddGridLayoutGroup(
        ScreenPosition position, Node? parent = null, int numberOfRows = 2, int numberOfColumbs = 1) =>
        AddAtPosition(position, parent, (x, y, width, height, view) =>
            AddGridLayoutGroup(x, y, width, height, view, numberOfRows, numberOfColumbs));

    public static PaletteTable AddVerticalTable(
        ScreenPosition screenPosition, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, bool childControlsSize = true, Alignment childAlignment = Alignment.UpperLeft) =>
        AddAtPosition(screenPosition, parent, (x, y, width, height, view) =>
            AddVerticalTable(x, y, width, height, dataSource, responder, view, childControlsSize, childAlignment));

    public static PaletteTable AddHorizontalTable(
        ScreenPosition screenPosition, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, bool childControlsSize = true, Alignment childAlignment = Alignment.UpperLeft) =>
        AddAtPosition(screenPosition, parent, (x, y, width, height, view) =>
            AddHorizontalTable(x, y, width, height, dataSource, responder, view, childControlsSize, childAlignment));

    public static PaletteTable AddGridTable(
        ScreenPosition screenPosition, IPaletteTableDataController dataSource, IPaletteTableResponder responder,
        Node? parent = null, Alignment childAlignment = Alignment.UpperLeft) =>
        AddAtPosition(screenPosition, parent, (x, y, width, height, view) =>
            AddGridTable(x, y, width, height, dataSource, responder, view, childAlignment));
}
