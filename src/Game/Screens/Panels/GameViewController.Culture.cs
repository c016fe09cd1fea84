using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

// The panel of the people's ways, and of their road to independence above them.
public sealed partial class GameViewController
{
    const string CulturePanel = "343", CultureContent = "343alt", CultureIcon = "Icon_Culture";
    const float RoadHeight = 112, SectionGap = 8, SectionHeight = 88, PortraitSize = 100;

    /// <summary>Of a bar between two words: the side that prevails is the bright one.</summary>
    static readonly Color weakSide = Color.FromBytes(76, 120, 148), strongSide = Color.FromBytes(129, 205, 255);

    public void activateCultureView() => OpenPanel(slot: 2, 1, MakeCulturePanel, TeachCulture);

    public void deactivateCultureView()
    {
        if (ClosePanel(CulturePanel)) BrightenUp();
    }

    /// <summary>It scrolls where a large interface leaves little room.</summary>
    Node MakeCulturePanel()
    {
        BlackBackground();
        // The tutorial has promised a point.
        if (AppDelegate.tutorialCurrentStep() == TutorialStep.CultureSection && QVCurrentGame!.culturePointsAvailable() == 0) QVCurrentGame.cultureBonus++;
        var panel = Node.View(CulturePanel, mainCanvas!.Node);
        UIKit.setToRect(new(0, bottomOfHexButtons, Width, Height + bottomOfHexButtons), panel);
        ScrollView.On(panel, Axis.Vertical);
        FillCulturePanel(panel);
        return panel;
    }

    /// <summary>A point was spent, or there is one again.</summary>
    void RefreshCulture()
    {
        ShowCulturePoints();
        if (mainCanvas!.Node.Find(CulturePanel) is { } panel) FillCulturePanel(panel);
    }

    void FillCulturePanel(Node panel)
    {
        StopRoutine(nameof(ChangeFaed));
        panel.Find(CultureContent)?.DestroyNow();
        var content = Node.View(CultureContent, panel.Get<ScrollView>()!.Content);
        var height = MathF.Max(panel.height(), RoadHeight + 2 * (SectionHeight + SectionGap));
        content.Add<LayoutElement>().PreferredHeight = height;

        var world = QVCurrentGame!;
        AddPortrait(30, RoadHeight - PortraitSize, world.factionCharacter()); // stands behind the sections
        AddPortrait(Width - PortraitSize - 30, (RoadHeight - PortraitSize) / 2, world.factionIcon());
        AddRoad(content);
        var size = new Vector2((Width - 3 * SectionGap) / 2, (height - RoadHeight) / 2 - SectionGap);
        for (var i = 0; i < CultureSection.All.Length; i++)
        {
            var place = new Vector2(SectionGap, RoadHeight) + new Vector2(i % 2, i / 2) * (size + new Vector2(SectionGap));
            cultureSliderSection(CultureSection.All[i], new(place.X, place.Y, size.X, size.Y), content);
        }

        void AddPortrait(float x, float y, string sprite)
        {
            var view = UIKit.addIconButton(x, y, PortraitSize, PortraitSize, content);
            view.Get<Image>()!.Sprite = Assets.Get<Sprite>(sprite);
            view.Get<RKButton>()!.Tapped += DisplayFactionInfoPopup;
        }
    }

    /// <summary>Two opposite words with a bar between them, which the player can move once the academy teaches everybody.</summary>
    void cultureSliderSection(CultureSection culture, Rect frame, Node parent)
    {
        const float Margin = 12;
        var world = QVCurrentGame!;
        var (hasPoints, isFree) = (world.culturePointsAvailable() > 0, world.orbit.hasBuiltAcademy);
        var section = AddSection(culture.Topic, frame, parent, isInviting: hasPoints, hasPoints || isFree ? () => AskForCulture(culture) : null);
        var (middle, width) = (frame.Height / 2, frame.Width - 2 * Margin);
        Write("1", new(Margin, middle - 39, width, 13), culture.Topic, 10, Alignment.MiddleCenter, section);
        var left = Write("2", new(Margin, middle - 26, width / 2, 22), culture.Left, 15, Alignment.MiddleLeft, section);
        var right = Write("3", new(Margin + width / 2, middle - 26, width / 2, 22), culture.Right, 15, Alignment.MiddleRight, section);
        var effect = Write("5", new(Margin, middle + 18, width, 18), "", 12, Alignment.MiddleCenter, section);

        var center = UIKit.addImage(frame.Width / 2 - 0.5f, middle, 1, 12, section);
        (center.Color, center.TakesTouches) = (strongSide.WithAlpha(0.6f), false);

        var slider = Glass.Slider(section);
        slider.Node.Name = "4";
        UIKit.setToRect(new(Margin - 3, middle - 4, width + 6, 20), slider.Node);
        var (fill, track) = (slider.Fill!.Get<Image>()!, slider.Node.Find("Track")!.Get<Image>()!);
        foreach (var bar in new[] { fill, track }) bar.Node.Box.SizeDelta = bar.Node.Box.SizeDelta with { Y = 5 };
        (slider.Max, slider.WholeNumbers) = (20, true);
        slider.Value = (float)(culture.Value(world) * 10 + 10);
        if (isFree) slider.Changed += _ =>
        {
            culture.Set(world, Shown());
            Show();
        };
        else
        {
            slider.Handle!.Active = false;
            slider.DestroyNow(); // only its bar stays
            (slider.Node.Get<CanvasGroup>()!.Alpha, slider.Node.Get<Image>()!.TakesTouches) = (1, false);
        }
        Show();
        var size = MathF.Min(left.FittedSize, right.FittedSize); // neither word is more than the other
        foreach (var word in new[] { left, right }) UIKit.setLabelSize(word, size);

        double Shown() => (slider.Value - 10) / 10.0; // in whole steps: the middle is the middle, by whatever way one came there

        void Show()
        {
            effect.Text = culture.Effect(Shown());
            ChangeCultureBold(Shown(), left, right);
            changeSliderColors(slider.Value, fill, track);
        }
    }

