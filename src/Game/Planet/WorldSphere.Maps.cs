namespace Verdanova.Game;

// The planet as a flat map on a view, with the sea, ice and life that it has.
public sealed partial class WorldSphere
{
    /// <summary>What a map takes from the globe, by the names that shaders know: slopes and lights.</summary>
    static readonly string[] shared = ["_BumpMap", "_CityStaticMap", "_VillageStaticMap", "_Highways"];

    /// <summary>All of it, with the lights that the globe of the world in play has.</summary>
    public static Image CreateMap(string planetName, double BioLevel, double BioSpread, double WaterLevel, double IceLevel, double CloudLevel,
        double CloudColorLevel, double ScienceLevel, double LavaLevel, string gameID, List<QVSite> sites, Image inputImage, List<QVSite> villages)
    {
        var globe = AppDelegate.currentGame.planetNodeInScene().surfaceMaterial;
        var map = Map("Unlit/PlanetMapShader", DiffuseMap(planetName, gameID), BioLevel, BioSpread, WaterLevel, IceLevel, LavaLevel);
        foreach (var name in shared) map.Set(name, globe.GetTexture(name));
        foreach (var (name, layer) in Layers(planetName, gameID)) map.Set(name, layer);
        map.Set("_CitiesColor", ColorAtPositionBetweenColors(cityColors, (float)ScienceLevel));
        map.Set("_CityLocationMask", globe.GetTexture("_CityStaticMap"));
        return Show(map, planetName, inputImage);
    }

    /// <summary>A part of it, without lights.</summary>
    /// <param name="mapArea">In pixels of the map of colours.</param>
    public static Image CreateMiniMap(string planetName, string gameID, List<QVSite> sites, Image inputImage, double BioLevel, double BioSpread,
        double WaterLevel, double IceLevel, double CloudLevel, double CloudColorLevel, double ScienceLevel, double LavaLevel, Rect mapArea)
    {
        var whole = DiffuseMap(planetName, gameID);
        var map = Map("Unlit/PlanetMiniMapShader", whole.cropAtRect(mapArea), BioLevel, BioSpread, WaterLevel, IceLevel, LavaLevel);
        foreach (var (name, layer) in Layers(planetName, gameID)) map.Set(name, Part(layer));
        return Show(map, planetName, inputImage);

        Texture? Part(Texture? layer)
        {
            if (layer == null) return null;
            var size = (float)layer.Width / whole.Width;
            return layer.cropAtRect(new(mapArea.X * size, mapArea.Y * size, mapArea.Width * size, mapArea.Height * size));
        }
    }

    static Material Map(string shader, Texture ground, double life, double spread, double water, double ice, double lava)
    {
        var map = new Material(shader) { Texture = ground };
        map.Set("WaterLevel", (float)water);
        map.Set("BioOpacity", (float)life);
        map.Set("BioSpread", (float)spread);
        map.Set("IceLevel", (float)ice);
        map.Set("LavaLevel", (float)lava);
        map.Set("_WaterColor", QVConstants.QVWorldMakerWaterColor);
        map.Set("_ShallowsColor", QVConstants.QVWorldMakerShallowWaterColor);
        return map;
    }

    static Image Show(Material map, string planetName, Image image)
    {
        (image.Sprite, image.Material) = (new Sprite(map.Texture!) { Name = planetName }, map);
        return image;
    }

    static (string, Texture?)[] Layers(string planetName, string gameID)
    {
        var maps = new GroundMaps(Ground.Of(planetName), gameID);
        return
        [
            ("_HeightMap", HeightMap(planetName, gameID)), ("_HumidityMap", maps.Humidity),
            ("_IcePolesMap", Assets.Get<Texture>("ice_base")), ("_EmissionMap", maps.Glow),
        ];
    }
}
