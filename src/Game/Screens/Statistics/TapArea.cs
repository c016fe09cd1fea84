namespace Verdanova.Game;

/// <summary>An area of a page that the player can tap. It lights up under the mouse if a tap has an effect.</summary>
sealed class TapArea : RKButton
{
    static readonly Tints tints = new()
    {
        Normal = Color.Clear,
        Highlighted = Color.White,
        Pressed = Color.White,
        Selected = Color.Clear,
        Disabled = Color.Clear,
    };

    /// <param name="tapped">The action for a tap, or null if a tap has no effect.</param>
    public void SetAction(Action? tapped)
    {
        Interactable = tapped != null;
        SetListener(() =>
        {
            UIKit.PlayTapSound(endsLesson: true);
            tapped?.Invoke();
        });
    }

    protected override void OnCreate()
    {
        var image = Node.Add<Image>();
        image.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.2f);
        image.CornerRadius = 3;
        base.OnCreate();
        Tints = tints;
        hasAudioBlip = true;
    }
}
