namespace Verdanova.Game;

// The popup with a flat map of the world, by day or by night, with all cities, outposts and villages.
public sealed partial class GameViewController
{
    public void mapPopup()
    {
        const float Margin = 20;
        var popup = new Node(nameof(QVPopup)).Add<QVPopup>();
        popup.initWithSize(Width >= 2 * Height ? new(2 * (Height - Margin), Height - Margin) : new(Width - Margin, (Width - Margin) / 2));
        popup.setTitle(QVCurrentGame!.localizedPlanetName().InCapitals());
        popup.titleLabel.LetterSpacing = 35;
        popup.RemoveContent();
        popup.setTapToDismiss(false);
        popup.setDismissable(false);

        var (top, width) = (popup.titleBar.height(), popup.popupView.width());
        var map = UIKit.addImage(0, top, width, popup.popupView.height() - top, popup.popupView);
        (map.Node.Name, map.KeepsAspect) = ("imageView", false);
        QVCurrentGame.map(map);
        var places = AddLayer("places", new(0, 0, width, map.Node.height()), map.Node);
        MapMarker.AddAll(places, QVCurrentGame);

        var (arePlacesShown, isNight) = (true, false);
        Coroutine? fade = null;
        AddButton(5, "Icon_Outpost", icon =>
        {
            if (fade is { IsRunning: true }) return;
            arePlacesShown = !arePlacesShown;
            fade = popup.StartCoroutine(arePlacesShown ? UIKit.FadeIn(places, 0.5f) : UIKit.FadeOut(places, 0.5f));
            if (places.Children.Count > 0) icon.Sprite = Assets.Get<Sprite>(arePlacesShown ? "Icon_Outpost" : "Icon_Outpost_Outline");
        });
        AddButton(30, "Icon_Moon_Outline", icon =>
        {
            isNight = !isNight;
            map.Material!.Set("_Nighttime", isNight ? 1 : 0);
            icon.Sprite = Assets.Get<Sprite>(isNight ? "Icon_Moon" : "Icon_Moon_Outline");
        });
        popup.backButton = popup.AddCloseButton(popup.dismissPopup);
        UIKit.setToRect(new(55, 0, width - 110, top), popup.titleLabel.Node); // between the buttons
        popup.show();

        void AddButton(float x, string sprite, Action<Image> tapped)
        {
            var view = UIKit.addIconButton(x, 5, 20, 20, popup.titleBar);
            var icon = view.Get<Image>()!;
            (icon.Sprite, icon.Color) = (Assets.Get<Sprite>(sprite), QVConstants.QVColorBlueGlow);
            view.Get<RKButton>()!.Tapped += () => tapped(icon);
        }
    }
}
