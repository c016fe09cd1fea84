namespace Verdanova.Game;

// The panel's page about the governor of the city.
public sealed partial class ExamineCityViewController
{
    const float PortraitTop = 50, MaxPortraitHeight = 100;

    bool isGovernorShown;

    float PortraitHeight => MathF.Min(MaxPortraitHeight, Height * 0.28f);

    /// <summary>The width of the portrait, which has the proportions of its hexagonal frame.</summary>
    float PortraitWidth => PortraitHeight * 0.87f;

    /// <summary>
    /// Updates the screen after a governor has been assigned, unassigned, or changed, because governors affect a city's values.
    /// </summary>
    public void RefreshGovernor()
    {
        if (isGovernorShown && tabContent!.Parent == infoPanel)
            ShowTab(GovernorTab);
        updateHeaderInfo();
    }

    void ShowGovernorPage(Node page, QVCity city)
    {
        if (city.governorID == QVGovernorType.Unknown)
            ShowVacancy(page, city);
        else
            ShowGovernor(page, city.Governor());
    }

    /// <summary>Shows that the city has no governor, and a button to assign one.</summary>
    void ShowVacancy(Node page, QVCity city)
    {
        var frameLeft = (PanelWidth - PortraitWidth) / 2;
        var frameTop = Height * 0.25f;
        var frame = UIKit.addImage(frameLeft, frameTop, PortraitWidth, PortraitHeight, page);
        frame.Sprite = Assets.Get<Sprite>("GovernorHex_Common");
        frame.Alpha = 0.5f;

        // The icon is in the middle of the frame, and half as large.
        var icon = UIKit.addImage(PortraitWidth / 4, PortraitHeight / 4, PortraitWidth / 2, PortraitHeight / 2, frame.Node);
        icon.Sprite = Assets.Get<Sprite>("Icon_Government");
        icon.Color = QVConstants.QVColorBlueGlow;

        var text = QVLocalization.stringForKey("No governor is assigned to this city.");
        UIKit.AddText(page, new(PanelMargin, frameTop + PortraitHeight, PanelContentWidth, 40), text, 14, color: Color.White);
        AddButton(page, new(PanelMargin, Height - ButtonRowHeight, PanelContentWidth, ButtonHeight), "Assign", ChooseGovernor);

        void ChooseGovernor()
        {
            if (CheckCanChange())
                GovernorPicker.Open(city);
        }
    }

    /// <summary>
    /// Shows the portrait, name, level, and story of a governor, and buttons to unassign them or use their power.
    /// </summary>
    void ShowGovernor(Node page, QVGovernor governor)
    {
        const float LevelHeight = 38, SpaceBelowPortrait = 8;
        var portrait = UIKit.addImage(PanelMargin, PortraitTop, PortraitWidth, PortraitHeight, page);
        portrait.Sprite = Assets.Get<Sprite>(governor.HeadshotWithHex());
        portrait.Node.Add<RKButton>().Tapped += governor.ShowDetailPopup;

        var textLeft = PortraitWidth + 2 * PanelMargin;
        var textWidth = PanelWidth - PortraitWidth - 3 * PanelMargin;
        var nameFrame = new Rect(textLeft, PortraitTop, textWidth, PortraitHeight - LevelHeight);
        var name = UIKit.AddText(page, nameFrame, QVLocalization.stringForKey(governor.Name()), 20, color: Color.White);
        name.Alignment = Alignment.MiddleLeft;

        var sheet = new GovernorSheet(page, governor);
        var storyTop = PortraitTop + PortraitHeight + SpaceBelowPortrait;
        sheet.AddLevel(textLeft, storyTop - LevelHeight - SpaceBelowPortrait, textWidth);
        sheet.AddDetails(new(PanelMargin, storyTop, PanelContentWidth, Height - RoomForButtons - storyTop));

        var buttonWidth = (PanelWidth - 3 * PanelMargin) / 2;
        var buttonTop = Height - ButtonRowHeight;
        AddButton(page, new(PanelMargin, buttonTop, buttonWidth, ButtonHeight), "Unassign", Unassign);
        PowerButton.Add(page, new(buttonWidth + 2 * PanelMargin, buttonTop, buttonWidth, ButtonHeight), governor, 16);

        void Unassign()
        {
            if (CheckCanChange())
                governor.RequestUnassignment();
        }
    }
}
