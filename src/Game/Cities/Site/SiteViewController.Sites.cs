using System.Collections;

namespace Verdanova.Game;

// Switches to the next or the previous place.
public abstract partial class SiteViewController
{
    const float SwitchHeight = 44;

    public Node? nextSiteButton, previousSiteButton;

    /// <summary>The places that the player can switch between, including the current one.</summary>
    protected abstract List<QVSite> SwitchableSites { get; }

    /// <summary>
    /// Updates the buttons for the next and the previous place. Leaves the screen if the current place no longer exists.
    /// </summary>
    public void UpdateSwitchButtons()
    {
        nextSiteButton?.DestroyNow();
        previousSiteButton?.DestroyNow();
        nextSiteButton = null;
        previousSiteButton = null;

        var sites = SwitchableSites;
        var index = sites.IndexOf(site);
        var isLost = index < 0;
        if (isLost && !IsRunning(nameof(LeaveLostSite)))
            StartCoroutine(LeaveLostSite());

        // After the last place comes the first one. With only two places, the next one is also the previous one.
        if (sites.Count > 1)
        {
            var next = sites[(index + 1) % sites.Count];
            var left = Width / 4 + Margin - Gap;
            nextSiteButton = AddSwitchButton(next, left, $"{next.name.InCapitals()} >>", Alignment.MiddleRight);
        }
        if (sites.Count > 2)
        {
            var previous = index > 0 ? sites[index - 1] : sites[^1];
            previousSiteButton = AddSwitchButton(previous, Margin, $"<< {previous.name.InCapitals()}", Alignment.MiddleLeft);
        }
        PlaceList(hasSwitchButtons: sites.Count > 1);
    }

    /// <summary>Places the list below the header and, if there are any, the buttons for other places.</summary>
    void PlaceList(bool hasSwitchButtons)
    {
        var top = HeaderHeight + (hasSwitchButtons ? SwitchHeight : Gap);
        UIKit.setToRect(new(Margin, top, ListWidth, Height - top), List.tableView.Node);
    }

    /// <summary>Leaves the screen of a place that no longer exists, once the player has closed all popups.</summary>
    IEnumerator LeaveLostSite()
    {
        yield return null;
        yield return Wait.Until(static () => Scenes.FindComponent<RKPopupView>() == null);
        goBack();
    }

    public void SwitchToSite(QVSite site) => Open(site);

    /// <summary>Adds a button that switches to another place. Two of them share the width of the list.</summary>
    Node AddSwitchButton(QVSite target, float left, string title, Alignment alignment)
    {
        var width = Width / 4 - Margin;
        var button = UIKit.addButton(left, HeaderHeight, width, SwitchHeight, mainCanvas!.Node);
        var label = button.Get<Label>()!;
        label.Text = title;
        label.IsMarkup = false; // the player may have chosen the name
        label.Alignment = alignment;
        label.LetterSpacing = 0;
        label.Wraps = false;
        UIKit.setLabelSize(label, 16);
        button.Get<RKButton>()!.Tapped += () => SwitchToSite(target);
        return button;
    }
}
