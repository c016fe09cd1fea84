namespace Verdanova.World;

/// <summary>Returns Fibonacci numbers: 0, 1, 1, 2, 3, 5, and so on.</summary>
public static class Fibonacci
{
    const int Limit = 47; // the index of the first number that doesn't fit into an int

    static readonly List<int> m_Numbers = [0, 1];

    public static int GetNumber(int index)
    {
        if (index < 0) throw new ArgumentOutOfRangeException(nameof(index), "Fibonacci index must be positive");
        if (index >= Limit)
            throw new ArgumentOutOfRangeException(nameof(index), "MAX_INT only supports Fibonacci indexes below 47");
        while (m_Numbers.Count <= index)
            m_Numbers.Add(m_Numbers[^1] + m_Numbers[^2]);
        return m_Numbers[index];
    }
}
