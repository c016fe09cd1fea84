using System.Numerics;

namespace Verdanova.Game;

public sealed partial class WorldSphere
{
    public void BackupPlanetScale(float s) => backupScale = s;

    public void Rotate(float x, float y, float z, bool aboutWorldAxes) => planetSphere!.Rotate(new Vector3(x, y, z), aboutWorldAxes);

    /// <summary>What glows in the dark by itself. Few bodies have that.</summary>
    public static Texture? GlowMap(string planetName) => new GroundMaps(Ground.Of(planetName), "").Glow;

    /// <summary>How the ground leans, so that light can fall on it.</summary>
    public Texture NormalMap(Texture source, string? aGameID) => GroundMaps.Find(planetName, aGameID, maps => maps.NormalOf(source));
}
