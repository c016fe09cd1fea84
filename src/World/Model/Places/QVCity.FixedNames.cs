namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public partial class QVCity
{
    /// <summary>Returns whether random events (<see cref="QVEris"/>) can affect the city. They need inhabitants.</summary>
    public bool isErisable() => IsInhabited;
}
