using System.Collections;
using SkiaSharp;

namespace Verdanova.Game;

// Takes the picture, saves it, and offers to copy it.
public sealed partial class PhotoMode
{
    /// <summary>The minimum height of a picture's 16:9 area, in pixels (4K).</summary>
    const float MinPictureHeight = 2160;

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
        var message = UIKit.AddText(
            resultCard, new(108, 5, 192, 18), QVLocalization.stringForKey("Saving..."), 11, color: Color.White);
        message.Alignment = Alignment.MiddleLeft;

        // Let the player see the text first, because taking the picture can freeze a slow machine for a moment.
        yield return Wait.Seconds(0.1f);
        var picture = TakePicture();
        AddPreview(resultCard, picture);

        saving = BackgroundTasks.Run(() => Save(picture));
        yield return saving;
        var (isShared, isSaved) = saving.Result;
        message.Text = isSaved
            ? QVLocalization.stringForKey("Saved in %@", $"{Path.GetFileName(Device.PicturesFolder)}/Verdanova")
            : QVLocalization.stringForKey("The picture could not be saved.");

        if (!isSaved)
            message.Color = QVConstants.WarningColor;
        if (isShared)
            AddCopyButtons(resultCard, message);
    }

    /// <summary>Waits until the picture is saved, in case the player quits right after taking it.</summary>
    protected override void OnQuit() => saving?.Wait();

    Texture TakePicture()
    {
        screenCanvas = new Node("Picture").Add<Canvas>();
        // The texts have the same size in all pictures, regardless of the interface size.
        screenCanvas.Resolution = 405 * Screen.Width / Screen.StageHeight;
        try
        {
            if (showOverlay)
            {
                LeftPanelInfo();
                RightPanelInfo();
            }
            AddCaption("tag", QVLocalization.stringForKey("Made with Verdanova"), Alignment.LowerRight)
                .Color = UIKit.SecondaryTextColor;
            return Painter.TakeScreenshot(Math.Max(1, MinPictureHeight / Screen.StageHeight), screenCanvas);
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
        for (var i = 2; File.Exists(path); i++)
            path = Path.Combine(folder, $"{name}_{i}.png");
        return path;
    }

    /// <summary>Adds the card in the lower-left corner, which shows the last picture and whether it was saved.</summary>
    Node AddCard()
    {
        const float Height = 62, Width = 308;
        var pane = UIKit.addImage(Margin, Node.height() - Height - Margin, Width, Height, Node);
        pane.Node.Name = "card";
        pane.Color = UIKit.PanelColor;
        return pane.Node;
    }

    static void AddPreview(Node card, Texture picture)
    {
        const int Height = 216;
        var width = picture.Width * Height / picture.Height;
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        var preview = Texture.Draw(width, Height, canvas =>
            canvas.DrawImage(picture.Image, SKRect.Create(width, Height), smooth));
        UIKit.addImage(4, 4, 96, 54, card).Sprite = new(preview);
    }

    void AddCopyButtons(Node card, Label message)
    {
        AddButton(0, "Copy Picture", () =>
        {
            if (!Device.Platform.CopyPicture(File.ReadAllBytes(SharedFile))) return;

            message.Text = QVLocalization.stringForKey("The picture is on the clipboard.");
            Achievement.Unlock(Achievement.Picture); // copying the picture counts as sharing it
        });
        AddButton(1, "Copy Text", () =>
        {
            message.Text = QVLocalization.stringForKey("Watch me terraform %@ #Verdanova", currentGame.WorldNameInSentence());
            Device.Clipboard = $"{message.Text} {RKRater.appStoreURL()}".Trim();
        });

        void AddButton(int index, string title, Action copy) =>
            UIKit.AddTextButton(card, new(108 + index * 98, 30, 94, 26), QVLocalization.stringForKey(title), copy, 11);
    }
}
