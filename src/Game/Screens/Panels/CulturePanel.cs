using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The culture panel. Shows the road to victory at the top, and below it the four aspects of the world's culture.
/// </summary>
sealed partial class CulturePanel : HubPanel
{
    const string ViewName = "343", ContentName = "343alt", CultureIcon = "Icon_Culture";

    const float RoadHeight = 112, SectionGap = 8, MinAspectHeight = 88;

    // The leader of the faction to the left of the road, and the sign of the faction to its right.
    const float PortraitSize = 100, PortraitMargin = 30;

    ScrollView scroll = null!;

    protected override float RelativeDelay => 1;

    static bool CanChangeCulture => World.orbit.hasBuiltAcademy || World.culturePointsAvailable() > 0;

    /// <summary>Shows which faction leads this world, and how to win with it.</summary>
    public static void ShowFaction()
    {
        var text = QVGame.factionDescriptions(World.factionID, World.planetName);
        new Notice(World.localizedFactionName(), text)
        {
            Icon = World.factionCharacter(),
            Size = new(600, 300),
            IsMessage = true,
        }.Show();
    }

    /// <summary>
    /// Makes an image pulse until the coroutine is stopped. Coroutines are stopped by name, so all images stop pulsing together.
    /// </summary>
    public static IEnumerator Pulse(Image image)
    {
        const float Speed = 0.6f, MaxOpacity = 0.8f;
        var isRising = true;
        while (image.Exists())
        {
            var opacity = image.Color.A + (isRising ? Speed : -Speed) * Time.Step;
            image.Color = image.Color.WithAlpha(MathF.Max(opacity, 0));
            isRising = isRising ? opacity < MaxOpacity : opacity <= 0;
            yield return null;
        }
    }

    internal static Label AddText(string name, Rect frame, string text, float size, Alignment alignment, Node parent)
    {
        var label = UIKit.AddText(parent, frame, text, size, letterSpacing: 5);
        label.Node.Name = name;
        label.Alignment = alignment;
        label.IsHitTestVisible = false;
        return label;
    }

    /// <summary>Adds the section for an aspect of the world's culture.</summary>
    internal void AddAspect(CultureAspect aspect, Rect frame, Node parent)
    {
        var hasPoints = World.culturePointsAvailable() > 0;
        var section = AddSection(aspect.Topic, frame, parent, isPulsing: hasPoints, () => OfferChange(aspect));
        CultureAspectView.Add(aspect, section, new(frame.Width, frame.Height));
    }

    /// <summary>Asks the player whether to move an aspect of the culture one step to the left or to the right.</summary>
    public void OfferChange(CultureAspect aspect)
    {
        if (!World.CheckCanAct()) return;

        new Notice(QVLocalization.stringForKey(aspect.Title), DescribeChange(aspect))
        {
            Icon = CultureIcon,
            IsTinted = true,
            HasNoDefaultAnswer = true,
            No = CreateChangeAnswer(aspect, toLeft: true),
            Cancel = new(QVLocalization.stringForKey("Cancel")),
            Yes = CreateChangeAnswer(aspect, toLeft: false),
        }.Show();
    }

    /// <summary>
    /// Creates the view of the panel, which scrolls if a large interface leaves too little room for its content.
    /// </summary>
    protected override Node CreateView()
    {
        Darken();
        // The tutorial has said that the player earned a culture point, so there must be one to spend.
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.CultureSection && World.culturePointsAvailable() == 0)
            World.cultureBonus++;

