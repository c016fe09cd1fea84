namespace Verdanova.Engine.Tests;

public sealed class RandomNumberTests
{
    /// <summary>
    /// Random worlds are generated from these numbers. If the numbers changed, so would every player's planets.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 87, 60, 66, 76 })]
    [InlineData(1201719, new[] { 89, 39, 70, 2 })]
    [InlineData(-1, new[] { 7, 53, 63, 40 })]
    public void A_seed_gives_the_same_numbers_for_ever(int seed, int[] expected)
    {
        var chance = new SeededRandom(seed);
        Assert.Equal(expected, expected.Select(_ => chance.Integer(0, 100)));
        chance.Seed(seed);
        Assert.Equal(expected[0], chance.Integer(0, 100));
    }

    [Fact]
    public void The_sequence_is_the_published_one()
    {
        var chance = new SeededRandom(0) { State = (1, 2, 3, 4) };
        uint[] published = [11520, 0, 5927040, 70819200, 2031721883, 1637235492, 1287239034, 3734860849];
        Assert.Equal(published.Select(n => (int)(n + int.MinValue)),
            published.Select(_ => chance.Integer(int.MinValue, int.MaxValue)).ToArray(),
            (a, b) => Math.Abs(a - b) <= 1);
    }

    [Fact]
    public void Draws_stay_within_their_bounds_and_take_one_step_each()
    {
        var chance = new SeededRandom(7);
        var steps = new SeededRandom(7);
        foreach (var (from, below) in new[] { (-2, 3), (5, 5), (5, 2), (int.MinValue, int.MaxValue) })
        {
            for (var i = 0; i < 100; i++)
            {
                Assert.InRange(chance.Integer(from, below), from, Math.Max(from, below - 1));
                steps.Unit();
            }
        }
        for (var i = 0; i < 100; i++)
        {
            Assert.InRange(chance.Float(7, 10), 7, 10);
            steps.Unit();
        }
        Assert.Equal(steps.State, chance.State);
    }

    [Fact]
    public void Both_ends_of_a_float_can_come()
    {
        // After this state, the next number is 0. After the states below, it is the largest possible number.
        var chance = new SeededRandom(0) { State = (1, 0, 0, 0) };
        Assert.Equal(-3, chance.Float(-3, 0.1f));
        var largest = Inverse(uint.MaxValue);
        chance.State = (0, largest, 0, 0);
        Assert.Equal(0.1f, chance.Float(-3, 0.1f));
        chance.State = (0, largest, 0, 0);
        Assert.Equal(1, chance.Unit());

        // Inverts the generator's output function, rotl(s * 5, 7) * 9.
        static uint Inverse(uint output) => System.Numerics.BitOperations.RotateRight(output * 954437177, 7) * 3435973837;
    }

    [Fact]
    public void Integers_are_evenly_spread()
    {
        var chance = new SeededRandom(3);
        var counts = new int[7];
        for (var i = 0; i < 70_000; i++)
            counts[chance.Integer(0, 7)]++;
        Assert.All(counts, count => Assert.InRange(count, 9_600, 10_400));
    }

    [Fact]
    public void Identifiers_do_not_follow_the_seed()
    {
        SeededRandom.Shared.Seed(5);
        var first = Ids.New();
        SeededRandom.Shared.Seed(5);
        Assert.NotEqual(first, Ids.New());
        Assert.Matches("^[a-zA-Z0-9]{32}$", first);
    }
}
