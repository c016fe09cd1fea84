namespace Verdanova.Game;

// Fixed names of members. The game itself uses the clearer names on the right.
public sealed partial class CollectionView
{
    public bool LerpH { get => isTurning; set => isTurning = value; }
    public float targetH { get => targetOffset; set => targetOffset = value; }

    public void ButtonClickScrollTo(float x) => ScrollTo(x);
    public void DirectTileOpen(float x) => JumpTo(x);
    public float FindNearest(float d) => FindPageAfterDrag(d);
    public void ImageFade(float x) => HighlightPageIcon(x);
}
