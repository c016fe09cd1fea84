namespace Verdanova.World;

public static partial class Extensions_List
{
    public static void AddIfAbsent<T>(this List<T> list, T element)
    {
        if (!list.Contains(element))
            list.Add(element);
    }

    /// <summary>
    /// Returns a random element. If the list is empty, the method returns null, or the default value of a value type.
    /// </summary>
    public static T? RandomObject<T>(this IReadOnlyList<T> list) =>
        list.Count == 0 ? default : list[SeededRandom.Shared.Integer(0, list.Count)];

    public static T? RandomObjectExcluding<T>(this IEnumerable<T> list, T excluded) =>
        list.ListByExcludingObject(excluded).RandomObject();

    /// <summary>Returns a copy of the list without the first match of an element.</summary>
    public static List<T> ListByExcludingObject<T>(this IEnumerable<T> list, T excluded)
    {
        List<T> others = [.. list];
        others.Remove(excluded);
        return others;
    }
}
