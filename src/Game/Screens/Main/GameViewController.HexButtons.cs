using System.Numerics;

namespace Verdanova.Game;

// The honeycomb that opens the side panels.
public sealed partial class GameViewController
{
    const float HexWidth = QVConstants.QVHexWidth, HexHeight = QVConstants.QVHexHeight, HexRow = HexHeight * 0.75f;

    /// <summary>A button of the honeycomb: its place from the middle one, and the panel that it opens.</summary>
    readonly record struct HexButton(string Name, float X, float Y, string Title, string Icon, Func<GameViewController, HubPanel> Panel);

    /// <summary>In the order in which they are children of their field.</summary>
    static readonly HexButton[] hexButtons =
    [
        new("leftButton", -HexWidth, 0, "RESEARCH", "Icon_Science", static hub => hub.Panel<ResearchPanel>()),
        new("centerButton", 0, 0, "POPULATION", "Zone_5", static hub => hub.Panel<CitiesPanel>()),
        new("rightButton", HexWidth, 0, "CULTURE", "Icon_Culture", static hub => hub.Panel<CulturePanel>()),
        new("bottomLeftButton", -HexWidth / 2, HexRow, "SATELLITES", "Icon_Satellites", static hub => hub.Panel<SatellitesPanel>()),
        new("bottomRightButton", HexWidth / 2, HexRow, "BIOSPHERE", "Icon_Genetics", static hub => hub.Panel<BiospherePanel>()),
        new("bottomFarRightButton", HexWidth * 1.5f, HexRow, "GOVERNORS", "Icon_Government", static hub => hub.Panel<GovernorsPanel>()),
    ];

    /// <summary>Between the honeycomb and what is above and below it, at least.</summary>
    const float HexMargin = 3;

    public Node? hexField, cultureButton;

    /// <summary>A large interface leaves it less room below the state of the world.</summary>
    static float HexScale => Math.Clamp((Height - StatusHeight - 2 * HexMargin) / (HexHeight + HexRow), 0.4f, 1);

    /// <summary>Where the honeycomb begins.</summary>
    static float HexTop => MathF.Min(Height * 2 / 3 - HexHeight / 2, Height - HexMargin - (HexHeight + HexRow) * HexScale);

    /// <summary>Where the buttons are at home.</summary>
    public readonly List<Vector2> buttonInitPosition = [];

    /// <summary>Makes the buttons anew.</summary>
    public void setupDefaultButtons()
    {
        if (!hexField.Exists()) hexField = AddLayer("HexField", new(0, 0, Width, Height), mainCanvas!.Node);
        foreach (var button in hexButtons) hexField.Find(button.Name)?.DestroyNow();
        buttonInitPosition.Clear();
        foreach (var button in hexButtons) buttonInitPosition.Add(AddHexButton(button).Box.Position);
        UIKit.AlignSizes([.. hexButtons.Select(button => hexField.Find(button.Name)!.GetBelow<Label>()!)]);
        cultureButton = hexField.Find("rightButton");
        ShowCulturePoints();
    }

    Node AddHexButton(HexButton button)
    {
        var view = UIKit.addHexButton(0, 0, hexField!);
        view.Name = button.Name;
        view.Box.Position = new(Width / 4 + (button.X - HexWidth / 2) * HexScale, -HexTop - button.Y * HexScale);
        view.LocalScale = new(HexScale);
        var title = view.GetBelow<Label>()!;
        (title.Text, title.Wraps, title.BestFitMin) = (QVLocalization.stringForKey(button.Title), false, 6);
        UIKit.setToRect(new(8, 0, view.width() - 16, view.height()), title.Node); // its line is where the hexagon is widest
        if (title.FittedSize < 9) UIKit.setToRect(new(5, 0, view.width() - 10, view.height()), title.Node); // rather near the edge than tiny
        var icon = view.Find("Image")!.Get<Image>()!;
        (icon.Sprite, icon.Color) = (Assets.Get<Sprite>(button.Icon), QVConstants.QVColorBlueGlow);
        view.Get<RKButton>()!.Tapped += () => OpenPanel(button.Name);
        return view;
    }

    /// <summary>The button's frame when it is at rest, wherever it may be now.</summary>
    Rect HomeOf(string name)
    {
        if (buttonsOntopRow) return hexField!.Find(name)!.frame(); // a panel is open, and they have made room for it
        var place = buttonInitPosition[Array.FindIndex(hexButtons, button => button.Name == name)];
        return new(place.X, place.Y, HexWidth * HexScale, HexHeight * HexScale);
    }

    /// <summary>Those that wait to be spent.</summary>
    internal void ShowCulturePoints()
    {
        var points = QVCurrentGame!.culturePointsAvailable();
        BadgeOf(cultureButton!).Text = points >= 1 ? QVConstants.QVAddPlusIfNecessary(points) : "";
    }

    static Label BadgeOf(Node hexButton) => hexButton.Find("Label")!.Get<Label>()!;
}
