namespace Verdanova.Game;

// Shows a planet on a flat map, including its sea, ice, and life.
public sealed partial class WorldSphere
{
    /// <summary>The names that shaders use for the light textures, which maps copy from the globe.</summary>
    static readonly string[] lightTextures = ["_CityStaticMap", "_VillageStaticMap", "_Highways"];

    /// <summary>Fills an image with a map of the whole planet. Its lights are those on the globe of the world in play.</summary>
    public static Image CreateMap(string planetName, double BioLevel, double BioSpread, double WaterLevel, double IceLevel,
        double CloudLevel, double CloudColorLevel, double ScienceLevel, double LavaLevel, string gameID, List<QVSite> sites,
        Image inputImage, List<QVSite> villages)
    {
        var diffuse = DiffuseMap(planetName, gameID);
        var map = CreateMaterial("Unlit/PlanetMapShader", diffuse, BioLevel, BioSpread, WaterLevel, IceLevel, LavaLevel);
        AddGrain(map, Ground.Of(planetName), GrainSize);

        var globe = QVGame.Current.PrepareSharedGlobe().surfaceMaterial;
        foreach (var name in lightTextures)
            map.Set(name, globe.GetTexture(name));
        foreach (var (name, layer) in Layers(planetName, gameID))
            map.Set(name, layer);
        SetLamps(map, ScienceLevel);
        map.Set("_CityLocationMask", globe.GetTexture("_CityStaticMap"));

        return Show(map, planetName, inputImage);
    }

    /// <summary>Fills an image with an elevation map of a world, on which the sea is blue.</summary>
    public static Image CreateHeightMap(QVGame world, Image image)
    {
        var map = new Material("Unlit/PlanetHeightShader") { Texture = HeightMap(world.planetName, world.gameID) };
        map.Set("WaterLevel", (float)world.oceanTotalRatio());
        return Show(map, world.planetName, image);
    }

    /// <summary>Fills an image with a part of the planet's map, without lights.</summary>
    /// <param name="mapArea">The part to show, in pixels from the lower left corner of the color map.</param>
    public static Image CreateMiniMap(string planetName, string gameID, List<QVSite> sites, Image inputImage, double BioLevel,
        double BioSpread, double WaterLevel, double IceLevel, double CloudLevel, double CloudColorLevel, double ScienceLevel,
        double LavaLevel, Rect mapArea)
    {
        var diffuse = DiffuseMap(planetName, gameID);
        var map = CreateMaterial("Unlit/PlanetMiniMapShader", diffuse.cropAtRect(mapArea), BioLevel, BioSpread, WaterLevel,
            IceLevel, LavaLevel);
        AddGrain(map, Ground.Of(planetName), size: 1);
        foreach (var (name, layer) in Layers(planetName, gameID))
            map.Set(name, Crop(layer));
        return Show(map, planetName, inputImage);

        Texture? Crop(Texture? layer)
        {
            if (layer == null) return null;

            // The layers can have a higher or lower resolution than the color map.
            var scale = (float)layer.Width / diffuse.Width;
            return layer.cropAtRect(new(mapArea.X * scale, mapArea.Y * scale, mapArea.Width * scale, mapArea.Height * scale));
        }
    }

    static Material CreateMaterial(string shader, Texture diffuse, double life, double spread, double water, double ice,
        double lava)
    {
        var material = new Material(shader) { Texture = diffuse };
        material.Set("WaterLevel", (float)water);
        material.Set("BioOpacity", (float)life);
        material.Set("BioSpread", (float)spread);
        material.Set("IceLevel", (float)ice);
        material.Set("LavaLevel", (float)lava);
        material.Set("_WaterColor", QVConstants.QVWorldMakerWaterColor);
        material.Set("_ShallowsColor", QVConstants.QVWorldMakerShallowWaterColor);
        return material;
    }

    static Image Show(Material map, string planetName, Image image)
    {
        image.Sprite = new Sprite(map.Texture!) { Name = planetName };
        image.Material = map;
        return image;
    }

    static (string Name, Texture? Texture)[] Layers(string planetName, string gameID)
    {
        var maps = new GroundMaps(Ground.Of(planetName), gameID);
        var heights = maps.Height;
        (string, Texture?)[] layers =
        [
            ("_HeightMap", heights),
            ("_BumpMap", maps.NormalOf(heights)),
            ("_HumidityMap", maps.Humidity),
            ("_EmissionMap", maps.Glow),
            ("_IcePolesMap", Assets.Get<Texture>("ice_base")),
            ("_OceanBumpMap", Assets.Get<Texture>("oceans_normal")),
        ];
        maps.Save();
        return layers;
    }
}
