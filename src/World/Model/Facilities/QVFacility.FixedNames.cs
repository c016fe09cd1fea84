namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public sealed partial class QVFacility
{
    /// <summary>Returns whether the facility works. Only then can events (<see cref="QVEris"/>) hit it.</summary>
    public bool isErisable() => IsWorking;
}
