using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Makes the cameras follow the ship as it comes from behind and flies past them, and then turns them to the world that it flies
/// to.
/// </summary>
public sealed class IntroSpaceShipCameraController : Component
{
    /// <summary>The angle from straight ahead at which the cameras stop following the ship, in degrees.</summary>
    const float MinFollowAngle = 25;

    /// <summary>
    /// The speed at which the cameras then turn to the world, in radians per second. It depends on the remaining angle, as a
    /// fraction of <see cref="MinFollowAngle"/>.
    /// </summary>
    static readonly Curve smoothRotationFirstFlight = new((0, 0.022f), (0.12f, 0.05f), (0.4f, 0.13f), (0.8f, 0.13f), (1, 0.06f));

    public Node? shipCam;
    public float roationSpeed = 2;
    public bool shouldFollow = true;

    Node? mainCamera;

    Quaternion RotationToShip => Flight.GetLookRotation(Node.Position - shipCam!.Position);

    protected override void OnStart()
    {
        shipCam = Scenes.Find("TransmissionCam");
        mainCamera = Scenes.Find("Main Camera");
        if (shipCam == null || mainCamera == null) return;

        mainCamera.Rotation = RotationToShip;
        shipCam.Rotation = mainCamera.Rotation;
    }

    protected override void OnFrame()
    {
        if (!shipCam.Exists() || !mainCamera.Exists()) return;

        var yaw = mainCamera.WorldAngles.Y;
        var angle = yaw <= 180 ? yaw : 360 - yaw;
        if (angle <= MinFollowAngle)
            shouldFollow = false;

        if (shouldFollow)
            mainCamera.Rotation = Quaternion.Slerp(mainCamera.Rotation, RotationToShip, roationSpeed * Time.Step);
        else
            TurnToWorld(mainCamera, angle);
        shipCam.Rotation = mainCamera.Rotation;
    }

    static void TurnToWorld(Node camera, float angle)
    {
        var rotationToWorld = Flight.GetLookRotation(-camera.Position);
        var speed = smoothRotationFirstFlight.At(MathF.Floor(angle) / MinFollowAngle);
        camera.Rotation = Angles.Towards(camera.Rotation, rotationToWorld, speed * Time.Step * 180 / MathF.PI);
    }

    protected override void OnDestroy() => Scenes.Find("FirstTimeSun")?.Destroy();
}
