using System.Numerics;

namespace Verdanova.Engine;

/// <summary>Light from far away that shines the way its object looks (along z).</summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.White;
    public float Strength { get; set; } = 1;

    /// <summary>The layers that it reaches; all if none is named.</summary>
    public HashSet<string> Layers { get; } = [];

    protected override void OnEnable() => Stage.Lights.Add(this);
    protected override void OnDisable() => Stage.Lights.Remove(this);

    /// <summary>Tells a shader about the light on an object and returns where it comes from: without one, from the viewer.</summary>
    internal static Vector3 Shine(ShaderProgram shader, Node node, Camera camera)
    {
        var toViewer = -camera.Node.Forward;
        var (toLight, color) = (toViewer, Vector3.One);
        foreach (var light in Stage.Lights)
            if (light.Layers.Count == 0 || light.Layers.Contains(node.Layer))
            {
                toLight = -light.Node.Forward;
                color = new Vector3(light.Color.R, light.Color.G, light.Color.B) * light.Strength;
                break;
            }
        shader.Set("toViewer", toViewer);
        shader.Set("toLight", toLight);
        shader.Set("lightColor", color);
        return toLight;
    }
}
