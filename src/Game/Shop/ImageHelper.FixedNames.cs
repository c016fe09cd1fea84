using System.Collections;

namespace Verdanova.Game;

// An old name for the method that downloads a picture.
public static partial class ImageHelper
{
    public static IEnumerator AssignImage(string url, Image image, Image? brokenImageIcon) =>
        DownloadAndShow(url, image, brokenImageIcon);
}
