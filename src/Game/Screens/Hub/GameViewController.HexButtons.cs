using System.Numerics;

namespace Verdanova.Game;

// The hexagonal buttons that open the side panels.
public sealed partial class GameViewController
{
    const float HexWidth = QVConstants.QVHexWidth, HexHeight = QVConstants.QVHexHeight, HexRow = HexHeight * 0.75f;

    /// <summary>A hex button and the panel that it opens. X and Y are its offset from the centre button, Y downwards.</summary>
    readonly record struct HexButton(string Name, float X, float Y, string Title, string Icon, Func<GameViewController, HubPanel> Panel);

    /// <summary>All hex buttons, in the same order as the children of <see cref="hexField"/>.</summary>
    static readonly HexButton[] hexButtons =
    [
        new("leftButton", -HexWidth, 0, "RESEARCH", "Icon_Science", static hub => hub.Panel<ResearchPanel>()),
        new("centerButton", 0, 0, "POPULATION", "Zone_5", static hub => hub.Panel<CitiesPanel>()),
        new("rightButton", HexWidth, 0, "CULTURE", "Icon_Culture", static hub => hub.Panel<CulturePanel>()),
        new("bottomLeftButton", -HexWidth / 2, HexRow, "SATELLITES", "Icon_Satellites", static hub => hub.Panel<SatellitesPanel>()),
        new("bottomRightButton", HexWidth / 2, HexRow, "BIOSPHERE", "Icon_Genetics", static hub => hub.Panel<BiospherePanel>()),
        new("bottomFarRightButton", HexWidth * 1.5f, HexRow, "GOVERNORS", "Icon_Government", static hub => hub.Panel<GovernorsPanel>()),
    ];

    /// <summary>The least space above and below the hex buttons.</summary>
    const float HexMargin = 3;

    public Node? hexField, cultureButton;

    /// <summary>The scale of the hex buttons. A large interface leaves them less room below the status texts.</summary>
    static float HexScale => Math.Clamp((Height - StatusHeight - 2 * HexMargin) / (HexHeight + HexRow), 0.4f, 1);

    /// <summary>The distance from the top of the screen to the hex buttons.</summary>
    static float HexTop => MathF.Min(Height * 2 / 3 - HexHeight / 2, Height - HexMargin - (HexHeight + HexRow) * HexScale);

    /// <summary>The positions of the hex buttons while no panel is open.</summary>
    public readonly List<Vector2> buttonInitPosition = [];

    /// <summary>Creates the hex buttons, and removes the old ones if there are any.</summary>
    public void setupDefaultButtons()
    {
        if (!hexField.Exists()) hexField = AddLayer("HexField", new(0, 0, Width, Height), mainCanvas!.Node);
        foreach (var button in hexButtons) hexField.Find(button.Name)?.DestroyNow();
        buttonInitPosition.Clear();
        foreach (var button in hexButtons) buttonInitPosition.Add(AddHexButton(button).Box.Position);
        UIKit.AlignSizes([.. hexButtons.Select(button => hexField.Find(button.Name)!.GetInChildren<Label>()!)]);
        cultureButton = hexField.Find("rightButton");
        ShowCulturePoints();
    }

    Node AddHexButton(HexButton button)
    {
        var view = UIKit.addHexButton(0, 0, hexField!);
        view.Name = button.Name;
        view.Box.Position = new(Width / 4 + (button.X - HexWidth / 2) * HexScale, -HexTop - button.Y * HexScale);
        view.LocalScale = new(HexScale);
        var title = view.GetInChildren<Label>()!;
        (title.Text, title.Wraps, title.BestFitMin) = (QVLocalization.stringForKey(button.Title), false, 6);
        UIKit.setToRect(new(8, 0, view.width() - 16, view.height()), title.Node); // the text is where the hexagon is widest
        // A long title may come close to the edge, rather than getting too small to read.
        if (title.FittedSize < 9) UIKit.setToRect(new(5, 0, view.width() - 10, view.height()), title.Node);
        var icon = view.Find("Image")!.Get<Image>()!;
        (icon.Sprite, icon.Color) = (Assets.Get<Sprite>(button.Icon), QVConstants.QVColorBlueGlow);
        view.Get<RKButton>()!.Tapped += () => OpenPanel(button.Name);
        return view;
    }

    /// <summary>Returns the frame that a hex button has once it has stopped moving.</summary>
    Rect GetRestFrame(string name)
    {
        if (buttonsOntopRow) return hexField!.Find(name)!.frame(); // a panel is open, and the buttons are above it
        var place = buttonInitPosition[Array.FindIndex(hexButtons, button => button.Name == name)];
        return new(place.X, place.Y, HexWidth * HexScale, HexHeight * HexScale);
    }

    /// <summary>Shows on the culture button how many culture points the player can spend.</summary>
    internal void ShowCulturePoints()
    {
        var points = QVCurrentGame!.culturePointsAvailable();
        BadgeOf(cultureButton!).Text = points >= 1 ? QVConstants.QVAddPlusIfNecessary(points) : "";
    }

    static Label BadgeOf(Node hexButton) => hexButton.Find("Label")!.Get<Label>()!;
}
