namespace Verdanova.World;

public sealed partial class QVVillage
{
    /// <summary>Returns everything that is known about the village's people as one text.</summary>
    public string CultureList() =>
        string.Concat(GetTraits().Select(static trait => $"{trait.Label.InCapitals()}\n{trait.Value}\n\n"));
}
