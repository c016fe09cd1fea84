namespace Verdanova.Game;

// The resource that the player scans for.
public sealed partial class MinePlacementViewController
{
    /// <summary>The name of the popup in which the player chooses a resource. Tests find the popup by this name.</summary>
    const string PickerName = "987";

    const int PickerHeight = 175;

    public QVMineResource resourceType;

    double Cost => outpost.newModulePrice() * ((int)resourceType + 1);

    public void chooseResourceID(QVMineResource resource)
    {
        resourceType = resource;
        resourceButton.GetInChildren<Label>()!.Text = QVMine.nameForResource(resource).InCapitals();
        QVArchiver.Save((int)resource, QVConstants.QVPreferredResourceUDKey);
        establishButton.GetInChildren<Label>()!.Text = QVLocalization.stringForKey("Establish Mine\n(%@)", QVConstants.QVFormatCurrency(Cost));
        distributionMap = outpost.distributionMapForResource((int)resource);
        updateCurrentScannerValue();
        if (QVCurrentGame.orbit.hasBuiltSurveyor && !ignoreSurveyor)
            (mapView.Material, mapView.Sprite, mapView.Color) = (null, new(distributionMap), QVConstants.QVColorBlueGlow);
        else
        {
            outpost.map(mapView);
            mapView.Color = Color.White;
        }
    }

    public void resourceTapped()
    {
        var popup = new Node(nameof(QVPopup)).Add<QVPopup>();
        popup.initWithSize(new(Width - 20, PickerHeight));
        popup.setTitle(QVLocalization.stringForKey("Resource Type"));
        popup.RemoveContent();
        popup.Node.Name = PickerName;
        for (var resource = QVMineResource.Carbon; resource < QVMineResource.Count; resource++)
        {
            var button = resourceButtonForResource(resource, popup);
            UIKit.setToRect(new((Width - 40) / 5 * (int)resource + 12, 38, button.width(), button.height()), button);
        }
        popup.showWithInstantDismissal();
    }

    Node resourceButtonForResource(QVMineResource resource, QVPopup popup)
    {
        var (width, height) = ((Width - 40) / 5 - 4, PickerHeight - 46);
        var button = UIKit.addQVButton(0, 0, width, height, popup.popupView);
        button.Name = $"{(int)resource}";
        var isKnown = QVCurrentGame.resourceLog.Contains(resource);
        var symbol = button.GetInChildren<Label>()!;
        StyleLabel(symbol, QVMine.symbolForResource(resource), 2, 50, 36);
        StyleLabel(UIKit.addLabel(0, 0, 0, 0, button), QVMine.nameForResource(resource), 52, 20, 16);
        StyleLabel(UIKit.addLabel(0, 0, 0, 0, button), QVMine.tagForResource(resource), 74, 30, 12);
        if (!isKnown)
            StyleLabel(UIKit.addLabel(0, 0, 0, 0, button), QVLocalization.stringForKey("not researched"), 107, 16, 12).Color = QVConstants.QVColorBlueGlow;
        button.Get<RKButton>()!.Tapped += () => resourceTypeSelected(button, popup);
        return button;

        Label StyleLabel(Label label, string text, float y, float textHeight, float size)
        {
            UIKit.setToRect(new(4, y, width - 8, textHeight), label.Node);
            UIKit.setLabelSize(label, size);
            (label.Text, label.LetterSpacing, label.IsHitTestVisible) = (text, 1, false);
            label.Color = isKnown ? Color.White : new(0.667f, 0.667f, 0.667f);
            return label;
        }
    }

    void resourceTypeSelected(Node button, QVPopup popup)
    {
        var resource = (QVMineResource)button.Name.intValue();
        if (QVCurrentGame.resourceLog.Contains(resource))
        {
            chooseResourceID(resource);
            popup.dismissPopup();
        }
        else
            Notice.ShowMessage("Resource Unavailable", QVLocalization.stringForKey("Ore not researched",
                QVMine.lowercaseNameForResource(resource)), "Icon_Science", isTinted: true);
    }
}
