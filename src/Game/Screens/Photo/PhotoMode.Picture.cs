using System.Collections;
using SkiaSharp;

namespace Verdanova.Game;

// Takes the picture, saves it, and offers to copy it.
public sealed partial class PhotoMode
{
    /// <summary>The minimum height of a picture's 16:9 area, in pixels (4K).</summary>
    const float MinPictureHeight = 2160;

    // The card that shows the last picture: a preview on the left, and a message with two buttons below it on the right.
    const float CardPadding = 4, PreviewWidth = 96, PreviewHeight = 54, MessageWidth = 192;
    const float MessageLeft = CardPadding + PreviewWidth + 2 * CardPadding;

    /// <summary>
    /// The canvas with the texts on the picture. It is the only canvas that appears there, so the interface doesn't have to be
    /// hidden, and can't stay hidden if something fails.
    /// </summary>
    public Canvas? screenCanvas;

    Node? resultCard;
    Task<(bool IsShared, bool IsSaved)>? saving;

    /// <summary>The path of the file from which the last picture is copied to the clipboard.</summary>
    static string SharedFile => Path.Combine(Device.CacheFolder, "shared_img.png");

    /// <summary>Takes a picture, unless the last one is still being saved.</summary>
    public void TakeScreenShot()
    {
        if (!IsRunning(nameof(screenShotTextSetUp)))
            StartCoroutine(screenShotTextSetUp());
    }

    public IEnumerator screenShotTextSetUp()
    {
        resultCard?.Destroy();
        resultCard = AddCard();
        var messageFrame = new Rect(MessageLeft, 5, MessageWidth, 18);
        var message = UIKit.AddText(resultCard, messageFrame, QVLocalization.stringForKey("Saving..."), 11, color: Color.White);
        message.Alignment = Alignment.MiddleLeft;

        // Let the player see the text first, because taking the picture can freeze a slow machine for a moment.
        yield return Wait.Seconds(0.1f);
        var picture = TakePicture();
        AddPreview(resultCard, picture);

        saving = BackgroundTasks.Run(() => Save(picture));
        yield return saving;
        var (isShared, isSaved) = saving.Result;
        if (isSaved)
        {
            var folder = $"{Path.GetFileName(Device.PicturesFolder)}/Verdanova";
            message.Text = QVLocalization.stringForKey("Saved in %@", folder);
        }
        else
        {
            message.Text = QVLocalization.stringForKey("The picture could not be saved.");
            message.Color = QVConstants.WarningColor;
        }
        if (isShared)
            AddCopyButtons(resultCard, message);
    }

    /// <summary>Waits until the picture is saved, in case the player quits right after taking it.</summary>
    protected override void OnQuit() => saving?.Wait();

    Texture TakePicture()
    {
        const float HeightInUnits = 405; // the texts have the same size in all pictures, regardless of the interface size
        screenCanvas = new Node("Picture").Add<Canvas>();
        screenCanvas.Resolution = HeightInUnits * Screen.Width / Screen.StageHeight;
        try
        {
            if (showOverlay)
            {
                LeftPanelInfo();
                RightPanelInfo();
            }
            var tag = AddCaption("tag", QVLocalization.stringForKey("Made with Verdanova"), Alignment.LowerRight);
            tag.Color = UIKit.SecondaryTextColor;

            var scale = Math.Max(1, MinPictureHeight / Screen.StageHeight);
            return Painter.TakeScreenshot(scale, screenCanvas);
        }
        finally
        {
            screenCanvas.Node.DestroyNow();
        }
    }

    /// <returns>Whether the picture can be copied, and whether it was saved in the player's pictures folder.</returns>
    static (bool IsShared, bool IsSaved) Save(Texture picture)
    {
        var png = picture.ToPng();
        var isShared = TryWrite(SharedFile);
        var folder = Path.Combine(Device.PicturesFolder, "Verdanova");
        var isSaved = TryWrite(FindFreePath(folder, $"Verdanova{Time.Now:dd-MM-yyyy_HH-mm-ss}"));
        return (isShared, isSaved);

        bool TryWrite(string path)
        {
            try
            {
                SafeFile.Write(path, png);
                return true;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error(error, "Saving a picture");
                return false;
            }
        }
    }

    /// <summary>
    /// Returns the path for a new picture. Adds a number if the file already exists, for example because the clock was set back.
    /// </summary>
    static string FindFreePath(string folder, string name)
    {
        var path = Path.Combine(folder, name + ".png");
        for (var number = 2; File.Exists(path); number++)
            path = Path.Combine(folder, $"{name}_{number}.png");
        return path;
    }

    /// <summary>Adds the card in the lower-left corner, which shows the last picture and whether it was saved.</summary>
    Node AddCard()
    {
        const float CardWidth = MessageLeft + MessageWidth + 2 * CardPadding, CardHeight = PreviewHeight + 2 * CardPadding;
        var top = Node.height() - CardHeight - Margin;
        var pane = UIKit.addImage(Margin, top, CardWidth, CardHeight, Node);
        pane.Node.Name = "card";
        pane.Color = UIKit.PanelColor;
        return pane.Node;
    }

    /// <summary>Adds a small copy of a picture, which is sharp even if the interface is enlarged.</summary>
    static void AddPreview(Node card, Texture picture)
    {
        const int PixelHeight = 4 * (int)PreviewHeight;
        var pixelWidth = picture.Width * PixelHeight / picture.Height;
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        var copy = Texture.Draw(pixelWidth, PixelHeight, canvas =>
            canvas.DrawImage(picture.Image, SKRect.Create(pixelWidth, PixelHeight), smooth));

        var preview = UIKit.addImage(CardPadding, CardPadding, PreviewWidth, PreviewHeight, card);
        preview.Sprite = new(copy);
    }

    /// <summary>Adds the buttons that copy the picture, and a text about it, to the clipboard.</summary>
    void AddCopyButtons(Node card, Label message)
    {
        AddCopyButton(card, 0, "Copy Picture", CopyPicture);
        AddCopyButton(card, 1, "Copy Text", CopyText);

        void CopyPicture()
        {
            if (!Device.Platform.CopyPicture(File.ReadAllBytes(SharedFile))) return;

            message.Text = QVLocalization.stringForKey("The picture is on the clipboard.");
            Achievement.Unlock(Achievement.Picture); // copying the picture counts as sharing it
        }

        void CopyText()
        {
            var text = QVLocalization.stringForKey("Watch me terraform %@ #Verdanova", currentGame.WorldNameInSentence());
            message.Text = text;
            Device.Clipboard = $"{text} {RKRater.appStoreURL()}".Trim();
        }
    }

    static void AddCopyButton(Node card, int index, string title, Action copy)
    {
        const float Gap = 4, ButtonWidth = (MessageWidth - Gap) / 2, Top = 30, ButtonHeight = 26;
        var frame = new Rect(MessageLeft + index * (ButtonWidth + Gap), Top, ButtonWidth, ButtonHeight);
        UIKit.AddTextButton(card, frame, QVLocalization.stringForKey(title), copy, 11);
    }
}
