using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>The position and size of a globe on the stage.</summary>
public readonly record struct GlobePlace(float X, float Scale)
{
    /// <summary>A large globe at the right edge of the screen, with half of it in view.</summary>
    public static readonly GlobePlace AtEdge = new(1.5f, 3);

    /// <summary>A globe beside a list of places, with all of it in view.</summary>
    public static readonly GlobePlace BesideList = new(0.67f, 1);
}

// Moves, rotates, and resizes the globe.
public sealed partial class WorldSphere
{
    const float FlatDepth = 0.01f;

    Coroutine? moveAnimation, scaleAnimation;

    /// <summary>Resizes the globe at once, and stops any animation of its size.</summary>
    public void Resize(float scale)
    {
        scaleAnimation?.Stop();
        if (planetSphere.Exists())
            planetSphere.LocalScale = new(scale, scale, flatPlanetEnabled ? FlatDepth : scale);
    }

    public void activateFlatPlanet(bool isActive) => setFlatPlanet(isActive);

    /// <summary>Sets whether the planet is shown as a flat disk.</summary>
    public void setFlatPlanet(bool isOn)
    {
        flatPlanetEnabled = isOn;
        if (planetSphere.Exists())
            Resize(planetSphere.LocalScale.Y);
    }

    /// <summary>Resizes the globe to <see cref="backupScale"/>, and clears that value so that further calls do nothing.</summary>
    public void RestorePlanetScale()
    {
        if (backupScale == 0) return;

        Resize(backupScale);
        backupScale = 0;
    }

    /// <summary>Moves the globe at once, and stops any animation of its position.</summary>
    public void Move(float x, float y, float z)
    {
        moveAnimation?.Stop();
        if (planetSphere.Exists())
            planetSphere.Position = new(x, y, z);
    }

    public void Put(GlobePlace place)
    {
        Resize(place.Scale);
        Move(place.X, 0, 0);
    }

    /// <summary>
    /// Rotates the globe around its own axes by angles in degrees. Then removes any tilt toward or away from the viewer.
    /// </summary>
    public void Rotate(float x, float y, float z)
    {
        planetSphere!.Rotate(new Vector3(x, y, z));
        planetSphere.WorldAngles = planetSphere.WorldAngles with { X = 0 };
    }

    // These coroutines end as soon as their animation has started, so waiting for them doesn't wait for the animation. The
    // animation stops if the globe is destroyed, or if another call changes the same position or size.

    public IEnumerator animatePosition(float x, float y, float z, float duration)
    {
        moveAnimation?.Stop();
        if (planetSphere.Exists())
            moveAnimation = StartCoroutine(planetSphere.animatePosition(new(x, y, z), duration));
        yield break;
    }

    public IEnumerator animateRotation(float x, float y, float z, float duration)
    {
        if (planetSphere.Exists())
            StartCoroutine(planetSphere.animateRotation(new(x, y, z), duration));
        yield break;
    }

    public IEnumerator animateScale(float newScale, float duration)
    {
        scaleAnimation?.Stop();
        if (planetSphere.Exists())
            scaleAnimation = StartCoroutine(planetSphere.animateScale(newScale, duration, flatPlanetEnabled));
        yield break;
    }
}
