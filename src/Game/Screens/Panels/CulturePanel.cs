using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// The culture panel. Shows the road to victory at the top, and below it the four aspects of the world's culture.
/// </summary>
sealed partial class CulturePanel : HubPanel
{
    const string Content = "343alt", Sign = "Icon_Culture";
    const float RoadHeight = 112, SectionGap = 8, SectionHeight = 88, PortraitSize = 100;

    /// <summary>The colors of a bar between two opposites. The side that prevails is brighter.</summary>
    static readonly Color weakSide = Color.FromBytes(76, 120, 148), strongSide = Color.FromBytes(129, 205, 255);

    ScrollView scroll = null!;

    protected override float Delay => 1;

    /// <summary>
    /// Creates the view of the panel, which scrolls if a large interface leaves too little room for its content.
    /// </summary>
    protected override Node Make()
    {
        Darken();
        // The tutorial has said that the player earned a culture point, so there must be one to spend.
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.CultureSection && World.culturePointsAvailable() == 0) World.cultureBonus++;
        var view = Node.View("343", Hub.mainCanvas!.Node);
        UIKit.setToRect(new(0, Top, Width, Height - Top), view);
        scroll = ScrollView.AddTo(view, Axis.Vertical);
        Fill();
        return view;
    }

    /// <summary>
    /// Rebuilds the panel after culture points were spent or earned, and updates their number on the panel's button.
    /// </summary>
    protected override void OnRefresh()
    {
        Hub.ShowCulturePoints();
        Fill();
    }

    protected override void OnClose() => StopCoroutine(nameof(Pulse));

    void Fill()
    {
        scroll.Content!.Find(Content)?.DestroyNow();
        var content = Node.View(Content, scroll.Content);
        var height = MathF.Max(Height - Top, RoadHeight + 2 * (SectionHeight + SectionGap));
        content.Add<LayoutElement>().PreferredHeight = height;

        AddPortrait(30, RoadHeight - PortraitSize, World.factionCharacter()); // appears to stand behind the sections
        AddPortrait(Width - PortraitSize - 30, (RoadHeight - PortraitSize) / 2, World.factionIcon());
        AddRoad(content);
        var size = new Vector2((Width - 3 * SectionGap) / 2, (height - RoadHeight) / 2 - SectionGap);
        for (var i = 0; i < CultureSection.All.Length; i++)
        {
            var place = new Vector2(SectionGap, RoadHeight) + new Vector2(i % 2, i / 2) * (size + new Vector2(SectionGap));
            AddSlider(CultureSection.All[i], new(place.X, place.Y, size.X, size.Y), content);
        }

        void AddPortrait(float x, float y, string sprite)
        {
            var view = UIKit.addIconButton(x, y, PortraitSize, PortraitSize, content);
            view.Get<Image>()!.Sprite = Assets.Get<Sprite>(sprite);
            view.Get<RKButton>()!.Tapped += ShowFaction;
        }
    }

    /// <summary>
    /// Adds an aspect of culture: two opposites with a bar between them. With the academy in orbit, the bar becomes a slider.
    /// </summary>
    internal void AddSlider(CultureSection culture, Rect frame, Node parent)
    {
        const float Margin = 12;
        var (hasPoints, isFree) = (World.culturePointsAvailable() > 0, World.orbit.hasBuiltAcademy);
        var section = AddSection(culture.Topic, frame, parent, isInviting: hasPoints, () => Ask(culture));
        var (middle, width) = (frame.Height / 2, frame.Width - 2 * Margin);
        Write("1", new(Margin, middle - 39, width, 13), culture.Topic, 10, Alignment.MiddleCenter, section);
        var left = Write("2", new(Margin, middle - 26, width / 2, 22), culture.Left, 15, Alignment.MiddleLeft, section);
        var right = Write("3", new(Margin + width / 2, middle - 26, width / 2, 22), culture.Right, 15, Alignment.MiddleRight, section);
        var effect = Write("5", new(Margin, middle + 18, width, 18), "", 12, Alignment.MiddleCenter, section);

        var center = UIKit.addImage(frame.Width / 2 - 0.5f, middle, 1, 12, section);
        (center.Color, center.IsHitTestVisible) = (strongSide.WithAlpha(0.6f), false);

        var slider = GlassTheme.Slider(section);
        slider.Node.Name = "4";
        UIKit.setToRect(new(Margin - 3, middle - 4, width + 6, 20), slider.Node);
        var (fill, track) = (slider.Fill!.Get<Image>()!, slider.Node.Find("Track")!.Get<Image>()!);
        foreach (var bar in new[] { fill, track }) bar.Node.Box.SizeDelta = bar.Node.Box.SizeDelta with { Y = 5 };
        (slider.Max, slider.WholeNumbers) = (20, true);
        // On a plain bar, the side that prevails is the longer one. On a slider, the knob is near that side, which is the
        // opposite direction.
        var toLeft = isFree ? -1 : 1;
        slider.Value = (float)(toLeft * culture.Value(World) * 10 + 10);
        if (isFree) HousingSlider.Bind(slider, value => culture.Room(World, At(value) - culture.Value(World)), value =>
        {
            culture.Set(World, At(value));
            World.RefreshValueCaches();
            Show();
        });
        else
        {
            slider.Handle!.Active = false;
            slider.DestroyNow(); // leaves the bar in place
            (slider.Node.Get<CanvasGroup>()!.Alpha, slider.Node.Get<Image>()!.IsHitTestVisible) = (1, false);
        }
        Show();
        var size = MathF.Min(left.FittedSize, right.FittedSize); // so that neither looks more important
        foreach (var word in new[] { left, right }) UIKit.setLabelSize(word, size);

        // Returns the culture value for a position of the slider. Positions are whole numbers, so the middle is always exactly 0.
        double At(float value) => toLeft * (value - 10) / 10.0;

        void Show()
        {
            effect.Text = culture.Effect(At(slider.Value));
            SetPrevailingFont(At(slider.Value), left, right);
            if (!isFree) ColorSides(slider.Value, fill, track);
        }
    }

    public static void SetPrevailingFont(double value, Label left, Label right)
    {
        foreach (var (label, prevails) in new[] { (left, value > 0), (right, value < 0) })
        {
            label.Bold = prevails;
            UIKit.setLabelFont(label, prevails ? "Montserrat-Regular" : "Montserrat-Light");
        }
    }

    /// <param name="value">The length of the left side, from 0 to 20.</param>
    public static void ColorSides(float value, Image fill, Image background)
    {
        fill.Color = value > 10 ? strongSide : weakSide;
        background.Color = value < 10 ? strongSide : weakSide;
    }

    /// <summary>Adds a glass pane for a section of the panel.</summary>
    /// <param name="isInviting">Whether the frame pulses, to show that the player has culture points to spend.</param>
    /// <param name="tapped">The action for a tap, or null if there is nothing to do.</param>
    Node AddSection(string name, Rect frame, Node parent, bool isInviting, Action? tapped)
    {
        const float Glow = 3; // how far the light extends beyond the frame
        var section = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        (section.Node.Name, section.Color, section.KeepsAspect) = (name, UIKit.PanelColor, false);
        AddLayer("Frame").Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);
        if (isInviting)
        {
            var light = AddLayer("Frame_Light", Glow);
            light.Color = QVConstants.QVColorBlueGlow.WithAlpha(0);
            StartCoroutine(Pulse(light));
        }
        if (tapped == null) return section.Node;
        var ground = AddLayer("white");
        (ground.Node.Name, ground.IsHitTestVisible, ground.Color) = ("6", true, QVConstants.QVColorBlueGlow);
        var button = ground.Node.Add<RKButton>();
        button.Tints = new() { Normal = Color.Clear, Highlighted = Color.White.WithAlpha(0.1f), Pressed = Color.White.WithAlpha(0.25f) };
        button.Tapped += () =>
        {
            StopCoroutine(nameof(Pulse));
            tapped();
        };
        return section.Node;

        Image AddLayer(string sprite, float beyond = 0)
        {
            var image = UIKit.addImage(0, 0, 0, 0, section.Node);
            image.Node.Box.Fill();
            (image.Node.Box.OffsetMin, image.Node.Box.OffsetMax) = (new(-beyond), new(beyond));
            (image.Sprite, image.Style, image.KeepsAspect, image.IsHitTestVisible) = (Assets.Get<Sprite>(sprite), ImageStyle.Sliced, false, false);
            return image;
        }
    }

    static Label Write(string name, Rect frame, string text, float size, Alignment alignment, Node parent)
    {
        var label = UIKit.AddText(parent, frame, text, size, letterSpacing: 5);
        (label.Node.Name, label.Alignment, label.IsHitTestVisible) = (name, alignment, false);
        return label;
    }

    /// <summary>
    /// Makes an image pulse until the coroutine is stopped. Coroutines are stopped by name, so all images stop pulsing together.
    /// </summary>
    public static IEnumerator Pulse(Image image)
    {
        const float Speed = 0.6f, Brightest = 0.8f;
        var isRising = true;
        while (image.Exists())
        {
            var alpha = image.Color.A + (isRising ? Speed : -Speed) * Time.Step;
            image.Color = image.Color.WithAlpha(MathF.Max(alpha, 0));
            isRising = isRising ? alpha < Brightest : alpha <= 0;
            yield return null;
        }
    }

    public void Ask(CultureSection culture)
    {
        if (!World.CheckCanAct()) return;
        List<string> lines =
        [
            culture.Question,
            "",
            QVLocalization.stringForKey("%@: %@", culture.Left, culture.Effect(CultureSection.Step)),
            QVLocalization.stringForKey("%@: %@", culture.Right, culture.Effect(-CultureSection.Step)),
            "",
            World.orbit.hasBuiltAcademy ? QVLocalization.stringForKey("The Lagrange Academy teaches it") : PriceOf(1),
        ];
        foreach (var toLeft in new[] { true, false })
            if (culture.IsRefused(World, toLeft))
                lines.Add(QVLocalization.stringForKey("%@: our faction will not hear of it.", toLeft ? culture.Left : culture.Right));
        new Notice(QVLocalization.stringForKey(culture.Title), string.Join('\n', lines))
        {
            Icon = Sign,
            IsTinted = true,
            HasNoDefaultAnswer = true,
            No = Way(toLeft: true),
            Cancel = new(QVLocalization.stringForKey("Cancel")),
            Yes = Way(toLeft: false),
        }.Show();

        Answer Way(bool toLeft) => new(culture.GetStepName(toLeft), () => Move(culture, toLeft),
            IsPossible: CanChangeCulture && !culture.IsRefused(World, toLeft) && !culture.IsAtEnd(World, toLeft));
    }

    static bool CanChangeCulture => World.orbit.hasBuiltAcademy || World.culturePointsAvailable() > 0;

    /// <summary>
    /// Returns a text with the price of one or more steps. If the player has no culture points, the text also says at which
    /// population they get the next one.
    /// </summary>
    static string PriceOf(int steps)
    {
        var price = Goods.Counted(steps, "This costs one culture point.", "This costs %@ culture points.");
        return World.culturePointsAvailable() > 0 ? price : $"{price}\n{NextPoint()}";
    }

    /// <summary>
    /// Returns a text with the population at which the player gets the next culture point. Empty if there are no more to get.
    /// </summary>
    static string NextPoint() => World.cultureNextThreshold() is > 0 and var people
        ? QVLocalization.stringForKey("Next Point: %@ population", QVConstants.QVFormatPopulation(people)) : "";

    void Move(CultureSection culture, bool toLeft)
    {
        var step = toLeft ? CultureSection.Step : -CultureSection.Step;
        World.OfferHousingChange(culture.Room(World, step), new()
        {
            CheckAvailability = () => CanChangeCulture,
            Deliver = () =>
            {
                culture.Move(World, step);
                World.RefreshValueCaches();
            },
            Then = () =>
            {
                AppDelegate.AdjustTrackCustomEvent("planet.progress",
                    new() { ["action"] = "planet_culture_change", ["culture_type"] = culture.Id },
                    World.orbit.hasBuiltAcademy ? null : new("soft", "cp", -1));
                Refresh();
            },
        });
    }

    /// <summary>Shows which faction leads this world, and how to win with it.</summary>
    public static void ShowFaction() => new Notice(World.localizedFactionName(), QVGame.factionDescriptions(World.factionID, World.planetName))
    {
        Icon = World.factionCharacter(),
        Size = new(600, 300),
        IsMessage = true,
    }.Show();
}
