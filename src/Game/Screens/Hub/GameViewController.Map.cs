using System.Numerics;

namespace Verdanova.Game;

// The popup with a flat map of the world and all its cities, outposts, and villages, by day or night.
public sealed partial class GameViewController
{
    /// <summary>Opens the map.</summary>
    void OpenMap()
    {
        var world = QVCurrentGame;
        var popup = CreateMapPopup(world);
        var map = AddMap(popup, world);
        var places = AddLayer("places", new(0, 0, map.Node.width(), map.Node.height()), map.Node);
        MapMarker.AddAll(places, world);

        AddPlacesButton(popup, places);
        AddNightButton(popup, map);
        popup.backButton = popup.AddCloseButton(popup.dismissPopup);
        FitTitle(popup);
        popup.show();
    }

    /// <summary>Creates a popup with a title but no content. Only the close button closes the popup.</summary>
    static QVPopup CreateMapPopup(QVGame world)
    {
        var popup = new Node(nameof(QVPopup)).Add<QVPopup>();
        popup.initWithSize(GetMapPopupSize());
        popup.setTitle(world.localizedPlanetName().InCapitals());
        popup.titleLabel.LetterSpacing = 35;
        popup.RemoveContent();
        popup.setTapToDismiss(false);
        popup.setDismissable(false);
        return popup;
    }

    /// <summary>Adds the map image, which fills the popup below the title bar.</summary>
    static Image AddMap(QVPopup popup, QVGame world)
    {
        var top = popup.titleBar.height();
        var map = UIKit.addImage(0, top, popup.popupView.width(), popup.popupView.height() - top, popup.popupView);
        map.Node.Name = "imageView";
        map.KeepsAspect = false;
        world.map(map); // draws the world into the image
        return map;
    }

    /// <summary>Fits the title between the buttons in the title bar.</summary>
    static void FitTitle(QVPopup popup)
    {
        const float ButtonSpace = 55; // on each side
        var width = popup.popupView.width() - 2 * ButtonSpace;
        UIKit.setToRect(new(ButtonSpace, 0, width, popup.titleBar.height()), popup.titleLabel.Node);
    }

    /// <summary>Returns the largest size that fits the screen with a margin and is twice as wide as it is tall.</summary>
    static Vector2 GetMapPopupSize()
    {
        const float Margin = 20;
        var isWideScreen = Width >= 2 * Height;
        var height = isWideScreen ? Height - Margin : (Width - Margin) / 2;
        return new(2 * height, height);
    }

    /// <summary>Adds the button that shows or hides the places on the map.</summary>
    static void AddPlacesButton(QVPopup popup, Node places)
    {
        var areShown = true;
        Coroutine? fade = null;
        var icon = AddMapButton(popup, x: 5, "Icon_Outpost");
        icon.Node.Get<RKButton>()!.Tapped += () =>
        {
            if (fade is { IsRunning: true }) return;

            areShown = !areShown;
            fade = popup.StartCoroutine(areShown ? UIKit.FadeIn(places, 0.5f) : UIKit.FadeOut(places, 0.5f));
            if (places.Children.Count > 0)
                icon.Sprite = Assets.Get<Sprite>(areShown ? "Icon_Outpost" : "Icon_Outpost_Outline");
        };
    }

    /// <summary>Adds the button that switches the map between day and night.</summary>
    static void AddNightButton(QVPopup popup, Image map)
    {
        var isNight = false;
        var icon = AddMapButton(popup, x: 30, "Icon_Moon_Outline");
        icon.Node.Get<RKButton>()!.Tapped += () =>
        {
            isNight = !isNight;
            map.Material!.Set("_Nighttime", isNight ? 1 : 0);
            icon.Sprite = Assets.Get<Sprite>(isNight ? "Icon_Moon" : "Icon_Moon_Outline");
        };
    }

    /// <summary>Adds a button to the title bar of the map.</summary>
    static Image AddMapButton(QVPopup popup, float x, string sprite)
    {
        var icon = UIKit.addIconButton(x, 5, 20, 20, popup.titleBar).Get<Image>()!;
        icon.Sprite = Assets.Get<Sprite>(sprite);
        icon.Color = QVConstants.QVColorBlueGlow;
        return icon;
    }
}
