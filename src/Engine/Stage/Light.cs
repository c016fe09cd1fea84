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

    /// <summary>Tells a shader where the light on an object comes from: without a light, from the viewer.</summary>
    internal static void Shine(ShaderProgram shader, Node node, Camera camera)
    {
        var toViewer = -camera.Node.Forward;
        shader.Set("toViewer", toViewer);
        foreach (var light in Stage.Lights)
        {
            if (light.Layers.Count > 0 && !light.Layers.Contains(node.Layer)) continue;
            shader.Set("toLight", -light.Node.Forward);
            shader.Set("lightColor", new Vector3(light.Color.R, light.Color.G, light.Color.B) * light.Strength);
            return;
        }
        shader.Set("toLight", toViewer);
        shader.Set("lightColor", Vector3.One);
    }
}
