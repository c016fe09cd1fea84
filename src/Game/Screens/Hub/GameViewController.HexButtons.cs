using System.Numerics;

namespace Verdanova.Game;

// The hexagonal buttons that open the side panels.
public sealed partial class GameViewController
{
    /// <summary>The names used to find the hex buttons.</summary>
    internal static class HexNames
    {
        public const string Research = "leftButton";
        public const string Population = "centerButton";
        public const string Culture = "rightButton";
        public const string Satellites = "bottomLeftButton";
        public const string Biosphere = "bottomRightButton";
        public const string Governors = "bottomFarRightButton";
    }

    const float HexWidth = QVConstants.QVHexWidth, HexHeight = QVConstants.QVHexHeight;

    /// <summary>The vertical distance between the two interlocking rows.</summary>
    const float RowDistance = HexHeight * 0.75f;

    /// <summary>The combined height of both rows before scaling.</summary>
    const float HexFieldHeight = HexHeight + RowDistance;

    /// <summary>The minimum space above and below the hex buttons.</summary>
    const float HexMargin = 3;

    /// <summary>Defines the appearance of a hex button and the panel that it opens.</summary>
    /// <param name="Column">The horizontal offset from the center button, in button widths.</param>
    /// <param name="Row">0 for the upper row, or 1 for the lower row, which is shifted by half a column.</param>
    readonly record struct HexDefinition(
        string Name, float Column, int Row, string Title, string Icon, Func<GameViewController, HubPanel> GetPanel);

    /// <summary>All hex buttons, in the same order as the children of <see cref="hexLayer"/>.</summary>
    static readonly HexDefinition[] hexButtons =
    [
        new(HexNames.Research, -1, 0, "RESEARCH", "Icon_Science", static hub => hub.GetPanel<ResearchPanel>()),
        new(HexNames.Population, 0, 0, "POPULATION", "Zone_5", static hub => hub.GetPanel<CitiesPanel>()),
        new(HexNames.Culture, 1, 0, "CULTURE", "Icon_Culture", static hub => hub.GetPanel<CulturePanel>()),
        new(HexNames.Satellites, -0.5f, 1, "SATELLITES", "Icon_Satellites", static hub => hub.GetPanel<SatellitesPanel>()),
        new(HexNames.Biosphere, 0.5f, 1, "BIOSPHERE", "Icon_Genetics", static hub => hub.GetPanel<BiospherePanel>()),
        new(HexNames.Governors, 1.5f, 1, "GOVERNORS", "Icon_Government", static hub => hub.GetPanel<GovernorsPanel>()),
    ];

    /// <summary>The layer that contains the hex buttons.</summary>
    Node hexLayer = null!;

    public Node cultureButton = null!;

    /// <summary>The positions of the hex buttons when no panel is open.</summary>
    readonly List<Vector2> hexRestPositions = [];

    /// <summary>The scale of the hex buttons, which shrink if there isn't enough room below the status labels.</summary>
    static float HexScale
    {
        get
        {
            const float SmallestScale = 0.4f;
            var availableHeight = Height - StatusHeight - 2 * HexMargin;
            return Math.Clamp(availableHeight / HexFieldHeight, SmallestScale, 1);
        }
    }

    /// <summary>
    /// The distance from the top of the screen to the hex buttons. The center of the upper row is two-thirds of the way down the
    /// screen, or higher if the lower row would otherwise be cut off.
    /// </summary>
    static float HexTop
    {
        get
        {
            var usualTop = Height * 2 / 3 - HexHeight / 2;
            var lowestTop = Height - HexMargin - HexFieldHeight * HexScale;
            return MathF.Min(usualTop, lowestTop);
        }
    }

    /// <summary>Adds the hex buttons, replacing any existing ones.</summary>
    void AddHexButtons()
    {
        if (!hexLayer.Exists())
            hexLayer = AddLayer("HexField", new(0, 0, Width, Height), mainCanvas.Node);
        foreach (var definition in hexButtons)
            hexLayer.Find(definition.Name)?.DestroyNow();

        hexRestPositions.Clear();
        var titles = new List<Label>();
        foreach (var definition in hexButtons)
        {
            var button = AddHexButton(definition);
            hexRestPositions.Add(button.Box.Position);
            titles.Add(button.GetInChildren<Label>()!);
        }
        UIKit.MatchFontSizes(titles);
        cultureButton = hexLayer.Find(HexNames.Culture)!;
        ShowCulturePoints();
    }

    Node AddHexButton(HexDefinition definition)
    {
        var button = UIKit.addHexButton(0, 0, hexLayer);
        button.Name = definition.Name;
        button.Box.Position = GetHexPosition(definition.Column, definition.Row);
        button.LocalScale = new(HexScale);
        AddHexTitle(button, definition.Title);
        var icon = GetHexIcon(button).Get<Image>()!;
        icon.Sprite = Assets.Get<Sprite>(definition.Icon);
        icon.Color = QVConstants.QVColorBlueGlow;
        button.Get<RKButton>()!.Tapped += () => OpenPanel(definition.Name);
        return button;
    }

    /// <summary>Returns the position of a button's upper-left corner. Its y value is negative, because y points up.</summary>
    static Vector2 GetHexPosition(float column, int row)
    {
        var middle = Width / 4; // of the left half of the screen; the globe is in the right half
        var left = column * HexWidth - HexWidth / 2;
        var top = row * RowDistance;
        return new(middle + left * HexScale, -HexTop - top * HexScale);
    }

    static Node GetHexIcon(Node hexButton) => hexButton.Find("Image")!;

    /// <summary>Shows a title across the middle of a hex button, where the button is widest.</summary>
    static void AddHexTitle(Node hexButton, string text)
    {
        const float Margin = 8, SmallMargin = 5, SmallestReadableSize = 9;
        var title = hexButton.GetInChildren<Label>()!;
        title.Text = QVLocalization.stringForKey(text);
        title.Wraps = false;
        title.BestFitMin = 6;
        SetMargin(Margin);
        var isTooSmall = title.FittedSize < SmallestReadableSize;
        if (isTooSmall)
            SetMargin(SmallMargin);

        void SetMargin(float margin)
        {
            var width = hexButton.width() - 2 * margin;
            UIKit.setToRect(new(margin, 0, width, hexButton.height()), title.Node);
        }
    }

    /// <summary>Returns the frame of a hex button, or its final frame if the button is still sliding in.</summary>
    Rect GetRestFrame(string name)
    {
        if (isPanelOpen) return hexLayer.Find(name)!.frame();

        var index = Array.FindIndex(hexButtons, definition => definition.Name == name);
        var position = hexRestPositions[index];
        return new(position.X, position.Y, HexWidth * HexScale, HexHeight * HexScale);
    }

    /// <summary>Shows the number of available culture points on the culture button.</summary>
    internal void ShowCulturePoints()
    {
        var points = QVCurrentGame.culturePointsAvailable();
        GetBadge(cultureButton).Text = points >= 1 ? QVConstants.QVAddPlusIfNecessary(points) : "";
    }

    /// <summary>Returns the label that shows a number below the title of a hex button.</summary>
    static Label GetBadge(Node hexButton) => hexButton.Find("Label")!.Get<Label>()!;
}
