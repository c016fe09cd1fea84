using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Passes the directions to the corners of the camera's picture to a shader. From these, the shader can calculate the ray through
/// each pixel.
/// </summary>
public sealed class RayMarchingCamera : CameraEffect
{
    /// <summary>The directions to the corners, one in each row: lower left, lower right, upper right, and upper left.</summary>
    public Matrix4x4 frustumCorners = Matrix4x4.Identity;

    public Material? material;
    public Camera myCamera = null!;
    public Node cameraTransform = null!;

    protected override void OnCreate()
    {
        myCamera = Node.Get<Camera>()!;
        cameraTransform = Node;
    }

    protected override Material? Prepare()
    {
        // The picture is at a distance of 1 from the camera. The field of view applies to the height of the stage, but the screen
        // may be taller.
        var halfStageHeight = MathF.Tan(myCamera.FieldOfView / 2 * MathF.PI / 180);
        var halfHeight = halfStageHeight * Screen.Height / Screen.StageHeight;
        var toTop = Vector3.Transform(Vector3.UnitY, Node.Rotation) * halfHeight;
        var toRight = Vector3.Transform(Vector3.UnitX, Node.Rotation) * halfHeight * Screen.Width / Screen.Height;
        var center = cameraTransform.Forward;
        Vector3[] corners =
        [
            center - toTop - toRight, center - toTop + toRight, center + toTop + toRight, center + toTop - toRight,
        ];
        for (var i = 0; i < corners.Length; i++)
        {
            frustumCorners[i] = new(corners[i], 0);
            material?.Set($"_FrustumCornorsRay{i}", corners[i]);
        }
        return material;
    }
}
