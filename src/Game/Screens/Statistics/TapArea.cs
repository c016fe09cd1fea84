namespace Verdanova.Game;

/// <summary>An area of a page that the player can tap. It lights up under the mouse if a tap has an effect.</summary>
sealed class TapArea : RKButton
{
    static readonly Tints shine = new() { Normal = Color.Clear, Highlighted = Color.White, Pressed = Color.White, Selected = Color.Clear, Disabled = Color.Clear };

    public void SetAction(Action? tapped)
    {
        Interactable = tapped != null;
        SetListener(() =>
        {
            AppDelegate.audioBlip(true);
            tapped?.Invoke();
        });
    }

    protected override void OnCreate()
    {
        var image = Node.Add<Image>();
        (image.Color, image.CornerRadius) = (QVConstants.QVColorBlueGlow.WithAlpha(0.2f), 3);
        base.OnCreate();
        (Tints, hasAudioBlip) = (shine, true);
    }
}
