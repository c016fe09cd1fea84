namespace Verdanova.Game;

// The cards of the offers. A card shows what the player gets, and its button shows the price.
public sealed partial class StorePageCollectionViewController
{
    /// <summary>The space between two cards, and the space below them for the scroll bar.</summary>
    const float Gap = 12;

    internal const float CardWidth = 174;

    const float PaneWidth = CardWidth - Gap, Margin = 10, TextMargin = 5, RibbonSize = 80;

    /// <summary>Distances from the top of a card.</summary>
    const float TitleTop = 5, SubtitleTop = 27, SubtitleBottom = 51;

    /// <summary>The distance from the bottom of a card to the top of its button.</summary>
    const float RoomForButton = 44;

    /// <summary>The space between the button and the note above, and the usual height of the note.</summary>
    const float NoteGap = 8, NoteHeight = 42;

    const float MinPictureHeight = 80;

    sealed class Card : CollectionViewCell
    {
        public override string reuseIdentifier => ""; // never reused, because all cards are different
    }

    public override CollectionViewCell GetCellForCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        var offer = new StoreOffer(contentArray[indexPath.row]);
        var cell = CreateCell(collectionView.Node.height());
        var pane = AddPane(cell.Node);

        // The ribbon shows the remaining time or a text.
        var hasRibbon = offer.End != null || offer.Badge != null;

        AddTitles(offer, pane, hasRibbon);
        var note = AddNote(offer, pane);
        AddTakeButton(offer, pane, OnTapped);
        AddPictures(offer, pane, hasRibbon, roomBelow: RoomForButton + NoteGap + note.height());
        if (offer.End is { } end)
            AddCountdownToCell(cell, CardWidth, end);
        else if (offer.Badge is { } badge)
            AddBadgeToCell(cell, CardWidth, badge);
        if (offer.Info != null)
            AddInfo(offer, offer.Info, pane);
        return cell;

        void OnTapped()
        {
            if (offer.IsFreeGovernorPack)
                OfferFreePack();
            else
                didSelectRowInCollectionViewAtIndexPath(collectionView, indexPath);
        }
    }

    Card CreateCell(float height)
    {
        m_numInstancesCreated++;
        var cell = Node.View($"VisibleCounterCellInstance_{m_numInstancesCreated}").Add<Card>();
        cell.Node.Box.SizeDelta = new(CardWidth, height);
        return cell;
    }

    /// <summary>Adds the visible part of a card. The cell is larger, because it includes the space around the card.</summary>
    static Node AddPane(Node cell)
    {
        var pane = Node.View("Card", cell);
        UIKit.setToRect(new(Gap / 2, 0, PaneWidth, cell.height() - Gap), pane);
        var image = pane.Add<Image>();
        image.Sprite = Assets.Get<Sprite>("Button_SquareBlue");
        image.Style = ImageStyle.Sliced;
        return pane;
    }

    /// <summary>Adds the title and the subtitle. A ribbon leaves less space for the subtitle.</summary>
    void AddTitles(StoreOffer offer, Node pane, bool hasRibbon)
    {
        const float SubtitleHeight = SubtitleBottom - SubtitleTop;
        var title = sectionIndex == StorePage.Credits ? offer.Title : offer.Title.InCapitals();
        AddCardText(pane, TitleTop, SubtitleTop - TitleTop, title, 20, Color.White);

        var subtitleHeight = hasRibbon ? 0.6f * SubtitleHeight : SubtitleHeight;
        var subtitle = AddCardText(pane, SubtitleTop, subtitleHeight, offer.Subtitle, 12, Color.White);
        subtitle.Alignment = Alignment.UpperCenter;
    }

    static Label AddCardText(Node pane, float y, float height, string text, float size, Color color) =>
        UIKit.AddText(pane, new(TextMargin, y, PaneWidth - 2 * TextMargin, height), text, size, color: color);

    /// <summary>Adds the button with which the player takes the offer. It shows the price.</summary>
    static void AddTakeButton(StoreOffer offer, Node pane, Action take)
    {
        var frame = new Rect(Margin, pane.height() - RoomForButton, PaneWidth - 2 * Margin, RoomForButton - Margin);
        var button = UIKit.AddTextButton(pane, frame, offer.ButtonText, take, 14);
        button.setEnabled(!offer.IsReceived);
    }

    /// <summary>
    /// Adds the note above the button. On a low card, a short note is only as high as its text, because the picture needs the
    /// space.
    /// </summary>
    static Node AddNote(StoreOffer offer, Node pane)
    {
        const float RoomForNote = RoomForButton + NoteGap + NoteHeight;
        var cardHeight = pane.height();
        var note = AddCardText(pane, cardHeight - RoomForNote, NoteHeight, offer.Note, 12, QVConstants.QVColorBlueGlow);

        var isLowCard = cardHeight < SubtitleBottom + RoomForNote + MinPictureHeight;
        var textHeight = note.PreferredHeight;
        if (isLowCard && textHeight < NoteHeight)
        {
            var top = cardHeight - (RoomForButton + NoteGap + textHeight);
            UIKit.setToRect(new(TextMargin, top, PaneWidth - 2 * TextMargin, textHeight), note.Node);
        }
        return note.Node;
    }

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
    /// <param name="roomBelow">The distance from the bottom of the card to the space for the picture.</param>
    static void AddPictures(StoreOffer offer, Node pane, bool hasRibbon, float roomBelow)
    {
        const float RoomForRibbon = 20, MaxHeight = PaneWidth - 32;

        // The picture is below the ribbon. On a low card, there is no room for that, so the picture is beside the ribbon.
        var availableHeight = pane.height() - SubtitleBottom - roomBelow;
        var offset = hasRibbon ? Math.Clamp(availableHeight - MinPictureHeight, 0, RoomForRibbon) : 0;
        availableHeight -= offset;
        var isBesideRibbon = hasRibbon && offset < RoomForRibbon;
        var ribbonWidth = isBesideRibbon ? RibbonSize - Gap / 2 - Margin : 0; // without the part in the margin
        var width = PaneWidth - 2 * Margin - ribbonWidth;

        // Without a note, the picture can use its space.
        var spaceOfNote = offer.HasNote ? 0 : roomBelow - RoomForButton - Margin;
        var height = MathF.Min(availableHeight + spaceOfNote, MaxHeight);
        var top = SubtitleBottom + offset + MathF.Max(0, availableHeight - height) / 2;

        if (offer.GovernorTier != null)
            AddPicture($"GovernorHex_{offer.GovernorTier}");
        AddPicture(offer.Icon);

        void AddPicture(string name) => UIKit.addImage(Margin, top, width, height, pane).Sprite = Assets.Get<Sprite>(name);
    }

    /// <summary>Adds a small button that opens a message about the offer.</summary>
    static void AddInfo(StoreOffer offer, string info, Node pane)
    {
        const float Size = 15;
        var view = UIKit.addButton(TextMargin, SubtitleBottom - 5, Size, Size, pane);
        view.Get<Label>()!.Text = "i";
        view.Get<RKButton>()!.Tapped += ShowInfo;

        var circle = UIKit.addImage(0, 0, Size, Size, view);
        circle.Sprite = Assets.Get<Sprite>("Bio_SupportCircle");
        circle.Color = QVConstants.QVColorBlueGlow;
        circle.IsHitTestVisible = false;

        void ShowInfo()
        {
            var message = new Notice(offer.Title, info)
            {
                Icon = offer.Icon,
                Size = new(475, 150),
                IsMessage = true,
            };
            message.Show();
        }
    }
}
