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
        nextSiteButton = previousSiteButton = null;

        var round = SwitchableSites;
        var place = round.IndexOf(site);
        if (place < 0 && !IsRunning(nameof(LeaveLostSite))) StartCoroutine(LeaveLostSite());
        if (round.Count > 1)
        {
            var next = round[(place + 1) % round.Count];
            nextSiteButton = AddSwitch(next, Width / 4 + 20 - Gap, $"{ShownName(next)} >>", Alignment.MiddleRight);
        }
        if (round.Count > 2)
        {
            var previous = place > 0 ? round[place - 1] : round[^1];
            previousSiteButton = AddSwitch(previous, 20, $"<< {ShownName(previous)}", Alignment.MiddleLeft);
        }
        var top = HeaderHeight + (round.Count > 1 ? SwitchHeight : 10);
        UIKit.setToRect(new(Margin, top, Width / 2 - Margin - Gap, Height - top), List.tableView.Node);

        static string ShownName(QVSite site) => site.name.InCapitals();
    }

    /// <summary>Leaves the screen of a place that no longer exists, once the player has closed all popups.</summary>
    IEnumerator LeaveLostSite()
    {
        yield return null;
        yield return Wait.Until(static () => Scenes.FindComponent<RKPopupView>() == null);
        goBack();
    }

    public void SwitchToSite(QVSite site)
    {
        AppDelegate.segueObjectValues[Key] = site;
        Scenes.Load(GetType().Name);
    }

    Node AddSwitch(QVSite target, float x, string title, Alignment alignment)
    {
        var button = UIKit.addButton(x, HeaderHeight, Width / 4 - 20, SwitchHeight, mainCanvas!.Node);
        var label = button.Get<Label>()!;
        (label.Text, label.IsMarkup, label.Alignment, label.LetterSpacing) = (title, false, alignment, 0);
        label.Wraps = false;
        UIKit.setLabelSize(label, 16);
        button.Get<RKButton>()!.Tapped += () => SwitchToSite(target);
        return button;
    }
}
