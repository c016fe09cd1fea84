namespace Verdanova.Game;

// The panel's page about the governor of the city.
public sealed partial class ExamineCityViewController
{
    const float FaceTop = 50;

    bool isGovernorShown;

    // Portraits have the proportions of their hexagonal frames.
    float FaceHeight => MathF.Min(100, Height * 0.28f);
    float FaceWidth => FaceHeight * 0.87f;

    /// <summary>
    /// Updates the screen after a governor has been assigned, unassigned, or changed, because governors affect a city's values.
    /// </summary>
    public void RefreshGovernor()
    {
        if (isGovernorShown && cultureContainer!.Parent == infoPanel) SegmentedControlIndexChanged(null, GovernorTab);
        updateHeaderInfo();
    }

    void ShowGovernor(Node page, QVCity city)
    {
        if (city.governorID == QVGovernorType.Unknown) ShowVacancy(page, city);
        else ShowGovernor(page, city.Governor());
    }

    void ShowVacancy(Node page, QVCity city)
    {
        var top = Height * 0.25f;
        var seat = UIKit.addImage((PanelWidth - FaceWidth) / 2, top, FaceWidth, FaceHeight, page);
        (seat.Sprite, seat.Alpha) = (Assets.Get<Sprite>("GovernorHex_Common"), 0.5f);
        var sign = UIKit.addImage(FaceWidth / 4, FaceHeight / 4, FaceWidth / 2, FaceHeight / 2, seat.Node);
        (sign.Sprite, sign.Color) = (Assets.Get<Sprite>("Icon_Government"), QVConstants.QVColorBlueGlow);
        UIKit.AddText(page, new(10, top + FaceHeight, PanelWidth - 20, 40),
            QVLocalization.stringForKey("No governor is assigned to this city."), 14, color: Color.White);
        AddAction(page, new(10, Height - 44, PanelWidth - 20, 34), "Assign", () =>
        {
            if (CheckCanChange()) GovernorPicker.Ask(city);
        });
    }

    void ShowGovernor(Node page, QVGovernor governor)
    {
        const float LevelHeight = 38;
        var (left, width, half) = (FaceWidth + 20, PanelWidth - FaceWidth - 30, (PanelWidth - 30) / 2);
        var face = UIKit.addImage(10, FaceTop, FaceWidth, FaceHeight, page);
        face.Sprite = Assets.Get<Sprite>(governor.HeadshotWithHex());
        face.Node.Add<RKButton>().Tapped += governor.ShowDetailPopup;
        var name = QVLocalization.stringForKey(governor.Name());
        UIKit.AddText(page, new(left, FaceTop, width, FaceHeight - LevelHeight), name, 20, color: Color.White)
            .Alignment = Alignment.MiddleLeft;

        var (sheet, top) = (new GovernorSheet(page, governor), FaceTop + FaceHeight + 8);
        sheet.AddLevel(left, top - LevelHeight - 8, width);
        sheet.AddStory(new(10, top, PanelWidth - 20, Height - 54 - top));
        AddAction(page, new(10, Height - 44, half, 34), "Unassign", () =>
        {
            if (CheckCanChange()) governor.RequestUnassignment();
        });
        PowerButton.Add(page, new(half + 20, Height - 44, half, 34), governor, 16);
    }
}
