using System.Collections;

namespace Verdanova.Game;

public partial class QVBaseCollectionViewController
{
    public void FadeCollectionIn(float duration, float delay) => StartCoroutine(FadeCollectionInOut(duration, delay, true));
    public void FadeCollectionOut(float duration, float delay) => StartCoroutine(FadeCollectionInOut(duration, delay, false));
    public IEnumerator FadeCollectionInOut(float duration, float delay, bool fadeIn) =>
        Fade(collectionView, duration, delay, fadeIn);

    public void setOutlineColor(CollectionViewCell cell, Color? color = null)
    {
        foreach (var line in cell.Node.GetOutlineLines())
            line.Get<Image>()!.Color = color ?? QVConstants.QVColorBlueGlow;
    }
}
