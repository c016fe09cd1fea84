using System.Reflection;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class EventTests(Notes notes) : EventTest, IClassFixture<Notes>
{
    static readonly MethodInfo[] all = [.. typeof(QVEris).GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .Where(method => method.ReturnType == typeof(Notice) && method.GetParameters().Length == 0)];

    /// <summary>Whatever happens and however it is answered: it reads well, and the world can be saved and goes on.</summary>
    [Fact]
    public void Whatever_happens_leaves_a_sound_world()
    {
        List<string> errors = [], never = [];
        Log.Written += Note;
        foreach (var happens in all)
        {
            var count = 0;
            for (var attempt = 0; attempt < 2000 && count < 6; attempt++)
            {
                if (attempt % 100 == 0) Settle("Mars");
                var before = Place.history.Count;
                if ((Notice?)happens.Invoke(Eris, null) is not { } notice)
                {
                    Assert.True(before == Place.history.Count && Notice.Open.Count == 0, happens.Name);
                    continue;
                }
                Answer?[] answers = [notice.Yes, notice.No, notice.Cancel];
                notice.Show().Give(answers[count++ % 3] is { IsPossible: true } answer ? answer : notice.Yes);
                foreach (var text in Notice.Open.Select(open => open.Text).Append(notice.Text).Append(notice.Title))
                    Assert.False(text == "" || text.Contains("%@") || text.Contains("%d"), $"{happens.Name}: {text}");
                Place.incrementResources(5, 5);
                foreach (var open in Notice.Open.ToArray()) open.Close();
                Place.saveGame(false);
                Assert.Equal(Place.money, QVArchiver.LoadGame(Place.gameID)!.game.money);
                Settle("Mars");
            }
            if (count == 0) never.Add(happens.Name);
        }
        Log.Written -= Note;
        notes.Say($"Never happened: {string.Join(", ", never)}");
        Assert.Empty(errors);

        void Note(LogLevel level, string line)
        {
            if (level == LogLevel.Error) errors.Add(line);
        }
    }
}
