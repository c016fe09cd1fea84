namespace Verdanova.Game;

// The maps of planets: made once, then kept.
public static partial class WorldSphere
{
    /// <summary>Heights as levels of grey.</summary>
    public static Texture HeightMap(string planetName, string gameID)
    {
        var name = $"Planet_{planetName}_Height";
        if (!Assets.Has<Texture>(name)) Assets.Add(name, () => Relief.Map(planetName));
        return Assets.Get<Texture>(name)!;
    }
}
