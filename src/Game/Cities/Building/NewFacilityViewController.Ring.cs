using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>The position of a hexagon around another one.</summary>
public enum QVHexPosition
{
    QVHexPositionLeftTop, QVHexPositionLeftMiddle, QVHexPositionLeftBottom,
    QVHexPositionRightTop, QVHexPositionRightMiddle, QVHexPositionRightBottom,
}

// The ring of hexagons. It shows the zones first, and then the types of facilities in the chosen zone. In most zones, the three
// types on the left lower the zone's value, and the three on the right raise it.
public sealed partial class NewFacilityViewController
{
    /// <summary>The duration of each movement and fade, in seconds.</summary>
    const float MoveTime = 0.25f;

    /// <summary>The delay between one hexagon and the next when they fly out, in seconds.</summary>
    const float FlyOutInterval = 0.03f;

    /// <summary>The number of types on each side of the ring.</summary>
    const int TypesPerSide = 3;

    /// <summary>The texts of a zone: its title, and the captions of the two sides of the ring.</summary>
    sealed record ZoneCaptions(string Title, string Left = "DECREASE", string Right = "INCREASE");

    /// <summary>The captions of each zone, in the order of <see cref="QVFacilityZone"/>.</summary>
    static readonly ZoneCaptions[] zoneCaptions =
    [
        new("Temperature"), new("Pressure"), new("Oxygen"), new("Water"),
        new("Biomass", "AQUATIC", "TERRESTRIAL"), new("Population", "HABITATIONS", "POPULATION"),
    ];

    /// <summary>
    /// The order in which the hexagons fly out, indexed by <see cref="QVHexPosition"/>: clockwise, starting at the upper left.
    /// </summary>
    static readonly int[] flyOutOrder = [0, 5, 4, 1, 2, 3];

    /// <summary>
    /// The offset of each hexagon from the one in the center, indexed by <see cref="QVHexPosition"/>. Each row is shifted by half
    /// a column from the row above.
    /// </summary>
    static readonly (int Column, int Row)[] hexOffsets = [(0, -1), (-1, 0), (-1, 1), (1, -1), (1, 0), (0, 1)];

    /// <summary>The hexagons around the center.</summary>
    readonly List<Node> ring = [];

    public Node? backButton;
    public Label? leftLabel, rightLabel;

    /// <summary>The zone whose types of facilities the ring shows, or null if it shows the zones or is empty.</summary>
    QVFacilityZone? openZone;

    /// <summary>Whether the hexagon of the chosen zone is moving to the center. The ring is empty until it arrives.</summary>
    bool isZoneOpening;

    bool IsInhabited => city.IsInhabited;

    public static (int Column, int Row) coordinatesForButtonAtPosition(QVHexPosition position) => hexOffsets[(int)position];

    /// <summary>
    /// Returns the frame of the hexagon at a position around another one. Y points up, as in <see cref="ViewExtensions.top"/>.
    /// </summary>
    public static Rect frameForButtonAtPositionFromButton(QVHexPosition position, Node button)
    {
        const float HexWidth = QVConstants.QVHexWidthLarge, HexHeight = QVConstants.QVHexHeightLarge;
        const float RowHeight = HexHeight * 0.75f; // the rows interlock
        var (column, row) = coordinatesForButtonAtPosition(position);
        var left = button.left() + HexWidth * column + HexWidth / 2 * row;
        var top = button.top() - RowHeight * row;
        return new(left, top, HexWidth, HexHeight);
    }

    /// <summary>
    /// Updates the ring after research, which may have made more types of facilities available. Nothing is animated.
    /// </summary>
    public void Refresh()
    {
        foreach (var button in ring)
            button.Destroy();
        ring.Clear();

        if (isZoneOpening) return;

        if (openZone is { } zone)
            ShowTypes(zone, isAnimated: false);
        else
            ShowZones(isAnimated: false);
    }

    public void displayZoneButtons() => ShowZones(isAnimated: true);

