using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

// The photo mode and its pictures.
public static partial class Situations
{
    public static void Photo(HeadlessHost host) => EnterPhotoMode(host, CreatePopulatedMars());

    /// <summary>
    /// Shows the photo mode after a picture has been saved in the player's pictures folder. The player can now share it.
    /// </summary>
    public static void PhotoSaved(HeadlessHost host)
    {
        EnterPhotoMode(host, CreatePopulatedMars());
        host.Tap("shareButton");
        host.Step(0.2);
        BackgroundTasks.Finish();
        host.Step(0.5);
    }

    /// <summary>Shows a picture as it was saved.</summary>
    public static void PhotoPicture(HeadlessHost host)
    {
        EnterPhotoMode(host, CreatePopulatedMars());
        host.Tap("shareButton");
        host.Step(0.2);
        BackgroundTasks.Finish();
        var picture = SKImage.FromEncodedData(Directory.GetFiles(Device.PicturesFolder, "*.png", SearchOption.AllDirectories)
            .Single());
        var canvas = new Node("Saved").Add<Canvas>().Node;
        UIKit.addImage(0, 0, canvas.Box.Width, canvas.Box.Height, canvas).Sprite = new(picture.Width, picture.Height, canvas2 =>
            canvas2.DrawImage(picture, 0, 0, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));
    }

    /// <summary>Shows the photo mode with a giant planet in the place of the sun.</summary>
    public static void PhotoGiant(HeadlessHost host) => EnterPhotoMode(host, CreateFirstWorld("Io"));

    static void EnterPhotoMode(HeadlessHost host, QVGame world)
    {
        OpenHub(host, world);
        if (world.cities.Count > 0)
            WaitForNightLights();
        host.Tap(HeadlessHost.CenterOf(Scenes.FindComponent<GameViewController>()!.headerRightButtonObject!));
        host.Step(4);
        host.Tap("923");
        host.Step(1);
    }
}
