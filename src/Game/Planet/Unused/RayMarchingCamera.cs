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

    protected override void OnCreate() => (myCamera, cameraTransform) = (Node.Get<Camera>()!, Node);

    protected override Material? Prepare()
    {
        var height = MathF.Tan(myCamera.FieldOfView / 2 * MathF.PI / 180) * Screen.Height / Screen.StageHeight;
        var toTop = Vector3.Transform(Vector3.UnitY, Node.Rotation) * height;
        var toRight = Vector3.Transform(Vector3.UnitX, Node.Rotation) * height * Screen.Width / Screen.Height;
        var forward = cameraTransform.Forward;
        Vector3[] corners = [forward - toTop - toRight, forward - toTop + toRight, forward + toTop + toRight,
            forward + toTop - toRight];
        for (var i = 0; i < corners.Length; i++)
        {
            frustumCorners[i] = new(corners[i], 0);
            material?.Set($"_FrustumCornorsRay{i}", corners[i]);
        }
        return material;
    }
}
