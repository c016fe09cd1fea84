using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A distant light that shines in one direction: along the z axis of its node.</summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.White;
    public float Strength { get; set; } = 1;

    /// <summary>The layers that the light shines on. An empty set means all layers that have no light of their own.</summary>
    public HashSet<string> Layers { get; } = [];

    protected override void OnEnable() => Stage.Lights.Add(this);
    protected override void OnDisable() => Stage.Lights.Remove(this);

    /// <summary>
    /// Returns the direction toward the light that shines on a node, and its color. If there is no such light, white light comes
    /// from the direction of the camera.
    /// </summary>
    internal static (Vector3 Direction, Vector3 Color) GetFor(Node node, Camera camera)
    {
        Light? found = null;
        foreach (var light in Stage.Lights)
        {
            var isForLayer = light.Layers.Contains(node.Layer);
            var isDefault = light.Layers.Count == 0;
            if (isForLayer || (found == null && isDefault))
                found = light;
        }
        if (found == null) return (-camera.Node.Forward, Vector3.One);

        var color = new Vector3(found.Color.R, found.Color.G, found.Color.B) * found.Strength;
        return (-found.Node.Forward, color);
    }

    /// <summary>
    /// Passes the light that shines on a node to a shader. Returns the direction toward the light in the coordinates of the
    /// shader: x points right, y up, and z toward the viewer.
    /// </summary>
    internal static Vector3 SetUniforms(ShaderProgram shader, Node node, Camera camera)
    {
        var (direction, color) = GetFor(node, camera);
        direction = Vector3.Transform(direction, Quaternion.Conjugate(camera.Node.Rotation)) * new Vector3(1, 1, -1);
        shader.Set("toLight", direction);
        shader.Set("toGlint", Vector3.Normalize(direction + new Vector3(0, 0, 1.0001f)));
        shader.Set("lightColor", color);
        return direction;
    }
}
