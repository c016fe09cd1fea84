namespace Verdanova.Game;

// The cards of the offers. A card shows what the player gets, and its button shows the price.
public sealed partial class StorePageCollectionViewController
{
    /// <summary>The space between two cards, and the space below them for the scroll bar.</summary>
    const float Gap = 12;

    internal const float CardWidth = 174;

    const float PaneWidth = CardWidth - Gap, Margin = 10, RibbonSize = 80;

    /// <summary>
    /// Vertical positions on a card. Those of the subtitle are measured from the top of the card, and the others from the bottom.
    /// </summary>
    const float SubtitleTop = 27, SubtitleEnd = 51, NoteTop = 94, ButtonTop = 44;

    const float MinPictureHeight = 80;

    /// <summary>The text on the button of an offer that the player has already taken.</summary>
    internal const string Received = nameof(Received);

    sealed class Card : CollectionViewCell
    {
        public override string reuseIdentifier => ""; // never reused, because all cards are different
    }

    public override CollectionViewCell GetCellForCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        var offer = contentArray[indexPath.row];
        var height = collectionView.Node.height() - Gap;
        var cell = Node.View($"VisibleCounterCellInstance_{++m_numInstancesCreated}").Add<Card>();
        cell.Node.Box.SizeDelta = new(CardWidth, collectionView.Node.height());
        var pane = Node.View("Card", cell.Node);
        UIKit.setToRect(new(Gap / 2, 0, PaneWidth, height), pane);
        var glass = pane.Add<Image>();
        glass.Sprite = Assets.Get<Sprite>("Button_SquareBlue");
        glass.Style = ImageStyle.Sliced;

        var title = Shown(offer, "title");
        Write(5, 22, sectionIndex == StorePage.Credits ? title : title.InCapitals(), 20, Color.White);
        var end = offer.ValueForKey("countdown");
        var badge = offer.ValueForKey("badge");
        var isReceived = offer.ValueForKey("button") == Received;
        if (isReceived || (IsFree(offer) && badge?.Contains('%') == true))
            badge = null; // no discounts on free offers
        var hasRibbon = (end ?? badge) != null; // leaves less space for the subtitle
        var subtitle = Write(SubtitleTop, (SubtitleEnd - SubtitleTop) * (hasRibbon ? 0.6f : 1), Shown(offer, "subtitle"), 12,
            Color.White);
        subtitle.Alignment = Alignment.UpperCenter;
        var note = Write(height - NoteTop, NoteTop - ButtonTop - 8, Shown(offer, "note"), 12, QVConstants.QVColorBlueGlow);
        var noteTop = NoteTop;
        if (height < SubtitleEnd + NoteTop + MinPictureHeight && note.PreferredHeight is var lines && lines < note.Node.height())
        {
            noteTop = ButtonTop + 8 + lines; // the picture needs the space
            UIKit.setToRect(new(5, height - noteTop, PaneWidth - 10, lines), note.Node);
        }
        UIKit.AddTextButton(pane, new(Margin, height - ButtonTop, PaneWidth - 2 * Margin, ButtonTop - Margin),
            Shown(offer, "button"), Taken, 14)
            .setEnabled(!isReceived);

        AddPictures(offer, pane, hasRibbon, noteTop);
        if (end != null)
            AddCountdownToCell(cell, CardWidth, end.longValue());
        else if (badge != null)
            AddBadgeToCell(cell, CardWidth, badge);
        if (offer.ValueForKey("info") is { } info)
            AddInfo(offer, info, pane);
        return cell;

        Label Write(float y, float height, string text, float size, Color color) =>
            UIKit.AddText(pane, new(5, y, PaneWidth - 10, height), text, size, color: color);

