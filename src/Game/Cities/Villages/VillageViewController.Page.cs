using System.Numerics;

namespace Verdanova.Game;

// The panel about the village: a picture at the top, and one of three pages below it.
public sealed partial class VillageViewController
{
    const int Culture = 0, Health = 1;

    static readonly Color unhappySkyColor = Color.FromBytes(122, 50, 48), happySkyColor = Color.FromBytes(226, 164, 112);

    Node? page;
    int pageIndex;
    Meter? happinessMeter, familiarityMeter;

    float PictureHeight => PanelWidth * Pictures.VillageHeight / Pictures.VillageWidth;

    public void AddNativesInfoPanel() => ShowNatives(Culture, isRenewed: false);

    void ShowNatives(int tab, bool isRenewed)
    {
        var panel = AddPanel(isRenewed: isRenewed);
        AddPicture(panel);
        var tabs = UIKit.addSegmentControl(10, PictureHeight + 8, PanelWidth - 20, 30, panel);
        tabs.controlDelegate = this;
        foreach (var title in new[] { "Culture", "Health", "Events" }) tabs.AddButton(title);
        tabs.SetIndex(tab);
        SegmentedControlIndexChanged(tabs, tab);
    }

    public void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index)
    {
        if (!infoPanel.Exists()) return;
        pageIndex = index;
        page?.DestroyNow();
        (happinessMeter, familiarityMeter) = (null, null);
        page = Node.View("ContentContainer", infoPanel);
        var top = PictureHeight + 46;
        UIKit.setToRect(new(0, top, PanelWidth, Height - top), page);
        if (index == Culture) ShowCulture(page);
        else if (index == Health) ShowHealth(page);
        else ShowEvents(page);
    }

    /// <summary>Updates the values on the current page.</summary>
    void RefreshPage()
    {
        if (!page.Exists()) return;
        happinessMeter?.Show(Village.happiness(), isBad: Village.happiness() < 0.3f); // unhappy natives end their trade treaty
        familiarityMeter?.Show(Village.familiarity, isBad: false);
        if (pageIndex != Health) return;
        foreach (var row in page.Children.ToArray()) row.DestroyNow();
        ShowHealth(page);
    }

    /// <summary>
    /// Adds a picture of the village. If its level of technology is known, the houses show it. The happier the natives are, the
    /// brighter the sky is.
    /// </summary>
    void AddPicture(Node panel)
    {
        var level = Village.IsInfrastructureKnown ? Math.Clamp((int)Village.techLevel, 1, 5) : 0;
        Add("Village_Sky", Color.Lerp(unhappySkyColor, happySkyColor, Village.happiness()));
        Add("Village_Hills", Color.Lerp(Color.Black, Ground, 0.45f));
        Add($"Village_{level}", Color.White);
        if (Village.hasDome) Add("Village_Dome", Color.White);

        void Add(string name, Color color)
        {
            var image = UIKit.addImage(0, 0, PanelWidth, PictureHeight, panel);
            (image.Sprite, image.Color, image.IsHitTestVisible) = (Assets.Get<Sprite>(name), color, false);
        }
    }

    /// <summary>The average color of the ground around the village.</summary>
    Color Ground
    {
        get
        {
            var color = mapView.Sprite!.Texture!.Average();
            return Color.FromBytes(color.Red, color.Green, color.Blue);
        }
    }

    void ShowCulture(Node page)
    {
        const float MeterHeight = 32;
        happinessMeter = new(page, 0, "Icon_Culture", "Local Happiness");
        familiarityMeter = new(page, MeterHeight, "Icon_Science", "Familiarity");
        RefreshPage();

        var traits = Village.Traits();
        var top = 2 * MeterHeight + 6;
        var height = MathF.Min(24, (page.height() - top - 8) / traits.Length);
        var width = PanelWidth - 20;
        for (var i = 0; i < traits.Length; i++)
        {
            var label = UIKit.AddText(page, new(10, top + i * height, width * 0.5f, height), traits[i].Label, 13);
            var value = UIKit.AddText(page, new(10 + width * 0.5f, top + i * height, width * 0.5f, height), traits[i].Value, 14, color: Color.White);
            (label.Alignment, value.Alignment, value.IsMarkup) = (Alignment.MiddleLeft, Alignment.MiddleRight, false);
        }
    }

    /// <summary>Shows which climate values the natives can live with, and the current values of the world.</summary>
    void ShowHealth(Node page)
    {
        var natives = QVCurrentGame.natives;
        var height = (page.height() - 5) / 5;
        Vector2[] bands = [natives.heatTolerance, natives.pressureTolerance, natives.oxygenTolerance, natives.waterTolerance];
        for (var zone = 0; zone < bands.Length; zone++)
            Node.View("ToleranceView", page).Add<QVToleranceView>()
                .initWithFrameAndToleranceAndZone(new(0, zone * height, PanelWidth, height), bands[zone], (QVFacilityZone)zone);
        var penalty = 1 - natives.totalToleranceScore();
        var effect = Village.hasDome
            ? QVLocalization.stringForKey("Protected by Dome")
            : QVLocalization.stringForKey("%@%% Happiness Penalty", Numbers.Format(penalty * 100));
        UIKit.AddText(page, new(10, bands.Length * height, PanelWidth - 20, height), effect, 18,
            color: Village.hasDome || penalty < 0.5 ? Color.White : QVConstants.WarningColor);
    }

    void ShowEvents(Node page)
    {
        var (_, text) = AddScrollingText(page, new(10, 4, PanelWidth - 20, page.height() - 14), DescribeEvents(), Color.White);
        if (text.Text == "") text.Text = QVLocalization.stringForKey("(none)");
    }

    /// <summary>Returns the current status of the village, followed by everything that has happened there.</summary>
    string DescribeEvents()
    {
        (bool Holds, string Name)[] conditions =
        [
            (Village.hasDome, "Protective Dome"), (Village.hasTradeTreaty, "Trade Treaty"),
            (Village.hasPeaceTreaty, "Peace Treaty"), (Village.hasPlague, "Suffering from Plague"),
        ];
        var standing = string.Concat(conditions.Where(static condition => condition.Holds)
            .Select(static condition => $"\n{QVLocalization.stringForKey(condition.Name)}"));
        return string.Join("\n\n", Village.effects.effects.Select(Describe)
            .Prepend(standing == "" ? "" : Headline(QVLocalization.stringForKey("CURRENT STATUS")) + standing)
            .Where(static part => part != ""));

        static string Describe(QVDictionary effect) => Headline(QVLocalization.stringForKey(effect.ValueForKey("name")))
            + string.Concat(effect.AllKeys().Where(static key => key is not ("name" or "year"))
                .Select(key => "\n" + Change(key, effect.ValueForKey(key).doubleValue())));

        static string Change(string key, double amount) => key == Effect.Money.ToKey()
            ? QVConstants.QVFormatCurrencyWithPlus(amount)
            : QVLocalization.stringForKey($"%@%.0f {key}", "", QVConstants.QVAddPlusIfNecessary(amount));
    }
}
