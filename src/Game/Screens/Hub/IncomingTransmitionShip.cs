using System.Numerics;

namespace Verdanova.Game;

/// <summary>A ship that flies past the globe. The player taps it to receive a transmission.</summary>
public sealed class IncomingTransmitionShip : Component
{
    const float Width = 110, Height = 60;

    Node button = null!;
    Camera eye = null!;

    public static Node Send(GameViewController hub)
    {
        var ship = Flight.Launch(new("Flight"));
        ship.Name = "Ship_incomingTransmition";
        var flight = ship.Add<MoveAlongPath>();
        flight.pathToFollow = Scenes.Find("waypoints")!.Get<PathScript>();
        if (NXUtils.GetValue(VNRemoteResources.Instance.Rewards, "transmission_ship_direction", "") == "going_to") flight.Setup();
        else flight.SetUpReverse();
        ship.Add<IncomingTransmitionShip>().AddButton(hub);
        return ship;
    }

    /// <summary>Adds a button that follows the ship, behind all other buttons.</summary>
    void AddButton(GameViewController hub)
    {
        eye = Node.Parent!.GetInChildren<Camera>()!;
        button = UIKit.addIconButton(0, 0, Width, Height, hub.mainCanvas!.Node);
        button.Name = "RewardButton";
        button.MoveToBack();
        button.Get<Image>()!.Color = Color.Clear;
        button.Get<RKButton>()!.Tapped += hub.transmissionButtonTapped;
        AnimatedSprite.AddTransmissionIcon(button, new(Width / 2 - 9, 0, 18, 18));
        UpdateButtonPosition();
    }

    protected override void OnFrame() => UpdateButtonPosition();

    protected override void OnDestroy()
    {
        if (button.Exists()) button.Destroy();
        Node.Parent?.Destroy();
        AppDelegate.adManager.startRewardTimer();
    }

    void UpdateButtonPosition()
    {
        if (!button.Exists()) return;
        var (place, canvas) = (eye.ToScreen(Node.Position), button.Parent!.Box);
        var point = canvas.FromScreen(new(place.X, place.Y));
        button.Box.Position = new Vector2(point.X, point.Y - canvas.Height) + new Vector2(-Width, Height) / 2;
    }
}
