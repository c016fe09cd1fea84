using System.Numerics;

namespace Verdanova.Game;

/// <summary>The eyes follow the ship as it comes from behind and passes, and then go on to the world that it flies to.</summary>
public sealed class IntroSpaceShipCameraController : Component
{
    /// <summary>So many degrees from straight ahead the ship has led the eyes far enough.</summary>
    const float Ahead = 25;

    /// <summary>How fast the eyes then turn, in radians a second, by the part of the angle that is left.</summary>
    static readonly Curve smoothRotationFirstFlight = new((0, 0.022f), (0.12f, 0.05f), (0.4f, 0.13f), (0.8f, 0.13f), (1, 0.06f));

    public Node? shipCam;
    public float roationSpeed = 2;
    public bool shouldFollow = true;

    Node? mainCamera;

    Quaternion ToShip => Flight.GetLookRotation(Node.Position - shipCam!.Position);

    protected override void OnStart()
    {
        (shipCam, mainCamera) = (Scenes.Find("TransmissionCam"), Scenes.Find("Main Camera"));
        if (shipCam != null && mainCamera != null) shipCam.Rotation = mainCamera.Rotation = ToShip;
    }

    protected override void OnFrame()
    {
        if (!shipCam.Exists() || !mainCamera.Exists()) return;
        var yaw = mainCamera.WorldAngles.Y;
        var away = yaw <= 180 ? yaw : 360 - yaw;
        shouldFollow &= away > Ahead;
        if (shouldFollow)
            mainCamera.Rotation = Quaternion.Slerp(mainCamera.Rotation, ToShip, roationSpeed * Time.Step);
        else
        {
            var ahead = Flight.GetLookRotation(-mainCamera.Position);
            var step = smoothRotationFirstFlight.At(MathF.Floor(away) / Ahead) * Time.Step * 180 / MathF.PI;
            mainCamera.Rotation = Angles.Towards(mainCamera.Rotation, ahead, step);
        }
        shipCam.Rotation = mainCamera.Rotation;
    }

    protected override void OnDestroy() => Scenes.Find("FirstTimeSun")?.Destroy();
}
