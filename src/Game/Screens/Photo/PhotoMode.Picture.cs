using System.Collections;
using SkiaSharp;

namespace Verdanova.Game;

// The picture itself, and what becomes of it.
public sealed partial class PhotoMode
{
    /// <summary>Of the stage on a picture, at least: 4K.</summary>
    const float MinPictureHeight = 2160;

    /// <summary>
    /// For what is written on the picture, which shows no other one: so nothing has to be hidden for it, and whatever fails,
    /// nothing has to come back.
    /// </summary>
    public Canvas? screenCanvas;

    Node? card;
    Task<(bool IsShared, bool IsSaved)>? saving;

    /// <summary>The last picture, to be handed on.</summary>
    static string Shared => Path.Combine(Device.CacheFolder, "shared_img.png");

    /// <summary>One after the other.</summary>
    public void TakeScreenShot()
    {
        if (!IsRunning(nameof(screenShotTextSetUp))) StartCoroutine(screenShotTextSetUp());
    }

    public IEnumerator screenShotTextSetUp()
    {
        card?.Destroy();
        card = AddCard();
        var line = UIKit.AddText(card, new(108, 5, 192, 18), QVLocalization.stringForKey("Saving..."), 11, color: Color.White);
        line.Alignment = Alignment.MiddleLeft;
        yield return Wait.Seconds(0.1f); // the player sees it: a slow machine then stands still for a moment
        var picture = TakePicture();
        AddPreview(card, picture);
        saving = BackgroundTasks.Run(() => Save(picture));
        yield return saving;
        var (isShared, isSaved) = saving.Result;
        line.Text = isSaved
            ? QVLocalization.stringForKey("Saved in %@", $"{Path.GetFileName(Device.PicturesFolder)}/Verdanova")
            : QVLocalization.stringForKey("The picture could not be saved.");
        if (!isSaved) line.Color = QVConstants.WarningColor;
        if (isShared) AddCopyButtons(card, line);
    }

    /// <summary>It is written to the end, even if the player leaves at once.</summary>
    protected override void OnQuit() => saving?.Wait();

    Texture TakePicture()
    {
        screenCanvas = new Node("Picture").Add<Canvas>();
        screenCanvas.Resolution = 405 * Screen.Width / Screen.StageHeight; // as large on every picture, however large the player has the interface
        try
        {
            if (showOverlay)
            {
                LeftPanelInfo();
                RightPanelInfo();
            }
            AddCaption("tag", QVLocalization.stringForKey("Made with Verdanova"), Alignment.LowerRight).Color = UIKit.SecondaryTextColor;
            return Painter.TakeScreenshot(Math.Max(1, MinPictureHeight / Screen.StageHeight), screenCanvas);
        }
        finally
        {
            screenCanvas.Node.DestroyNow();
        }
    }

    /// <returns>Whether it can be handed on, and whether it is among the player's own pictures.</returns>
    static (bool, bool) Save(Texture picture)
    {
        var png = picture.ToPng();
        return (Write(Shared), Write(FreePath(Path.Combine(Device.PicturesFolder, "Verdanova"), $"Verdanova{Time.Now:dd-MM-yyyy_HH-mm-ss}")));

        bool Write(string path)
        {
            try
            {
                SafeFile.Write(path, png);
                return true;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error(error, "saving a picture");
                return false;
            }
        }
    }

    /// <summary>Clocks are set back now and then: no picture takes the place of another.</summary>
    static string FreePath(string folder, string name)
    {
        var path = Path.Combine(folder, name + ".png");
        for (var i = 2; File.Exists(path); i++) path = Path.Combine(folder, $"{name}_{i}.png");
        return path;
    }

    /// <summary>In the corner: what becomes of the last picture.</summary>
    Node AddCard()
    {
        const float Height = 62, Width = 308;
        var pane = UIKit.addImage(Margin, Node.height() - Height - Margin, Width, Height, Node);
        (pane.Node.Name, pane.Color) = ("card", UIKit.PanelColor);
        return pane.Node;
    }

    static void AddPreview(Node card, Texture picture)
    {
        var (width, height) = (picture.Width * 216 / picture.Height, 216);
        var view = UIKit.addImage(4, 4, 96, 54, card);
        view.Sprite = new(Texture.Draw(width, height, canvas =>
            canvas.DrawImage(picture.Image, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear))));
    }

    void AddCopyButtons(Node card, Label line)
    {
        AddButton(0, "Copy Picture", () =>
        {
            if (!Device.Platform.CopyPicture(File.ReadAllBytes(Shared))) return;
            line.Text = QVLocalization.stringForKey("The picture is on the clipboard.");
            Achievement.StorageStatu(Achievement.Picture); // what friends get is what the player pastes
        });
        AddButton(1, "Copy Text", () =>
        {
            line.Text = QVLocalization.stringForKey("Watch me terraform %@ #Verdanova", currentGame.NameInSentence());
            Device.Clipboard = $"{line.Text} {RKRater.appStoreURL()}".Trim();
        });

        void AddButton(int place, string title, Action copy) =>
            UIKit.AddTextButton(card, new(108 + place * 98, 30, 94, 26), QVLocalization.stringForKey(title), copy, 11);
    }
}