        var view = Node.View(ViewName, Hub.mainCanvas.Node);
        UIKit.setToRect(new(0, Top, Width, Height - Top), view);
        scroll = ScrollView.AddTo(view, Axis.Vertical);
        AddContent();
        return view;
    }

    /// <summary>
    /// Rebuilds the panel after culture points were spent or earned, and updates their number on the panel's button.
    /// </summary>
    protected override void OnRefresh()
    {
        Hub.ShowCulturePoints();
        scroll.Content!.Find(ContentName)?.DestroyNow();
        AddContent();
    }

    protected override void OnClose() => StopCoroutine(nameof(Pulse));

    void AddContent()
    {
        var content = Node.View(ContentName, scroll.Content);
        var height = MathF.Max(Height - Top, RoadHeight + 2 * (MinAspectHeight + SectionGap));
        content.Add<LayoutOverride>().PreferredHeight = height;

        // The leader appears to stand behind the sections below the road.
        AddPortrait(World.factionCharacter(), PortraitMargin, RoadHeight - PortraitSize, content);
        AddPortrait(World.factionIcon(), Width - PortraitSize - PortraitMargin, (RoadHeight - PortraitSize) / 2, content);
        AddRoad(content);
        AddAspects(height, content);
    }

    void AddPortrait(string sprite, float x, float y, Node content)
    {
        var view = UIKit.addIconButton(x, y, PortraitSize, PortraitSize, content);
        view.Get<Image>()!.Sprite = Assets.Get<Sprite>(sprite);
        view.Get<RKButton>()!.Tapped += ShowFaction;
    }

    /// <summary>Adds the sections for the four aspects in two rows, which fill the space below the road.</summary>
    void AddAspects(float contentHeight, Node content)
    {
        const int Columns = 2;
        var width = (Width - 3 * SectionGap) / 2;
        var height = (contentHeight - RoadHeight) / 2 - SectionGap;
        for (var i = 0; i < CultureAspect.All.Length; i++)
        {
            var column = i % Columns;
            var row = i / Columns;
            var x = SectionGap + column * (width + SectionGap);
            var y = RoadHeight + row * (height + SectionGap);
            AddAspect(CultureAspect.All[i], new(x, y, width, height), content);
        }
    }

    /// <summary>Adds a glass pane for a section of the panel.</summary>
    /// <param name="isPulsing">Whether the frame pulses, to show that the player has culture points to spend.</param>
    /// <param name="tapped">The action for a tap, or null if there is nothing to do.</param>
    Node AddSection(string name, Rect frame, Node parent, bool isPulsing, Action? tapped)
    {
        var pane = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        pane.Node.Name = name;
        pane.Color = UIKit.PanelColor;
        pane.KeepsAspect = false;

        AddLayer("Frame", pane.Node).Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);
        if (isPulsing)
        {
            var light = AddLayer("Frame_Light", pane.Node, overhang: 3);
            light.Color = QVConstants.QVColorBlueGlow.WithAlpha(0);
            StartCoroutine(Pulse(light));
        }
        if (tapped != null)
            AddButton(pane.Node, tapped);
        return pane.Node;
    }

    /// <summary>Adds an image that covers a section.</summary>
    /// <param name="overhang">How far the image extends beyond the edges of the section.</param>
    static Image AddLayer(string sprite, Node section, float overhang = 0)
    {
        var image = UIKit.addImage(0, 0, 0, 0, section);
        image.Node.Box.Fill();
        image.Node.Box.OffsetMin = new(-overhang);
        image.Node.Box.OffsetMax = new(overhang);
        image.Sprite = Assets.Get<Sprite>(sprite);
        image.Style = ImageStyle.Sliced;
        image.KeepsAspect = false;
        image.IsHitTestVisible = false;
        return image;
    }

    /// <summary>Makes a section react to taps, which also stop the pulsing.</summary>
    void AddButton(Node section, Action tapped)
    {
        var surface = AddLayer("white", section);
        surface.Node.Name = "6"; // tests find the button by this name
        surface.IsHitTestVisible = true;
        surface.Color = QVConstants.QVColorBlueGlow;

        var button = surface.Node.Add<RKButton>();
        button.Tints = new()
        {
            Normal = Color.Clear,
            Highlighted = Color.White.WithAlpha(0.1f),
            Pressed = Color.White.WithAlpha(0.25f),
        };
        button.Tapped += () =>
        {
            StopCoroutine(nameof(Pulse));
            tapped();
        };
    }

    /// <summary>Returns the question before a step, with the effects of both directions and the price.</summary>
    static string DescribeChange(CultureAspect aspect)
    {
        var price = World.orbit.hasBuiltAcademy
            ? QVLocalization.stringForKey("The Lagrange Academy teaches it")
            : DescribePrice(steps: 1);
        List<string> lines =
        [
            aspect.Question,
            "",
            QVLocalization.stringForKey("%@: %@", aspect.Left, aspect.DescribeEffect(CultureAspect.Step)),
            QVLocalization.stringForKey("%@: %@", aspect.Right, aspect.DescribeEffect(-CultureAspect.Step)),
            "",
            price,
        ];
        if (aspect.IsRefused(World, toLeft: true))
            lines.Add(QVLocalization.stringForKey("%@: our faction will not hear of it.", aspect.Left));
        if (aspect.IsRefused(World, toLeft: false))
            lines.Add(QVLocalization.stringForKey("%@: our faction will not hear of it.", aspect.Right));
        return string.Join('\n', lines);
    }

    /// <summary>Returns the answer that takes a step. The answer is disabled if the step isn't possible.</summary>
    Answer CreateChangeAnswer(CultureAspect aspect, bool toLeft)
    {
        var isPossible = CanChangeCulture && !aspect.IsRefused(World, toLeft) && !aspect.IsAtEnd(World, toLeft);
        return new(aspect.GetStepName(toLeft), () => ChangeAspect(aspect, toLeft), isPossible);
    }

    void ChangeAspect(CultureAspect aspect, bool toLeft)
    {
        var change = toLeft ? CultureAspect.Step : -CultureAspect.Step;
        World.OfferHousingChange(aspect.GetHousingAfter(World, change), new()
        {
            CheckAvailability = () => CanChangeCulture,
            Deliver = () =>
            {
                aspect.ChangeValue(World, change);
                World.RefreshValueCaches();
            },
            OnDelivered = () =>
            {
                AppDelegate.AdjustTrackCustomEvent("planet.progress",
                    new() { ["action"] = "planet_culture_change", ["culture_type"] = aspect.Id },
                    World.orbit.hasBuiltAcademy ? null : new("soft", "cp", -1));
                Refresh();
            },
        });
    }

    /// <summary>
    /// Returns a text with the price of one or more steps. If the player has no culture points, the text also says at which
    /// population they get the next one.
    /// </summary>
    static string DescribePrice(int steps)
    {
        var price = Goods.FormatCount(steps, "This costs one culture point.", "This costs %@ culture points.");
        return World.culturePointsAvailable() > 0 ? price : $"{price}\n{DescribeNextPoint()}";
    }

    /// <summary>
    /// Returns a text with the population at which the player gets the next culture point. Empty if there are no more to get.
    /// </summary>
    static string DescribeNextPoint()
    {
        var population = World.cultureNextThreshold();
        if (population <= 0) return "";
        return QVLocalization.stringForKey("Next Point: %@ population", QVConstants.QVFormatPopulation(population));
    }
}
