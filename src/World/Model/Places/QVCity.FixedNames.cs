namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public partial class QVCity
{
    /// <summary>Returns whether anybody lives here. Only then can events (<see cref="QVEris"/>) hit the city.</summary>
    public bool isErisable() => IsInhabited;
}
