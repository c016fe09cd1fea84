using System.Collections;
using System.Reflection;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class ScreenChangeTests : GameTest
{
    /// <summary>
    /// Tests that objects that survive a change of screens, such as the globe, don't accumulate. Also tests that nothing refers
    /// to parts of a world after it has been reloaded, because anything the player pays for there would be lost.
    /// </summary>
    [Fact]
    public void Visiting_all_screens_leaves_no_objects_behind()
    {
        var screens = Prepare();
        Assert.Equal(GoThroughAll(), GoThroughAll());
        Assert.DoesNotContain(FindListeners(), static listener => listener is Component { IsDestroyed: true });

        var oldParts = ReloadWorld();
        Step(0.1);
        BackgroundTasks.Finish(); // roads are drawn in the background
        Step(0.1);
        GC.Collect();
        Assert.Empty(oldParts.Where(static part => part.IsAlive).Select(static part => part.Target!.GetType()).Distinct());

        string GoThroughAll()
        {
            foreach (var screen in screens)
            {
                Host.Open(screen);
                Step(0.2);
                Assert.Equal(screen, Scenes.Active);
            }
            Host.Open(nameof(GameViewController));
            var hub = Scenes.FindComponent<GameViewController>()!;
            hub.StartCoroutine(hub.loadVictory()); // the sun or planet in the sky is kept for the next screen
            Until(() => Scenes.Active == nameof(VictoryViewController));
            Host.Open(nameof(MainMenu));
            return string.Join('\n', Scenes.Roots.Where(root => root.SurvivesSceneChanges)
                .SelectMany(root => root.GetAllInChildren<Component>(includeInactive: true)).Select(part => part.ToString())
                .Order());
        }
    }

    const BindingFlags AllStaticFields =
        BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Returns all objects that static events and other static delegates refer to.</summary>
    static IEnumerable<object?> FindListeners() =>
        from assembly in new[] { typeof(Component).Assembly, typeof(QVGame).Assembly, typeof(AppDelegate).Assembly }
        from type in assembly.GetTypes()
        where !type.ContainsGenericParameters
        from field in type.GetFields(AllStaticFields)
        where field.FieldType.IsSubclassOf(typeof(Delegate))
        from listener in ((Delegate?)field.GetValue(null))?.GetInvocationList() ?? []
        select listener.Target;

    // Prepare and ReloadWorld are separate methods, because references on the test's stack would keep objects alive.
    static string[] Prepare()
    {
        Screen.Resize(320, 180); // a small screen, because the ground is painted pixel by pixel
        var world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.cities.Add(new("Kasei", 0.6, 0.4));
        world.outposts.Add(new("Iron Ridge", 0.3, 0.6));
        return AllScreens.Prepare();
    }

    static List<WeakReference> ReloadWorld()
    {
        var world = QVGame.Current;
        var parts = new HashSet<object>(ReferenceEqualityComparer.Instance);
        Add(world);
        world.SaveChange();
        AppDelegate.LoadNextScene(softRefresh: true, savePreviousGame: true);
        Assert.NotSame(world, QVGame.Current);

        return [.. parts.Select(static part => new WeakReference(part))];

        void Add(object? part)
        {
            if (part is null or string or ValueType || !parts.Add(part)) return;

            if (part is IEnumerable items)
            {
                foreach (var item in items)
                    Add(item);
            }
            else
            {
                foreach (var field in part.GetType().GetFields())
                {
                    if (!field.IsStatic)
                        Add(field.GetValue(part));
                }
            }
        }
    }
}
