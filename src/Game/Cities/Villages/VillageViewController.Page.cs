using System.Numerics;

namespace Verdanova.Game;

// The panel about the village: a picture at the top, and one of three pages below it.
public sealed partial class VillageViewController
{
    const int CultureTab = 0, HealthTab = 1;

    /// <summary>The happiness below which the natives end their trade treaty with the player.</summary>
    const float LowestHappinessForTrade = 0.3f;

    static readonly Color unhappySkyColor = Color.FromBytes(122, 50, 48), happySkyColor = Color.FromBytes(226, 164, 112);

    /// <summary>The content of the selected tab.</summary>
    Node? page;
    int shownTab;

    /// <summary>The meters on the page about the natives' culture, or null while another page is open.</summary>
    Meter? happinessMeter, familiarityMeter;

    float PictureHeight => PanelWidth * Pictures.VillageHeight / Pictures.VillageWidth;

    public void AddNativesInfoPanel() => ShowNatives(CultureTab, isRenewed: false);

    protected override void ShowSitePanel() => AddNativesInfoPanel();

    void ShowNatives(int tab, bool isRenewed)
    {
        var panel = OpenPanel(isRenewed: isRenewed);
        AddPicture(panel);
        var tabs = UIKit.addSegmentControl(PanelMargin, PictureHeight + 8, PanelContentWidth, 30, panel);
        tabs.controlDelegate = this;
        tabs.AddButton("Culture");
        tabs.AddButton("Health");
        tabs.AddButton("Events");
        tabs.SetIndex(tab);
        SegmentedControlIndexChanged(tabs, tab);
    }

    public void SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index)
    {
        if (!infoPanel.Exists()) return;

        shownTab = index;
        page?.DestroyNow();
        happinessMeter = null;
        familiarityMeter = null;

        page = Node.View("ContentContainer", infoPanel);
        var top = PictureHeight + 46;
        UIKit.setToRect(new(0, top, PanelWidth, Height - top), page);
        if (index == CultureTab)
            ShowCulture(page);
        else if (index == HealthTab)
            ShowHealth(page);
        else
            ShowEvents(page);
    }

    /// <summary>Updates the values on the current page.</summary>
    void RefreshPage()
    {
        if (!page.Exists()) return;

        RefreshMeters();
        if (shownTab == HealthTab)
        {
            foreach (var row in page.Children.ToArray())
                row.DestroyNow();
            ShowHealth(page);
        }
    }

    void RefreshMeters()
    {
        happinessMeter?.Show(Village.happiness(), isBad: Village.happiness() < LowestHappinessForTrade);
        familiarityMeter?.Show(Village.familiarity, isBad: false);
    }

    /// <summary>
    /// Adds a picture of the village. If its level of technology is known, the houses show it. The happier the natives are, the
    /// brighter the sky is.
    /// </summary>
    void AddPicture(Node panel)
    {
        var houses = Village.IsInfrastructureKnown ? Math.Clamp((int)Village.techLevel, 1, 5) : 0;
        AddPictureLayer(panel, "Village_Sky", Color.Lerp(unhappySkyColor, happySkyColor, Village.happiness()));
        AddPictureLayer(panel, "Village_Hills", Color.Lerp(Color.Black, GetGroundColor(), 0.45f));
        AddPictureLayer(panel, $"Village_{houses}", Color.White);
        if (Village.hasDome)
            AddPictureLayer(panel, "Village_Dome", Color.White);
    }

    void AddPictureLayer(Node panel, string spriteName, Color color)
    {
        var image = UIKit.addImage(0, 0, PanelWidth, PictureHeight, panel);
        image.Sprite = Assets.Get<Sprite>(spriteName);
        image.Color = color;
        image.IsHitTestVisible = false;
    }

    /// <summary>Returns the average color of the ground around the village.</summary>
    Color GetGroundColor()
    {
        var average = mapView.Sprite!.Texture!.Average();
        return Color.FromBytes(average.Red, average.Green, average.Blue);
    }

    void ShowCulture(Node page)
    {
        const float MeterHeight = 32;
        happinessMeter = new(page, top: 0, "Icon_Culture", "Local Happiness");
        familiarityMeter = new(page, top: MeterHeight, "Icon_Science", "Familiarity");
        RefreshMeters();
        AddTraits(page, top: 2 * MeterHeight + 6);
    }

    /// <summary>Lists the traits of the natives, each with its name on the left and its value on the right.</summary>
    void AddTraits(Node page, float top)
    {
        var traits = Village.GetTraits();
        var rowHeight = MathF.Min(24, (page.height() - top - 8) / traits.Length);
        var halfWidth = PanelContentWidth * 0.5f;
        for (var i = 0; i < traits.Length; i++)
        {
            var rowTop = top + i * rowHeight;
            var name = UIKit.AddText(page, new(PanelMargin, rowTop, halfWidth, rowHeight), traits[i].Label, 13);
            name.Alignment = Alignment.MiddleLeft;

            var valueFrame = new Rect(PanelMargin + halfWidth, rowTop, halfWidth, rowHeight);
            var value = UIKit.AddText(page, valueFrame, traits[i].Value, 14, color: Color.White);
            value.Alignment = Alignment.MiddleRight;
            value.IsMarkup = false;
        }
    }

    /// <summary>Shows which climate values the natives can live with, and the current values of the world.</summary>
    void ShowHealth(Node page)
    {
        var natives = QVCurrentGame.natives;
        Vector2[] tolerances =
        [
            natives.heatTolerance, natives.pressureTolerance, natives.oxygenTolerance, natives.waterTolerance,
        ];

        var rowCount = tolerances.Length + 1; // the last row shows the effect on the natives' happiness
        var rowHeight = (page.height() - 5) / rowCount;
        for (var zone = 0; zone < tolerances.Length; zone++)
        {
            var row = Node.View("ToleranceView", page).Add<QVToleranceView>();
            var frame = new Rect(0, zone * rowHeight, PanelWidth, rowHeight);
            row.initWithFrameAndToleranceAndZone(frame, tolerances[zone], (QVFacilityZone)zone);
        }

        AddHealthEffect(page, new(PanelMargin, tolerances.Length * rowHeight, PanelContentWidth, rowHeight));
    }

    /// <summary>Shows by how much the climate lowers the natives' happiness. A dome protects them from it.</summary>
    void AddHealthEffect(Node page, Rect frame)
    {
        var penalty = 1 - QVCurrentGame.natives.totalToleranceScore();
        var text = Village.hasDome
            ? QVLocalization.stringForKey("Protected by Dome")
            : QVLocalization.stringForKey("%@%% Happiness Penalty", Numbers.Format(penalty * 100));
        var isBad = !Village.hasDome && penalty >= 0.5;
        UIKit.AddText(page, frame, text, 18, color: isBad ? QVConstants.WarningColor : Color.White);
    }
}