    /// <summary>Fills the empty ring with the zones.</summary>
    void ShowZones(bool isAnimated)
    {
        openZone = null;
        isZoneOpening = false;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Population; zone++)
        {
            var button = AddZoneButton(zone);
            AddToRing(button, (QVHexPosition)zone, isAnimated, isForTutorial: zone == QVFacilityZone.Population);
        }
    }

    /// <summary>Adds the hexagon of a zone. It is disabled if the player can't build anything in the zone.</summary>
    Node AddZoneButton(QVFacilityZone zone)
    {
        var button = AddHexagon($"{(int)zone}", zoneCaptions[(int)zone].Title, 15, zone);
        button.Get<RKButton>()!.Tapped += () => zoneTapped(button);
        if (!TypesOf(zone).Any(QVGame.Current.hasResearchedType))
            DisableButton(button, () => popupNoFacilities(zone));

        if (zone == QVFacilityZone.Population) return button;

        if (city is QVMoon)
            DisableButton(button, popupColonyIsMoon);
        else if (!IsInhabited)
            DisableButton(button, popupColonyAbandoned);
        return button;
    }

    /// <summary>
    /// Opens a zone: moves its hexagon to the center, and replaces the other zones with its types of facilities.
    /// </summary>
    public void zoneTapped(Node button)
    {
        button.Get<RKButton>()!.RemoveListeners();
        AddBackButton(button);

        ring.Remove(button);
        ClearRing();
        isZoneOpening = true;

        // The hexagon may have been tapped while it was flying out.
        button.GetOrAdd<CanvasGroup>().Alpha = 1;
        button.LocalScale = Vector3.One;
        button.MoveToFront();
        StartCoroutine(OpenZone(button));
    }

    /// <summary>Adds the button that returns from a zone to the ring of zones.</summary>
    void AddBackButton(Node zoneButton)
    {
        backButton = UIKit.addButton(0, 0, 44, 44, area);
        var label = backButton.Get<Label>()!;
        label.Text = "<";
        UIKit.setLabelSize(label, 20);
        backButton.Get<RKButton>()!.Tapped += () => zoneExited(zoneButton);
        StartCoroutine(UIKit.FadeIn(backButton, MoveTime));
    }

    /// <summary>
    /// Moves the hexagon of a zone to the center, and then shows the zone's types of facilities. Stops if the player has left the
    /// zone in the meantime.
    /// </summary>
    IEnumerator OpenZone(Node button)
    {
        yield return UIKit.animateToPosition(centerButton.left(), centerButton.top(), MoveTime, button);
        if (!button.Exists() || !backButton.Exists()) yield break;

        var zone = (QVFacilityZone)button.Name.intValue();
        openZone = zone;
        isZoneOpening = false;
        ShowTypes(zone, isAnimated: true);
        leftLabel = AddCaption(80, zoneCaptions[(int)zone].Left);
        rightLabel = AddCaption(Width - 100, zoneCaptions[(int)zone].Right);
    }

    /// <summary>Returns from the types of facilities in a zone to the zones.</summary>
    /// <param name="button">The hexagon of the zone, in the center.</param>
    public void zoneExited(Node button)
    {
        ClearRing();
        FadeOut(button);
        FadeOut(leftLabel?.Node);
        FadeOut(rightLabel?.Node);
        FadeOut(backButton);
        leftLabel = null;
        rightLabel = null;
        backButton = null;
        displayZoneButtons();
    }

    /// <summary>Fills the empty ring with the types of facilities in a zone.</summary>
    void ShowTypes(QVFacilityZone zone, bool isAnimated)
    {
        var position = QVHexPosition.QVHexPositionLeftTop;
        foreach (var type in TypesOf(zone))
        {
            // A city without people can only build homes, which are on the left.
            var isOnRight = (int)position >= TypesPerSide;
            var button = AddTypeButton(type, zone, needsPeople: isOnRight);
            AddToRing(button, position, isAnimated, isForTutorial: type == QVFacilityType.Habitations1HabUnit);
            position++;
        }
    }

    /// <summary>Adds the hexagon of a type of facility, with its main effect.</summary>
    /// <param name="needsPeople">Whether the type can only be built in a city with people.</param>
    Node AddTypeButton(QVFacilityType type, QVFacilityZone zone, bool needsPeople)
    {
        var button = AddHexagon($"{(int)type}", QVFacility.GetNameKey(type, QVGame.Current), 12, zone);
        var mainEffect = QVFacility.effectsList(type, city.Governor())[0];
        var amount = button.Find("Label")!.Get<Label>()!;
        amount.Text = QVConstants.QVAddPlusIfNecessary(Numbers.Round(mainEffect.Value));
        UIKit.setLabelSize(amount, 15);

        button.Get<RKButton>()!.Tapped += () => typeTapped(type);
        if (!QVGame.Current.hasResearchedType(type))
            DisableButton(button, () => popupNoFacility(type));

        if (!needsPeople || IsInhabited) return button;

        if (city is QVMoon)
            DisableButton(button, () => popupNoHabFacilities(type));
        else
            DisableButton(button, popupColonyAbandoned);
        return button;
    }

    /// <summary>Adds a hexagon in the center, behind all other views.</summary>
    Node AddHexagon(string name, string title, float titleSize, QVFacilityZone zone)
    {
        var button = UIKit.addLargeHexButton(Width / 2, Height / 2 - 120, area);
        button.Name = name;
        button.MoveToBack();
        button.Get<RKButton>()!.shouldSetAlphaThreshold = true;

        var label = button.GetInChildren<Label>()!;
        label.Text = QVLocalization.stringForKey(title);
        label.Wraps = label.Text.Contains(' '); // a single word shrinks instead
        label.BestFitMin = 6;
        UIKit.setLabelSize(label, titleSize);

        var icon = GetIcon(button);
        icon.Sprite = Assets.Get<Sprite>($"Zone_{(int)zone}");
        icon.Color = QVConstants.QVColorBlueGlow;
        return button;
    }

    static Image GetIcon(Node hexagon) => hexagon.Find("Image")!.Get<Image>()!;

    /// <summary>Grays out a button, and makes a tap on it explain why it can't be used.</summary>
    static void DisableButton(Node button, Action explain)
    {
        var gray = new Color(0.667f, 0.667f, 0.667f);
        button.Get<Image>()!.Sprite = Assets.Get<Sprite>("hexButton_gray");
        GetIcon(button).Color = gray;
        foreach (var label in button.GetAllInChildren<Label>())
            label.Color = gray;
        button.Get<RKButton>()!.SetListener(explain);
    }

    /// <summary>Adds a hexagon to the ring, and moves it from the center to its position.</summary>
    /// <param name="isForTutorial">Whether the tutorial asks the player to tap this hexagon.</param>
    void AddToRing(Node button, QVHexPosition position, bool isAnimated, bool isForTutorial)
    {
        ring.Add(button);
        var frame = frameForButtonAtPositionFromButton(position, centerButton);
        if (isForTutorial && AppDelegate.tutorialCurrentStep() == TutorialStep.UpgradingFacilitiesWithOP)
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(frame));

        var target = new Vector2(frame.X, frame.Y);
        if (isAnimated)
            StartCoroutine(FlyOut(button, target, flyOutOrder[(int)position] * FlyOutInterval));
        else
            button.Box.Position = target;
    }

    /// <summary>
    /// Moves a hexagon from the center to its place while it grows and fades in. The hexagon overshoots a little before it
    /// settles. Stops if the hexagon is removed from the ring.
    /// </summary>
    /// <param name="delay">In seconds.</param>
    IEnumerator FlyOut(Node button, Vector2 target, float delay)
    {
        const float Overshoot = 1.2f, StartScale = 0.5f;
        var start = button.Box.Position;
        var halfSize = new Vector2(button.width(), -button.height()) / 2;
        var group = button.GetOrAdd<CanvasGroup>();
        for (var elapsed = -delay; elapsed < MoveTime; elapsed += Time.Step)
        {
            // This easing function is known as "back out": the progress exceeds 1 before it returns to it.
            var remaining = 1 - Math.Clamp(elapsed / MoveTime, 0, 1);
            var progress = 1 - remaining * remaining * ((Overshoot + 1) * remaining - Overshoot);
            var scale = StartScale + (1 - StartScale) * progress;
            group.Alpha = 1 - remaining * remaining;
            button.LocalScale = new(scale, scale, 1);
            // Views are scaled around their upper-left corner, so the corner has to move to keep the hexagon centered.
            button.Box.Position = Vector2.Lerp(start, target, progress) + halfSize * (1 - scale);
            yield return null;
            if (!ring.Contains(button)) yield break;
        }

        group.Alpha = 1;
        button.LocalScale = Vector3.One;
        button.Box.Position = target;
    }

    /// <summary>Adds a caption beside the ring. Its letters stand one below the other.</summary>
    Label AddCaption(float x, string text)
    {
        var label = UIKit.addLabel(x, 10, 18, Height - 20, area);
        label.Text = RKConstants.stringByInterspersingString(QVLocalization.stringForKey(text), "\n");
        UIKit.setLabelSize(label, 16); // small enough for the widest letter, so that both captions look alike
        StartCoroutine(UIKit.FadeIn(label.Node, MoveTime));
        return label;
    }

    void ClearRing()
    {
        foreach (var button in ring)
            FadeOut(button);
        ring.Clear();
    }

    /// <summary>Fades out a view, and then destroys it.</summary>
    void FadeOut(Node? view) => StartCoroutine(UIKit.FadeOut(view, MoveTime, shouldDestroy: true));

    /// <summary>Returns the types of facilities in a zone, in the order of their positions in the ring.</summary>
    static IEnumerable<QVFacilityType> TypesOf(QVFacilityZone zone)
    {
        var types = Enum.GetValues<QVFacilityType>()[1..^1]; // without Empty and Count
        return types.Where(type => QVFacility.zoneIDForType(type) == zone);
    }
}
