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

    Node? card;
    Task<(bool IsShared, bool IsSaved)>? saving;

    /// <summary>The path of the file from which the last picture is copied to the clipboard.</summary>
    static string Shared => Path.Combine(Device.CacheFolder, "shared_img.png");

    /// <summary>Takes a picture, unless the last one is still being saved.</summary>
    public void TakeScreenShot()
    {
        if (!IsRunning(nameof(screenShotTextSetUp)))
            StartCoroutine(screenShotTextSetUp());
    }

    public IEnumerator screenShotTextSetUp()
    {
        card?.Destroy();
        card = AddCard();
        var line = UIKit.AddText(card, new(108, 5, 192, 18), QVLocalization.stringForKey("Saving..."), 11, color: Color.White);
        line.Alignment = Alignment.MiddleLeft;
        // Let the player see the text first, because taking the picture can freeze a slow machine for a moment.
        yield return Wait.Seconds(0.1f);
        var picture = TakePicture();
        AddPreview(card, picture);
        saving = BackgroundTasks.Run(() => Save(picture));
        yield return saving;
        var (isShared, isSaved) = saving.Result;
        line.Text = isSaved
            ? QVLocalization.stringForKey("Saved in %@", $"{Path.GetFileName(Device.PicturesFolder)}/Verdanova")
            : QVLocalization.stringForKey("The picture could not be saved.");
        if (!isSaved)
            line.Color = QVConstants.WarningColor;
        if (isShared)
            AddCopyButtons(card, line);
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
    static (bool, bool) Save(Texture picture)
    {
        var png = picture.ToPng();
        return (Write(Shared),
            Write(FreePath(Path.Combine(Device.PicturesFolder, "Verdanova"), $"Verdanova{Time.Now:dd-MM-yyyy_HH-mm-ss}")));

        bool Write(string path)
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
    static string FreePath(string folder, string name)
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
        var width = picture.Width * 216 / picture.Height;
        var height = 216;
        var view = UIKit.addImage(4, 4, 96, 54, card);
        view.Sprite = new(Texture.Draw(width, height, canvas =>
            canvas.DrawImage(picture.Image, SKRect.Create(width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear))));
    }

    void AddCopyButtons(Node card, Label line)
    {
        AddButton(0, "Copy Picture", () =>
        {
            if (!Device.Platform.CopyPicture(File.ReadAllBytes(Shared))) return;
            line.Text = QVLocalization.stringForKey("The picture is on the clipboard.");
            Achievement.Unlock(Achievement.Picture); // copying the picture counts as sharing it
        });
        AddButton(1, "Copy Text", () =>
        {
            line.Text = QVLocalization.stringForKey("Watch me terraform %@ #Verdanova", currentGame.WorldNameInSentence());
            Device.Clipboard = $"{line.Text} {RKRater.appStoreURL()}".Trim();
        });

        void AddButton(int index, string title, Action copy) =>
            UIKit.AddTextButton(card, new(108 + index * 98, 30, 94, 26), QVLocalization.stringForKey(title), copy, 11);
    }
}
