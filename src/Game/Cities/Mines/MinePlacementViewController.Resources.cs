namespace Verdanova.Game;

// The resource that the player scans for.
public sealed partial class MinePlacementViewController
{
    /// <summary>The name of the popup in which the player chooses a resource. Tests find the popup by this name.</summary>
    const string PickerName = "987";

    const int PickerHeight = 175;

    public QVMineResource resourceType;

    /// <summary>The price of a mine for the chosen resource, in thousands of credits.</summary>
    double Cost => outpost.newModulePrice() * ((int)resourceType + 1);

    /// <summary>The distance between the left edges of two buttons in the picker.</summary>
    float PickerColumnWidth => (Width - 40) / (int)QVMineResource.Count;

    /// <summary>Scans for a resource from now on, also on other maps.</summary>
    public void chooseResourceID(QVMineResource resource)
    {
        resourceType = resource;
        QVArchiver.Save((int)resource, QVConstants.QVPreferredResourceUDKey);
        resourceButton.GetInChildren<Label>()!.Text = QVMine.nameForResource(resource).InCapitals();
        var price = QVConstants.QVFormatCurrency(Cost);
        establishButton.GetInChildren<Label>()!.Text = QVLocalization.stringForKey("Establish Mine\n(%@)", price);

        distributionMap = outpost.distributionMapForResource((int)resource);
        updateCurrentScannerValue();
        ShowMap();
    }

    /// <summary>Shows the distribution of the resource if the surveyor satellite is in use, and a plain map otherwise.</summary>
    void ShowMap()
    {
        if (QVCurrentGame.orbit.hasBuiltSurveyor && !ignoreSurveyor)
        {
            mapView.Material = null;
            mapView.Sprite = new(distributionMap);
            mapView.Color = QVConstants.QVColorBlueGlow;
        }
        else
        {
            outpost.map(mapView);
            mapView.Color = Color.White;
        }
    }

    /// <summary>Opens a popup in which the player chooses a resource.</summary>
    public void resourceTapped()
    {
        const float Left = 12, Top = 38;
        var popup = new Node(nameof(QVPopup)).Add<QVPopup>();
        popup.initWithSize(new(Width - 20, PickerHeight));
        popup.setTitle(QVLocalization.stringForKey("Resource Type"));
        popup.RemoveContent();
        popup.Node.Name = PickerName;

        for (var resource = QVMineResource.Carbon; resource < QVMineResource.Count; resource++)
        {
            var button = resourceButtonForResource(resource, popup);
            UIKit.setToRect(new(PickerColumnWidth * (int)resource + Left, Top, button.width(), button.height()), button);
        }
        popup.showWithInstantDismissal();
    }

    /// <summary>Adds a button with the symbol, name, and description of a resource.</summary>
    Node resourceButtonForResource(QVMineResource resource, QVPopup popup)
    {
        var button = UIKit.addQVButton(0, 0, PickerColumnWidth - 4, PickerHeight - 46, popup.popupView);
        button.Name = $"{(int)resource}";
        button.Get<RKButton>()!.Tapped += () => resourceTypeSelected(button, popup);

        var isKnown = QVCurrentGame.resourceLog.Contains(resource);
        var color = isKnown ? Color.White : new(0.667f, 0.667f, 0.667f);
        var symbol = button.GetInChildren<Label>()!;
        SetUpLine(symbol, QVMine.symbolForResource(resource), top: 2, height: 50, textSize: 36, color);
        AddLine(button, QVMine.nameForResource(resource), top: 52, height: 20, textSize: 16, color);
        AddLine(button, QVMine.tagForResource(resource), top: 74, height: 30, textSize: 12, color);

        if (!isKnown)
        {
            var note = QVLocalization.stringForKey("not researched");
            AddLine(button, note, top: 107, height: 16, textSize: 12, QVConstants.QVColorBlueGlow);
        }
        return button;
    }

    static void AddLine(Node button, string text, float top, float height, float textSize, Color color) =>
        SetUpLine(UIKit.addLabel(0, 0, 0, 0, button), text, top, height, textSize, color);

    /// <summary>Sets the text of a label, and places it on its button.</summary>
    static void SetUpLine(Label label, string text, float top, float height, float textSize, Color color)
    {
        const float LineMargin = 4;
        var button = label.Node.Parent!;
        UIKit.setToRect(new(LineMargin, top, button.width() - 2 * LineMargin, height), label.Node);
        UIKit.setLabelSize(label, textSize);
        label.Text = text;
        label.LetterSpacing = 1;
        label.IsHitTestVisible = false;
        label.Color = color;
    }

    /// <summary>Chooses the resource of a button, or explains that it hasn't been researched yet.</summary>
    void resourceTypeSelected(Node button, QVPopup popup)
    {
        var resource = (QVMineResource)button.Name.intValue();
        if (QVCurrentGame.resourceLog.Contains(resource))
        {
            chooseResourceID(resource);
            popup.dismissPopup();
        }
        else
        {
            var text = QVLocalization.stringForKey("Ore not researched", QVMine.lowercaseNameForResource(resource));
            Notice.ShowMessage("Resource Unavailable", text, "Icon_Science", isTinted: true);
        }
    }
}