        void Taken()
        {
            if (offer.ValueForKey("action") == "governorPack" && IsFree(offer))
                DailyRewardGovernor();
            else
                didSelectRowInCollectionViewAtIndexPath(collectionView, indexPath);
        }
    }

    static bool IsFree(QVDictionary offer) => offer.ValueForKey("button") == "FREE";

    /// <summary>Adds a ribbon to the corner of a card, which shows how much longer the offer is available.</summary>
    public static void AddCountdownToCell(CollectionViewCell cell, float cellWidth, long fileTime)
    {
        var ribbon = AddRibbon(cell, cellWidth);
        var end = FileTime.ToUtc(fileTime);
        var label = UIKit.AddCountdown(ribbon, new(12, 32, 64, 16), "@time", end, 17, RKDurationStringStyle.Clock);
        label.shouldWorkWhenPaused = true;
        StyleLabel(label);
    }

    /// <summary>Adds a ribbon to the corner of a card, with a text of one or two lines.</summary>
    public static void AddBadgeToCell(CollectionViewCell cell, float cellWidth, string text) =>
        StyleLabel(UIKit.AddText(AddRibbon(cell, cellWidth),
        text.Contains('\n') ? new(0, 29.6f, 72, 20) : new(16, 32, 57.6f, 16), text, 20));

    static Node AddRibbon(CollectionViewCell cell, float cellWidth)
    {
        var ribbon = UIKit.addImage(cellWidth - RibbonSize, 24, RibbonSize, RibbonSize, cell.Node);
        ribbon.Sprite = Assets.Get<Sprite>("Store_Badge");
        ribbon.IsHitTestVisible = false;
        return ribbon.Node;
    }

    static void StyleLabel(Label label) =>
        (label.Color, label.Alignment, label.Bold, label.IsHitTestVisible) = (Color.White, Alignment.MiddleRight, true, false);

    /// <summary>
    /// Adds the picture of an offer, as large as the space allows. Governors are shown in the frame of their tier.
    /// </summary>
    void AddPictures(QVDictionary offer, Node pane, bool isBelowRibbon, float noteTop)
    {
        const float Ribbon = 20;
        var room = pane.height() - SubtitleEnd - noteTop;
        var start = isBelowRibbon ? Math.Clamp(room - MinPictureHeight, 0, Ribbon) : 0;
        // On a low card, the ribbon is beside the picture instead of above it.
        var width = PaneWidth - 2 * Margin - (isBelowRibbon && start < Ribbon ? RibbonSize - Gap / 2 - Margin : 0);
        room -= start;
        // Without a note, the picture can use its space.
        var size = MathF.Min(room + (offer.ContainsKey("note") ? 0 : noteTop - ButtonTop - Margin), PaneWidth - 32);
        var top = SubtitleEnd + start + MathF.Max(0, room - size) / 2;
        if (offer.ValueForKey("governorTier") is { } tier)
            Add().Sprite = Assets.Get<Sprite>($"GovernorHex_{tier}");
        Add().Sprite = Assets.Get<Sprite>(offer.ValueForKey("icon")!);

        Image Add() => UIKit.addImage(Margin, top, width, size, pane);
    }

    static void AddInfo(QVDictionary offer, string info, Node pane)
    {
        var button = UIKit.addButton(5, SubtitleEnd - 5, 15, 15, pane);
        button.Get<Label>()!.Text = "i";
        var circle = UIKit.addImage(0, 0, 15, 15, button);
        circle.Sprite = Assets.Get<Sprite>("Bio_SupportCircle");
        circle.Color = QVConstants.QVColorBlueGlow;
        circle.IsHitTestVisible = false;
        button.Get<RKButton>()!.Tapped += () => new Notice(Shown(offer, "title"), info)
        {
            Icon = offer.ValueForKey("icon")!,
            Size = new(475, 150),
            IsMessage = true,
        }.Show();
    }

    /// <summary>Returns a text of an offer in the player's language. Texts with values in them are already translated.</summary>
    static string Shown(QVDictionary offer, string key) =>
        offer.ValueForKey(key) is not { } text ? "" : LanguageTables.Has(text) ? QVLocalization.stringForKey(text) : text;
}
