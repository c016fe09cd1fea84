using System.Numerics;

namespace Verdanova.Game;

public sealed partial class WorldSphere
{
    public void BackupPlanetScale(float s) => backupScale = s;

    public void Rotate(float x, float y, float z, bool aboutWorldAxes) =>
        planetSphere!.Rotate(new Vector3(x, y, z), aboutWorldAxes);

    /// <summary>Returns the map of the ground that glows in the dark. Null for most planets, because they have none.</summary>
    public static Texture? GlowMap(string planetName) => new GroundMaps(Ground.Of(planetName), "").Glow;

    /// <summary>Returns the normal map of the ground, which is used to light its slopes.</summary>
    public Texture NormalMap(Texture source, string? aGameID) =>
        GroundMaps.Find(planetName, aGameID, maps => maps.NormalOf(source));
}
