namespace Verdanova.World;

public static partial class Extensions_List
{
    public static void AddIfAbsent<T>(this List<T> list, T element)
    {
        if (!list.Contains(element)) list.Add(element);
    }

    /// <summary>None (for values their default) when the list is empty.</summary>
    public static T? RandomObject<T>(this IReadOnlyList<T> list) =>
        list.Count == 0 ? default : list[SeededRandom.Shared.Integer(0, list.Count)];

    public static T? RandomObjectExcluding<T>(this IEnumerable<T> list, T excluded) =>
        list.ListByExcludingObject(excluded).RandomObject();

    /// <summary>A copy without the first that is equal to it.</summary>
    public static List<T> ListByExcludingObject<T>(this IEnumerable<T> list, T excluded)
    {
        List<T> others = [.. list];
        others.Remove(excluded);
        return others;
    }
}
