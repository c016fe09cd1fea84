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

    /// <summary>How fast the cameras turn to the ship, as a multiple of the remaining angle per second.</summary>
    public float roationSpeed = 2;

    /// <summary>Whether the cameras are still following the ship.</summary>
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

        var yaw = mainCamera.WorldAngles.Y; // from 0 to 360
        var angleFromForward = yaw <= 180 ? yaw : 360 - yaw;
        if (angleFromForward <= MinFollowAngle)
            shouldFollow = false; // from now on, even if the angle increases again

        if (shouldFollow)
            mainCamera.Rotation = Quaternion.Slerp(mainCamera.Rotation, RotationToShip, roationSpeed * Time.Step);
        else
            TurnToWorld(mainCamera, angleFromForward);
        shipCam.Rotation = mainCamera.Rotation;
    }

    static void TurnToWorld(Node camera, float angleFromForward)
    {
        var rotationToWorld = Flight.GetLookRotation(-camera.Position); // the world is at the origin
        var speed = smoothRotationFirstFlight.At(MathF.Floor(angleFromForward) / MinFollowAngle);
        var maxAngle = speed * Time.Step * 180 / MathF.PI;
        camera.Rotation = Angles.Towards(camera.Rotation, rotationToWorld, maxAngle);
    }

    protected override void OnDestroy() => Scenes.Find("FirstTimeSun")?.Destroy();
}
