using System.Numerics;

namespace Verdanova.Game;

/// <summary>A ship that flies past the globe and delivers a transmission when the player taps it.</summary>
public sealed class IncomingTransmitionShip : Component
{
    const float ButtonWidth = 110, ButtonHeight = 60;

    Node button = null!;

    /// <summary>The camera that shows the ship.</summary>
    Camera camera = null!;

    /// <summary>Adds and returns a ship that flies either toward the globe or away from it.</summary>
    public static Node Launch(GameViewController hub)
    {
        var ship = Flight.Launch(new("Flight"));
        ship.Name = "Ship_incomingTransmition";
        var path = ship.Add<MoveAlongPath>();
        path.pathToFollow = Scenes.Find(HubScene.Waypoints)!.Get<PathScript>();

        var direction = VNRemoteResources.Instance.Rewards.Get<string>("transmission_ship_direction");
        var isFlyingToGlobe = direction == "going_to";
        if (isFlyingToGlobe)
            path.Setup();
        else
            path.SetUpReverse();
        ship.Add<IncomingTransmitionShip>().AddButton(hub);
        return ship;
    }

    /// <summary>Adds a button that follows the ship and stays behind all other buttons.</summary>
    void AddButton(GameViewController hub)
    {
        camera = Node.Parent!.GetInChildren<Camera>()!;
        button = UIKit.addIconButton(0, 0, ButtonWidth, ButtonHeight, hub.mainCanvas.Node);
        button.Name = "RewardButton";
        button.MoveToBack();
        button.Get<Image>()!.Color = Color.Clear;
        button.Get<RKButton>()!.Tapped += hub.transmissionButtonTapped;

        const float IconSize = 18;
        AnimatedSprite.AddTransmissionIcon(button, new((ButtonWidth - IconSize) / 2, 0, IconSize, IconSize));
        UpdateButtonPosition();
    }

    protected override void OnFrame() => UpdateButtonPosition();

    protected override void OnDestroy()
    {
        if (button.Exists())
            button.Destroy();
        Node.Parent?.Destroy();
        AppDelegate.adManager.startRewardTimer();
    }

    /// <summary>Centers the button on the ship.</summary>
    void UpdateButtonPosition()
    {
        if (!button.Exists()) return;

        var canvas = button.Parent!.Box;
        var pixel = camera.ToScreen(Node.Position);
        var ship = canvas.FromScreen(new(pixel.X, pixel.Y)); // relative to the lower-left corner, with y pointing up
        var fromTopLeft = new Vector2(ship.X, ship.Y - canvas.Height);
        button.Box.Position = fromTopLeft + new Vector2(-ButtonWidth, ButtonHeight) / 2;
    }
}