    public static void ChangeCultureBold(double value, Label left, Label right)
    {
        foreach (var (label, prevails) in new[] { (left, value > 0), (right, value < 0) })
        {
            label.Bold = prevails;
            UIKit.setLabelFont(label, prevails ? "Montserrat-Regular" : "Montserrat-Light");
        }
    }

    /// <param name="value">From 0 to 20.</param>
    public static void changeSliderColors(float value, Image fill, Image background)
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
        (section.Node.Name, section.Color, section.KeepsAspect) = (name, UIKit.Pane, false);
        AddLayer("Frame").Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);
        if (isInviting)
        {
            var light = AddLayer("Frame_Light", Glow);
            light.Color = QVConstants.QVColorBlueGlow.WithAlpha(0);
            StartRoutine(ChangeFaed(light));
        }
        if (tapped == null) return section.Node;
        var ground = AddLayer("white");
        (ground.Node.Name, ground.TakesTouches, ground.Color) = ("6", true, QVConstants.QVColorBlueGlow);
        var button = ground.Node.Add<RKButton>();
        button.Tints = new() { Normal = Color.Clear, Highlighted = Color.White.WithAlpha(0.1f), Pressed = Color.White.WithAlpha(0.25f) };
        button.Tapped += () =>
        {
            StopRoutine(nameof(ChangeFaed));
            tapped();
        };
        return section.Node;

        Image AddLayer(string sprite, float beyond = 0)
        {
            var image = UIKit.addImage(0, 0, 0, 0, section.Node);
            image.Node.Box.Fill();
            (image.Node.Box.OffsetMin, image.Node.Box.OffsetMax) = (new(-beyond), new(beyond));
            (image.Sprite, image.Style, image.KeepsAspect, image.TakesTouches) = (Assets.Get<Sprite>(sprite), ImageStyle.Sliced, false, false);
            return image;
        }
    }

    static Label Write(string name, Rect frame, string text, float size, Alignment alignment, Node parent)
    {
        var label = UIKit.AddText(parent, frame, text, size, letterSpacing: 5);
        (label.Node.Name, label.Alignment, label.TakesTouches) = (name, alignment, false);
        return label;
    }

    /// <summary>Pulses until it is stopped, by its name: all that do so stop together.</summary>
    public static IEnumerator ChangeFaed(Image image)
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

    void AskForCulture(CultureSection culture)
    {
        if (IsPaused()) return;
        var world = QVCurrentGame!;
        List<string> lines =
        [
            culture.Question,
            "",
            $"{culture.Left}: {culture.Effect(CultureSection.Step)}",
            $"{culture.Right}: {culture.Effect(-CultureSection.Step)}",
            "",
            QVLocalization.stringForKey(world.orbit.hasBuiltAcademy
                ? "The Lagrange Academy teaches it to everybody: this costs no culture point." : "This costs one culture point."),
        ];
        foreach (var toLeft in new[] { true, false })
            if (culture.IsRefused(world, toLeft))
                lines.Add(QVLocalization.stringForKey("%@: our faction will not hear of it.", toLeft ? culture.Left : culture.Right));
        new Notice(QVLocalization.stringForKey(culture.Title), string.Join('\n', lines))
        {
            Icon = CultureIcon,
            IsTinted = true,
            No = Way(toLeft: true),
            Cancel = new(QVLocalization.stringForKey("Cancel")),
            Yes = Way(toLeft: false),
        }.Show();

        Answer Way(bool toLeft) => new(culture.Gain(toLeft), () => MoveCulture(culture, toLeft),
            IsPossible: !culture.IsRefused(world, toLeft) && !culture.IsAtEnd(world, toLeft));
    }

    void MoveCulture(CultureSection culture, bool toLeft) => new Offer
    {
        IsThere = () => QVCurrentGame!.orbit.hasBuiltAcademy || QVCurrentGame.culturePointsAvailable() > 0,
        Deliver = () => culture.Move(QVCurrentGame!, toLeft ? CultureSection.Step : -CultureSection.Step),
        Then = RefreshCulture,
    }.SellTo(QVCurrentGame!);

    public void economyTapped() => AskForCulture(CultureSection.All[0]);
    public void ecopolicyTapped() => AskForCulture(CultureSection.All[1]);
    public void politicsTapped() => AskForCulture(CultureSection.All[2]);
    public void valuesTapped() => AskForCulture(CultureSection.All[3]);

    /// <summary>Who leads this world, and what it takes to win for them.</summary>
    public void DisplayFactionInfoPopup()
    {
        var world = QVCurrentGame!;
        new Notice(world.localizedFactionName(), QVGame.factionDescriptions(world.factionID, world.planetName))
        {
            Icon = world.factionCharacter(),
            Size = new(600, 300),
            IsMessage = true,
        }.Show();
    }
}
