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
    const float MoveTime = 0.25f;

    /// <summary>The delay between one hexagon and the next when they fly out, in seconds.</summary>
    const float Interval = 0.03f;

    sealed record Zone(string Title, string Left = "DECREASE", string Right = "INCREASE");

    /// <summary>The captions of each zone, in the order of <see cref="QVFacilityZone"/>.</summary>
    static readonly Zone[] zones =
    [
        new("Temperature"), new("Pressure"), new("Oxygen"), new("Water"),
        new("Biomass", "AQUATIC", "TERRESTRIAL"), new("Population", "HABITATIONS", "POPULATION"),
    ];

    /// <summary>
    /// The order in which the hexagons fly out, indexed by <see cref="QVHexPosition"/>: clockwise, starting at the upper left.
    /// </summary>
    static readonly int[] flyOutOrder = [0, 5, 4, 1, 2, 3];

    static readonly (int Column, int Row)[] places = [(0, -1), (-1, 0), (-1, 1), (1, -1), (1, 0), (0, 1)];

    /// <summary>The hexagons around the center.</summary>
    readonly List<Node> ring = [];

    public Node? backButton;
    public Label? leftLabel, rightLabel;

    /// <summary>Adds the current hexagons to the ring: the zones, or the types of facilities in the chosen zone.</summary>
    Action fill = static () => { };

    /// <summary>Whether new hexagons appear in their places at once, instead of flying there.</summary>
    bool areInPlace;

    bool IsInhabited => city.isErisable();

    public static (int Column, int Row) coordinatesForButtonAtPosition(QVHexPosition position) => places[(int)position];

    /// <summary>
    /// Returns the frame of the hexagon at a position around another one. Y points up, as in <see cref="GraphicExtensions.top"/>.
    /// </summary>
    public static Rect frameForButtonAtPositionFromButton(QVHexPosition position, Node button)
    {
        const float HexWidth = QVConstants.QVHexWidthLarge, HexHeight = QVConstants.QVHexHeightLarge;
        var (column, row) = coordinatesForButtonAtPosition(position);
        return new(button.left() + HexWidth * column + HexWidth / 2 * row, button.top() - HexHeight * 0.75f * row, HexWidth, HexHeight);
    }

    /// <summary>
    /// Updates the ring after research, which may have made more types of facilities available. Nothing is animated.
    /// </summary>
    public void Refresh()
    {
        foreach (var button in ring) button.Destroy();
        ring.Clear();
        areInPlace = true;
        fill();
        areInPlace = false;
    }

    public void displayZoneButtons()
    {
        fill = displayZoneButtons;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Population; zone++)
        {
            var (number, shown) = ((int)zone, zone);
            var button = AddHexagon($"{number}", zones[number].Title, 15, zone);
            var tap = button.Get<RKButton>()!;
            tap.Tapped += () => zoneTapped(button);
            if (!TypesOf(zone).Any(QVGame.Current.hasResearchedType)) DisableButton(button, () => popupNoFacilities(shown));
            if (zone != QVFacilityZone.Population && (!IsInhabited || city is QVMoon))
                DisableButton(button, city is QVMoon ? popupColonyIsMoon : popupColonyAbandoned);
            SendOut(button, number, isForTutorial: zone == QVFacilityZone.Population);
        }
    }

    /// <summary>
    /// Opens a zone: moves its hexagon to the center, and replaces the other zones with its types of facilities.
    /// </summary>
    public void zoneTapped(Node button)
    {
        button.Get<RKButton>()!.RemoveListeners();
        backButton = UIKit.addButton(0, 0, 44, 44, area);
        backButton.Get<Label>()!.Text = "<";
        UIKit.setLabelSize(backButton.Get<Label>()!, 20);
        backButton.Get<RKButton>()!.Tapped += () => zoneExited(button);
        StartCoroutine(UIKit.FadeIn(backButton, MoveTime));

        ring.Remove(button);
        ClearRing();
        fill = static () => { }; // there is nothing to refresh until the zone has arrived
        (button.GetOrAdd<CanvasGroup>().Alpha, button.LocalScale) = (1, Vector3.One); // it may have been tapped while flying out
        button.MoveToFront();
        StartCoroutine(Open());

        IEnumerator Open()
        {
            yield return UIKit.animateToPosition(centerButton.left(), centerButton.top(), MoveTime, button);
            if (!button.Exists() || !backButton.Exists()) yield break;
            var zone = (QVFacilityZone)button.Name.intValue();
            fill = () => ShowTypes(zone);
            fill();
            leftLabel = AddCaption(80, zones[(int)zone].Left);
            rightLabel = AddCaption(Width - 100, zones[(int)zone].Right);
        }
    }

    public void zoneExited(Node button)
    {
        ClearRing();
        foreach (var view in new[] { button, leftLabel?.Node, rightLabel?.Node, backButton }) Leave(view);
        (leftLabel, rightLabel, backButton) = (null, null, null);
        displayZoneButtons();
    }

    void ShowTypes(QVFacilityZone zone)
    {
        var place = 0;
        foreach (var type in TypesOf(zone))
        {
            var button = AddHexagon($"{(int)type}", QVFacility.infoForType(type)!["name"], 12, zone);
            var amount = button.Find("Label")!.Get<Label>()!;
            amount.Text = QVConstants.QVAddPlusIfNecessary(Numbers.Round(QVFacility.effectsList(type, city.Governor())[0].Value));
            UIKit.setLabelSize(amount, 15);
            button.Get<RKButton>()!.Tapped += () => typeTapped(type);
            if (!QVGame.Current.hasResearchedType(type)) DisableButton(button, () => popupNoFacility(type));
            if (place >= 3 && !IsInhabited) DisableButton(button, city is QVMoon ? () => popupNoHabFacilities(type) : popupColonyAbandoned);
            SendOut(button, place, isForTutorial: type == QVFacilityType.Habitations1HabUnit);
            place++;
        }
    }

    /// <summary>Adds a hexagon in the center, behind all other views.</summary>
    Node AddHexagon(string name, string title, float size, QVFacilityZone zone)
    {
        var button = UIKit.addLargeHexButton(Width / 2, Height / 2 - 120, area);
        button.Name = name;
        button.MoveToBack();
        button.Get<RKButton>()!.shouldSetAlphaThreshold = true;
        var label = button.GetInChildren<Label>()!;
        label.Text = QVLocalization.stringForKey(title);
        (label.Wraps, label.BestFitMin) = (label.Text.Contains(' '), 6); // a single word shrinks instead of wrapping
        UIKit.setLabelSize(label, size);
        var icon = button.Find("Image")!.Get<Image>()!;
        (icon.Sprite, icon.Color) = (Assets.Get<Sprite>($"Zone_{(int)zone}"), QVConstants.QVColorBlueGlow);
        return button;
    }

    /// <summary>Grays out a button, and makes a tap on it explain why it can't be used.</summary>
    static void DisableButton(Node button, Action explain)
    {
        var gray = new Color(0.667f, 0.667f, 0.667f);
        button.Get<Image>()!.Sprite = Assets.Get<Sprite>("hexButton_gray");
        button.Find("Image")!.Get<Image>()!.Color = gray;
        foreach (var label in button.GetAllInChildren<Label>()) label.Color = gray;
        button.Get<RKButton>()!.SetListener(explain);
    }

    void SendOut(Node button, int place, bool isForTutorial)
    {
        ring.Add(button);
        var target = frameForButtonAtPositionFromButton((QVHexPosition)place, centerButton);
        if (isForTutorial && AppDelegate.tutorialCurrentStep() == TutorialStep.UpgradingFacilitiesWithOP)
            AppDelegate.StartChildCoroutine(AppDelegate.tutorialHighlightAtFrame(target));
        StartCoroutine(FlyOut(button, new(target.X, target.Y), areInPlace ? -MoveTime : flyOutOrder[place] * Interval));
    }

    /// <summary>
    /// Moves a hexagon from the center to its place while it grows and fades in. The hexagon overshoots a little before it
    /// settles. Stops if the hexagon is removed from the ring.
    /// </summary>
    /// <param name="delay">In seconds. -<see cref="MoveTime"/> skips the animation.</param>
    IEnumerator FlyOut(Node button, Vector2 target, float delay)
    {
        const float Swing = 1.2f;
        var (start, half) = (button.Box.Position, new Vector2(button.width(), -button.height()) / 2);
        var group = button.GetOrAdd<CanvasGroup>();
        for (var elapsed = -delay; elapsed < MoveTime; elapsed += Time.Step)
        {
            var left = 1 - Math.Clamp(elapsed / MoveTime, 0, 1);
            var way = 1 - left * left * ((Swing + 1) * left - Swing);
            var scale = 0.5f + 0.5f * way;
            group.Alpha = 1 - left * left;
            button.LocalScale = new(scale, scale, 1);
            button.Box.Position = Vector2.Lerp(start, target, way) + half * (1 - scale);
            yield return null;
            if (!ring.Contains(button)) yield break;
        }
        (group.Alpha, button.LocalScale, button.Box.Position) = (1, Vector3.One, target);
    }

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
        foreach (var button in ring) Leave(button);
        ring.Clear();
    }

    void Leave(Node? view) => StartCoroutine(UIKit.FadeOut(view, MoveTime, shouldDestroy: true));

    static IEnumerable<QVFacilityType> TypesOf(QVFacilityZone zone) =>
        Enum.GetValues<QVFacilityType>()[1..^1].Where(type => QVFacility.zoneIDForType(type) == zone);
}
