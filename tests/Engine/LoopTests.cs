using System.Collections;
using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class LoopTests : IDisposable
{
    static readonly List<string> events = [];
    readonly HeadlessHost host = new();

    public LoopTests() => events.Clear();

    public void Dispose() => host.Dispose();

    sealed class EventRecorder : Component
    {
        public string Field = "unset";
        protected override void OnCreate() => events.Add("create " + Node.Name);
        protected override void OnEnable() => events.Add("enable " + Node.Name);
        protected override void OnStart() => events.Add("start " + Node.Name + " " + Field);
        protected override void OnFrame() => events.Add("frame " + Node.Name);
        protected override void OnLateFrame() => events.Add("late " + Node.Name);
        protected override void OnDisable() => events.Add("disable " + Node.Name);
        protected override void OnDestroy() => events.Add("destroy " + Node.Name);
        protected override void OnWindowFocusChanged(bool focused) => events.Add((focused ? "focus " : "blur ") + Node.Name);
        protected override void OnQuit() => events.Add("quit " + Node.Name);
    }

    sealed class EmptyComponent : Component;

    sealed class FailingComponent : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("oh");
    }

    [Fact]
    public void Lifecycle_methods_are_called_in_order()
    {
        var node = new Node("a");
        node.Add<EventRecorder>().Field = "set";
        host.Step();
        node.Active = false;
        host.Step();
        node.Active = true;
        node.Destroy();
        Assert.Same(node, Scenes.Find("a"));

        host.Step();

        Assert.Null(Scenes.Find("a"));
        Assert.False(node.Exists());
        Assert.Equal(["create a", "enable a", "start a set", "frame a", "late a", "disable a", "enable a", "frame a", "late a",
            "disable a", "destroy a"], events);
    }

    [Fact]
    public void Active_components_are_told_about_focus_changes_and_the_exit()
    {
        new Node("shown").Add<EventRecorder>();
        new Node("hidden") { Active = false }.Add<EventRecorder>();
        events.Clear();
        Loop.Focus(false);
        Loop.Focus(true);
        Loop.Quit();
        Assert.Equal(["blur shown", "focus shown", "quit shown"], events);
    }

    sealed class NodeCreator : Component
    {
        protected override void OnFrame()
        {
            if (Node.Children.Count == 0)
                new Node("made", Node).Add<EventRecorder>();
        }
    }

    [Fact]
    public void A_component_that_is_added_during_a_frame_starts_before_it_is_drawn()
    {
        new Node("maker").Add<NodeCreator>();
        Loop.Step(draw: () => events.Add("drawn"));
        host.Step();
        Assert.Equal(["create made", "enable made", "start made unset", "drawn", "frame made", "late made"], events);
    }

    [Fact]
    public void A_failing_component_doesnt_stop_the_frame()
    {
        using var log = new LogRecorder();
        new Node("bad").Add<FailingComponent>();
        new Node("good").Add<EventRecorder>();
        host.Step();

        Assert.Contains("frame good", events);
        Assert.Contains("'bad'", Assert.Single(log.Lines));
    }

    [Fact]
    public void Coroutines_wait_for_what_they_yield()
    {
        var owner = new Node("owner").Add<EmptyComponent>();
        var open = false;
        var work = new TaskCompletionSource();
        owner.StartCoroutine(Steps());
        Assert.Equal(["begun"], events);

        for (var frame = 1; frame <= 12; frame++)
        {
            events.Add(frame.ToString());
            if (frame == 9)
                open = true;
            if (frame == 11)
                work.SetResult();
            host.Step();
        }
        Assert.Equal(["begun", "1", "next frame", "2", "3", "4", "5", "6", "0.1 s", "inner", "7", "after inner", "end of frame",
            "8", "9", "open", "10", "11", "worked", "12"],
            events);

        IEnumerator Steps()
        {
            events.Add("begun");
            yield return null;
            events.Add("next frame");
            yield return Wait.Seconds(5 / 60f);
            events.Add("0.1 s");
            yield return Inner();
            events.Add("after inner");
            yield return Wait.EndOfFrame;
            events.Add("end of frame");
            yield return Wait.Until(() => open);
            events.Add("open");
            yield return work.Task;
            events.Add("worked");
        }

        IEnumerator Inner()
        {
            events.Add("inner");
            yield return null;
        }
    }

    [Fact]
    public void Coroutines_end_when_they_are_stopped_or_fail_and_timers_end_with_their_owner()
    {
        var owner = new Node("owner").Add<EmptyComponent>();
        owner.StartCoroutine(Forever());
        owner.StartCoroutine(Forever());
        owner.StartCoroutine(Failing());
        owner.StartCoroutine(WaitingForFailure());
        Assert.True(owner.IsRunning(nameof(Forever)));
        Assert.False(owner.IsRunning(nameof(Failing)));
        Assert.StartsWith("Coroutine 'Failing' of EmptyComponent on 'owner': ", Log.Recent[^1].Text);
        Assert.Contains($"{nameof(LoopTests)}.cs:line", Log.Recent[^1].Text); // where the exception was thrown

        owner.StopCoroutine(nameof(Forever));
        Assert.False(owner.IsRunning(nameof(Forever)));

        owner.Repeat(Tick, delay: 0, period: 2);
        owner.Repeat(() => events.Remove("never there"), delay: 0, period: 1);
        Assert.Empty(events);

        host.Step(6);
        Assert.False(owner.IsRunning(nameof(WaitingForFailure)));
        Assert.Equal(["tick", "tick", "tick"], events);

        owner.Node.DestroyNow();
        owner.Repeat(Tick, delay: 0, period: 2);
        host.Step(6);
        Assert.Equal(3, events.Count);

        void Tick()
        {
            events.Add("tick");
            throw new InvalidOperationException("a timer survives this");
        }

        IEnumerator Forever()
        {
            while (true)
                yield return null;
        }

        IEnumerator WaitingForFailure()
        {
            yield return Wait.Until(() => throw new InvalidOperationException("oh"));
        }

        IEnumerator Failing()
        {
            yield return Array.Empty<int>().First();
        }
    }

    [Fact]
    public void A_stopped_coroutine_runs_its_finally_block()
    {
        var owner = new Node("owner").Add<EmptyComponent>();
        owner.StartCoroutine(Steps("by its name", stopsItself: false));
        owner.StopCoroutine(nameof(Steps));
        owner.StartCoroutine(Steps("by itself", stopsItself: true));
        owner.StartCoroutine(Steps("with its owner", stopsItself: false));
        owner.Node.DestroyNow();
        Assert.Equal(["by its name", "still there", "by itself", "with its owner"], events);

        IEnumerator Steps(string end, bool stopsItself)
        {
            try
            {
                if (stopsItself)
                {
                    owner.StopCoroutine(nameof(Steps));
                    events.Add("still there");
                }
                yield return null;
            }
            finally
            {
                events.Add(end);
            }
        }
    }

    [Fact]
    public void A_stopped_coroutine_can_start_another_in_its_finally_block()
    {
        var owner = new Node("owner").Add<EmptyComponent>();
        owner.StartCoroutine(Steps());
        owner.StopCoroutine(nameof(Steps));
        host.Step();
        owner.StartCoroutine(Steps());
        owner.StopCoroutines();
        host.Step();
        Assert.Equal(["next", "next"], events);

        IEnumerator Steps()
        {
            try
            {
                yield return Wait.Until(() =>
                {
                    events.Add("asked");
                    return false;
                });
            }
            finally
            {
                owner.StartCoroutine(Next());
            }
        }

        static IEnumerator Next()
        {
            yield return null;
            events.Add("next");
        }
    }

    [Fact]
    public void A_coroutine_whose_inner_coroutine_fails_runs_its_finally_block()
    {
        var owner = new Node("owner").Add<EmptyComponent>();
        owner.StartCoroutine(Outer());
        host.Step();
        Assert.Equal(["inner", "outer"], events);

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
            }
            finally
            {
                events.Add("outer");
            }
        }

        IEnumerator Inner()
        {
            yield return null;
            events.Add("inner");
            throw new InvalidOperationException("oh");
        }
    }

    sealed class ParentDestroyer : Component
    {
        protected override void OnDisable() => Destroy();
        protected override void OnDestroy() => Node.Parent!.DestroyNow();
    }

    [Fact]
    public void Components_may_destroy_objects_that_are_already_being_destroyed()
    {
        var parent = new Node("parent");
        var child = new Node("child", parent);
        child.Add<ParentDestroyer>();
        child.Add<EventRecorder>();
        child.DestroyNow();
        host.Step();
        Assert.Empty(Scenes.Roots);
        Assert.Equal(["create child", "enable child", "disable child", "destroy child"], events);
    }

    sealed class PairScene : Scene
    {
        public override void Build()
        {
            new Node("first").Add<EventRecorder>();
            new Node("second").Add<EventRecorder>();
        }
    }

    [Fact]
    public void A_scene_changes_at_the_end_of_the_frame_and_keeps_surviving_nodes()
    {
        Scenes.Add("Pair", () => new PairScene());
        new Node("old");
        new Node("kept") { SurvivesSceneChanges = true };
        Scenes.Load("Pair");
        Assert.NotNull(Scenes.Find("old"));

        host.Step();
        Assert.Equal(["kept", "first", "second"], Scenes.Roots.Select(r => r.Name));

        host.Step();
        Assert.Equal(["create first", "enable first", "create second", "enable second", "start first unset",
            "start second unset"], events[..6]);

        var first = Scenes.Find("first");
        Scenes.Load("Pair");
        host.Step();
        Assert.False(first.Exists());
        Assert.Equal(["kept", "first", "second"], Scenes.Roots.Select(r => r.Name));
    }

    sealed class SlowScene(Task work) : Scene
    {
        public override void Prepare() => work.Wait();
        public override void Build() => new Node("arrived");
    }

    [Fact]
    public void A_scene_can_be_prepared_in_the_background_and_started_later()
    {
        var work = new TaskCompletionSource();
        Scenes.Add("Pair", () => new PairScene());
        Scenes.Add("Slow", () => new SlowScene(work.Task));
        host.Open("Pair");
        events.Clear();
        Scenes.Unloaded += name => events.Add($"left {name}");
        Scenes.Unloaded += _ => throw new InvalidOperationException("the others hear of it all the same");
        Scenes.Loaded += name => events.Add($"loaded {name} with {Scenes.Find("arrived")}");
        Scenes.ActiveChanged += (from, to) => events.Add($"{from} to {to}");

        var load = Scenes.LoadInBackground("Slow");
        host.Step();
        Assert.False(load.IsReady);

        work.SetResult();
        BackgroundTasks.Finish();
        Assert.True(load.IsReady);

        host.Step();
        Assert.Equal("Pair", Scenes.Active);

        events.Clear();
        load.MayStart = true;
        host.Step();
        Assert.True(load.IsDone);
        Assert.Equal(["left Pair", "loaded Slow with arrived", "Pair to Slow"],
            events.Where(line => line.Contains("Pair") || line.Contains("Slow")));
    }

    [Fact]
    public void Searches_in_the_scene_find_only_active_nodes()
    {
        var canvas = new Node("Canvas");
        var hidden = new Node("SafeArea", canvas) { Active = false };
        new Node("button", hidden);
        var shown = new Node("SafeArea", canvas);
        var button = new Node("button", shown);

        Assert.Same(button, Scenes.Find("Canvas/SafeArea/button"));
        Assert.Same(button, Scenes.Find("button"));
        Assert.Null(Scenes.Find("Canvas/button"));
        Assert.Same(hidden.Children[0], canvas.Find("button"));
    }

    [Fact]
    public void Boxes_follow_their_anchors_and_canvases_follow_the_screen()
    {
        var canvas = new Node("Canvas").Add<Canvas>();
        Assert.Equal(new Vector2(720, 405), canvas.Node.Box.Size);

        var view = Node.View("view", canvas.Node);
        view.Box.PlaceFromTopLeft(10, 20, 100, 50);
        Assert.Equal(new Rect(10, 405 - 70, 100, 50), view.Box.RectInParent);

        var inner = Node.View("inner", view);
        inner.Box.Fill();
        Assert.Equal(new Vector2(100, 50), inner.Box.Size);

        view.Box.SizeDelta = new Vector2(200, 50);
        Assert.Equal(new Vector2(200, 50), inner.Box.Size);

        // The world positions of views on a canvas are in pixels.
        AssertNear(new Vector3(10, 405 - 20, 0) * 1280 / 720, view.Position);

        Screen.Resize(1920, 1080);
        AssertNear(new Vector3(10, 405 - 20, 0) * 1920 / 720, view.Position);

        var flat = Node.View("flat", canvas.Node);
        flat.LocalScale = new Vector3(2, 2, 0);
        foreach (var parent in new[] { canvas.Node, flat, canvas.Node })
        {
            inner.SetParent(parent, keepWorldPosition: true);
            AssertNear(new Vector3(110, 405 - 45, 0) * 1920 / 720, inner.Position);
            AssertNear(new Vector3(210, 405 - 20, 0) * 1920 / 720, new Vector3(inner.Box.ToScreen(inner.Box.Size), 0));
        }
        view.Box.PlaceFromBottomLeft(10, 20, 100, 50);
        Assert.Equal(new Rect(10, 20, 100, 50), view.Box.RectInParent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Many_small_rotations_dont_change_the_scale(bool aboutWorldAxes)
    {
        var node = new Node("globe");
        for (var i = 0; i < 500_000; i++)
            node.Rotate(new Vector3(0, -1 / 30f, 0), aboutWorldAxes);
        Assert.Equal(1, Vector3.TransformNormal(Vector3.UnitX, node.WorldMatrix).Length(), 1e-5f);
    }

    [Theory]
    [InlineData(0, 100, 0)]
    [InlineData(350, 20, 45)]
    [InlineData(30, 270, 180)]
    public void World_angles_can_be_set_and_read_back(float x, float y, float z)
    {
        var node = new Node("turned",
            new Node("parent") { LocalAngles = new Vector3(10, 20, 30) })
        { WorldAngles = new Vector3(x, y, z) };
        AssertNear(new Vector3(x, y, z), node.WorldAngles);
    }

    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}
