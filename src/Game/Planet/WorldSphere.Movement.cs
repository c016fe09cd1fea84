using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>Where a globe is on the stage, and how large.</summary>
public readonly record struct GlobePlace(float X, float Scale)
{
    /// <summary>Half in view, at the edge of the screen.</summary>
    public static readonly GlobePlace AtEdge = new(1.5f, 3);

    /// <summary>All of it, beside a list of places.</summary>
    public static readonly GlobePlace BesideList = new(0.67f, 1);
}

// Where the globe is on the stage, how it is turned, and how large.
public sealed partial class WorldSphere
{
    const float FlatDepth = 0.01f;

    Coroutine? moveAnimation, scaleAnimation;

    /// <summary>Whatever size it was on its way to.</summary>
    public void Resize(float scale)
    {
        scaleAnimation?.Stop();
        if (planetSphere.Exists()) planetSphere.LocalScale = new(scale, scale, flatPlanetEnabled ? FlatDepth : scale);
    }

    public void activateFlatPlanet(bool isActive) => setFlatPlanet(isActive);

    /// <summary>As some believe it to be.</summary>
    public void setFlatPlanet(bool isOn)
    {
        flatPlanetEnabled = isOn;
        if (planetSphere.Exists()) Resize(planetSphere.LocalScale.Y);
    }

    /// <summary>Only the first time after something was kept.</summary>
    public void RestorePlanetScale()
    {
        if (backupScale == 0) return;
        Resize(backupScale);
        backupScale = 0;
    }

    /// <summary>Wherever it was on its way to.</summary>
    public void Move(float x, float y, float z)
    {
        moveAnimation?.Stop();
        if (planetSphere.Exists()) planetSphere.Position = new(x, y, z);
    }

    public void Put(GlobePlace place)
    {
        Resize(place.Scale);
        Move(place.X, 0, 0);
    }

    /// <summary>About its own axes; afterwards it leans neither towards the viewer nor away.</summary>
    public void Rotate(float x, float y, float z)
    {
        planetSphere!.Rotate(new Vector3(x, y, z));
        planetSphere.WorldAngles = planetSphere.WorldAngles with { X = 0 };
    }

    // Whoever waits for one of these waits for its begin. It goes on as long as there is the globe, or until that is sent elsewhere.

    public IEnumerator animatePosition(float x, float y, float z, float duration)
    {
        moveAnimation?.Stop();
        if (planetSphere.Exists()) moveAnimation = StartCoroutine(planetSphere.animatePosition(new(x, y, z), duration));
        yield break;
    }

    public IEnumerator animateRotation(float x, float y, float z, float duration)
    {
        if (planetSphere.Exists()) StartCoroutine(planetSphere.animateRotation(new(x, y, z), duration));
        yield break;
    }

    public IEnumerator animateScale(float newScale, float duration)
    {
        scaleAnimation?.Stop();
        if (planetSphere.Exists()) scaleAnimation = StartCoroutine(planetSphere.animateScale(newScale, duration, flatPlanetEnabled));
        yield break;
    }
}
