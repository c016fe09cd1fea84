using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>The people's ways, and their road to independence above them.</summary>
sealed partial class CulturePanel : HubPanel
{
    const string Content = "343alt", Sign = "Icon_Culture";
    const float RoadHeight = 112, SectionGap = 8, SectionHeight = 88, PortraitSize = 100;

    /// <summary>Of a bar between two words: the side that prevails is the bright one.</summary>
    static readonly Color weakSide = Color.FromBytes(76, 120, 148), strongSide = Color.FromBytes(129, 205, 255);

    ScrollView scroll = null!;

    protected override float Delay => 1;

    /// <summary>It scrolls where a large interface leaves little room.</summary>
    protected override Node Make()
    {
        Darken();
        // The tutorial has promised a point.
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.CultureSection && World.culturePointsAvailable() == 0) World.cultureBonus++;
        var view = Node.View("343", Hub.mainCanvas!.Node);
        UIKit.setToRect(new(0, Top, Width, Height - Top), view);
        scroll = ScrollView.AddTo(view, Axis.Vertical);
        Fill();
        return view;
    }

    /// <summary>A point was spent, or there is one again.</summary>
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

        AddPortrait(30, RoadHeight - PortraitSize, World.factionCharacter()); // stands behind the sections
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

    /// <summary>Two opposite words with a bar between them, which the player can move once the academy teaches everybody.</summary>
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
        // A bar is as long as its side is strong. A knob stands near the word that it chooses.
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
            slider.DestroyNow(); // only its bar stays
            (slider.Node.Get<CanvasGroup>()!.Alpha, slider.Node.Get<Image>()!.IsHitTestVisible) = (1, false);
        }
        Show();
        var size = MathF.Min(left.FittedSize, right.FittedSize); // neither word is more than the other
        foreach (var word in new[] { left, right }) UIKit.setLabelSize(word, size);

        double At(float value) => toLeft * (value - 10) / 10.0; // in whole steps: the middle is the middle, by whatever way one came there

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

    /// <param name="value">From 0 to 20.</param>
    public static void ColorSides(float value, Image fill, Image background)
    {
        fill.Color = value > 10 ? strongSide : weakSide;
        background.Color = value < 10 ? strongSide : weakSide;
    }

    /// <summary>A pane of glass. Its frame pulses while there is a point to be spent on it.</summary>
    /// <param name="tapped">None if there is nothing to be done.</param>
    Node AddSection(string name, Rect frame, Node parent, bool isInviting, Action? tapped)
    {
        const float Glow = 3; // beyond the frame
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

    /// <summary>Pulses until it is stopped, by its name: all that do so stop together.</summary>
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

    /// <summary>And, if the player can't pay it, when he can.</summary>
    static string PriceOf(int steps)
    {
        var price = Goods.Counted(steps, "This costs one culture point.", "This costs %@ culture points.");
        return World.culturePointsAvailable() > 0 ? price : $"{price}\n{NextPoint()}";
    }

    /// <summary>"" when there will be no more.</summary>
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

    /// <summary>Who leads this world, and what it takes to win for them.</summary>
    public static void ShowFaction() => new Notice(World.localizedFactionName(), QVGame.factionDescriptions(World.factionID, World.planetName))
    {
        Icon = World.factionCharacter(),
        Size = new(600, 300),
        IsMessage = true,
    }.Show();
}
