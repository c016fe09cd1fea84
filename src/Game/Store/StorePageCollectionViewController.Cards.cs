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
        m_numInstancesCreated++;
        var cell = Node.View($"VisibleCounterCellInstance_{m_numInstancesCreated}").Add<Card>();
        cell.Node.Box.SizeDelta = new(CardWidth, collectionView.Node.height());
        var height = collectionView.Node.height() - Gap;
        var pane = AddPane(cell.Node, height);

        var title = Translate(offer, "title");
        AddCardText(pane, 5, 22, sectionIndex == StorePage.Credits ? title : title.InCapitals(), 20, Color.White);

        var countdown = offer.ValueForKey("countdown");
        var isReceived = offer.ValueForKey("button") == Received;
        var badge = FindBadge(offer, isReceived);
        var hasRibbon = countdown != null || badge != null; // leaves less space for the subtitle
        var subtitleHeight = (SubtitleEnd - SubtitleTop) * (hasRibbon ? 0.6f : 1);
        var subtitle = AddCardText(pane, SubtitleTop, subtitleHeight, Translate(offer, "subtitle"), 12, Color.White);
        subtitle.Alignment = Alignment.UpperCenter;

        var noteTop = AddNote(offer, pane, height);
        var buttonFrame = new Rect(Margin, height - ButtonTop, PaneWidth - 2 * Margin, ButtonTop - Margin);
        UIKit.AddTextButton(pane, buttonFrame, Translate(offer, "button"), OnTapped, 14).setEnabled(!isReceived);

        AddPictures(offer, pane, hasRibbon, noteTop);
        if (countdown != null)
            AddCountdownToCell(cell, CardWidth, countdown.longValue());
        else if (badge != null)
            AddBadgeToCell(cell, CardWidth, badge);
        if (offer.ValueForKey("info") is { } info)
            AddInfo(offer, info, pane);
        return cell;

        void OnTapped()
        {
            if (offer.ValueForKey("action") == "governorPack" && IsFree(offer))
                DailyRewardGovernor();
            else
                didSelectRowInCollectionViewAtIndexPath(collectionView, indexPath);
        }
    }

    static Node AddPane(Node cell, float height)
    {
        var pane = Node.View("Card", cell);
        UIKit.setToRect(new(Gap / 2, 0, PaneWidth, height), pane);
        var image = pane.Add<Image>();
        image.Sprite = Assets.Get<Sprite>("Button_SquareBlue");
        image.Style = ImageStyle.Sliced;
        return pane;
    }

    static Label AddCardText(Node pane, float y, float height, string text, float size, Color color) =>
        UIKit.AddText(pane, new(5, y, PaneWidth - 10, height), text, size, color: color);

    /// <summary>Returns the text on the ribbon, or null if there is none. Free offers have no discounts.</summary>
    static string? FindBadge(QVDictionary offer, bool isReceived)
    {
        var badge = offer.ValueForKey("badge");
        var isUselessDiscount = IsFree(offer) && badge?.Contains('%') == true;
        return isReceived || isUselessDiscount ? null : badge;
    }

    /// <summary>Adds the note above the button. Returns its distance from the bottom of the card.</summary>
    static float AddNote(QVDictionary offer, Node pane, float height)
    {
        const float BottomGap = 8;
        var note = AddCardText(pane, height - NoteTop, NoteTop - ButtonTop - BottomGap, Translate(offer, "note"), 12,
            QVConstants.QVColorBlueGlow);
        var isLowCard = height < SubtitleEnd + NoteTop + MinPictureHeight;
        var textHeight = note.PreferredHeight;
        if (!isLowCard || textHeight >= note.Node.height()) return NoteTop;

        // The picture needs the space that the note doesn't use.
        var noteTop = ButtonTop + BottomGap + textHeight;
        UIKit.setToRect(new(5, height - noteTop, PaneWidth - 10, textHeight), note.Node);
        return noteTop;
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
    public static void AddBadgeToCell(CollectionViewCell cell, float cellWidth, string text)
    {
        var hasTwoLines = text.Contains('\n');
        var frame = hasTwoLines ? new Rect(0, 29.6f, 72, 20) : new Rect(16, 32, 57.6f, 16);
        StyleLabel(UIKit.AddText(AddRibbon(cell, cellWidth), frame, text, 20));
    }

    static Node AddRibbon(CollectionViewCell cell, float cellWidth)
    {
        var ribbon = UIKit.addImage(cellWidth - RibbonSize, 24, RibbonSize, RibbonSize, cell.Node);
        ribbon.Sprite = Assets.Get<Sprite>("Store_Badge");
        ribbon.IsHitTestVisible = false;
        return ribbon.Node;
    }

    static void StyleLabel(Label label)
    {
        label.Color = Color.White;
        label.Alignment = Alignment.MiddleRight;
        label.Bold = true;
        label.IsHitTestVisible = false;
    }

    /// <summary>
    /// Adds the picture of an offer, as large as the space allows. Governors are shown in the frame of their tier.
    /// </summary>
    void AddPictures(QVDictionary offer, Node pane, bool isBelowRibbon, float noteTop)
    {
        const float MaxRibbonOffset = 20;
        var availableHeight = pane.height() - SubtitleEnd - noteTop;
        var offset = isBelowRibbon ? Math.Clamp(availableHeight - MinPictureHeight, 0, MaxRibbonOffset) : 0;
        availableHeight -= offset;

        // On a low card, the ribbon is beside the picture instead of above it.
        var isBesideRibbon = isBelowRibbon && offset < MaxRibbonOffset;
        var width = PaneWidth - 2 * Margin - (isBesideRibbon ? RibbonSize - Gap / 2 - Margin : 0);

        // Without a note, the picture can use its space.
        var spaceOfNote = offer.ContainsKey("note") ? 0 : noteTop - ButtonTop - Margin;
        var height = MathF.Min(availableHeight + spaceOfNote, PaneWidth - 32);
        var top = SubtitleEnd + offset + MathF.Max(0, availableHeight - height) / 2;
        if (offer.ValueForKey("governorTier") is { } tier)
            AddPicture($"GovernorHex_{tier}");
        AddPicture(offer.ValueForKey("icon")!);

        void AddPicture(string name) => UIKit.addImage(Margin, top, width, height, pane).Sprite = Assets.Get<Sprite>(name);
    }

    static void AddInfo(QVDictionary offer, string info, Node pane)
    {
        var button = UIKit.addButton(5, SubtitleEnd - 5, 15, 15, pane);
        button.Get<Label>()!.Text = "i";

        var circle = UIKit.addImage(0, 0, 15, 15, button);
        circle.Sprite = Assets.Get<Sprite>("Bio_SupportCircle");
        circle.Color = QVConstants.QVColorBlueGlow;
        circle.IsHitTestVisible = false;

        button.Get<RKButton>()!.Tapped += () => new Notice(Translate(offer, "title"), info)
        {
            Icon = offer.ValueForKey("icon")!,
            Size = new(475, 150),
            IsMessage = true,
        }.Show();
    }

    /// <summary>
    /// Returns a text of an offer in the player's language, or "" if there is none. Texts with values in them are already
    /// translated.
    /// </summary>
    static string Translate(QVDictionary offer, string key)
    {
        if (offer.ValueForKey(key) is not { } text) return "";
        return LanguageTables.Has(text) ? QVLocalization.stringForKey(text) : text;
    }
}
