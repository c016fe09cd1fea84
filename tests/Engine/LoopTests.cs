using System.Collections;
using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class LoopTests : IDisposable
{
    static readonly List<string> seen = [];
    readonly HeadlessHost host = new();

    public LoopTests() => seen.Clear();

    public void Dispose() => host.Dispose();

    sealed class Witness : Component
    {
        public string Field = "unset";
        protected override void OnCreate() => seen.Add("create " + Node.Name);
        protected override void OnEnable() => seen.Add("enable " + Node.Name);
        protected override void OnStart() => seen.Add("start " + Node.Name + " " + Field);
        protected override void OnFrame() => seen.Add("frame " + Node.Name);
        protected override void OnLateFrame() => seen.Add("late " + Node.Name);
        protected override void OnDisable() => seen.Add("disable " + Node.Name);
        protected override void OnDestroy() => seen.Add("destroy " + Node.Name);
        protected override void OnWindowFocusChanged(bool focused) => seen.Add((focused ? "focus " : "blur ") + Node.Name);
        protected override void OnQuit() => seen.Add("quit " + Node.Name);
    }

    sealed class Plain : Component;

    sealed class Broken : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("oh");
    }

    [Fact]
    public void A_component_goes_through_its_life_in_order()
    {
        var node = new Node("a");
        node.Add<Witness>().Field = "set";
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
            "disable a", "destroy a"], seen);
    }

    [Fact]
    public void All_at_work_hear_of_the_focus_and_of_the_end()
    {
        new Node("shown").Add<Witness>();
        new Node("hidden") { Active = false }.Add<Witness>();
        seen.Clear();
        Loop.Focus(false);
        Loop.Focus(true);
        Loop.Quit();
        Assert.Equal(["blur shown", "focus shown", "quit shown"], seen);
    }

    sealed class Maker : Component
    {
        protected override void OnFrame()
        {
            if (Node.Children.Count == 0)
                new Node("made", Node).Add<Witness>();
        }
    }

    [Fact]
    public void What_comes_in_the_middle_of_a_frame_is_started_before_it_is_seen()
    {
        new Node("maker").Add<Maker>();
        Loop.Step(draw: () => seen.Add("drawn"));
        host.Step();
        Assert.Equal(["create made", "enable made", "start made unset", "drawn", "frame made", "late made"], seen);
    }

    [Fact]
    public void A_failing_component_does_not_stop_the_frame()
    {
        var errors = new List<string>();
        void Listen(LogLevel level, string text) => errors.Add(text);
        Log.Written += Listen;
        new Node("bad").Add<Broken>();
        new Node("good").Add<Witness>();
        host.Step();
        Log.Written -= Listen;

        Assert.Contains("frame good", seen);
        Assert.Contains("'bad'", Assert.Single(errors));
    }

    [Fact]
    public void Routines_wait_for_what_they_yield()
    {
        var owner = new Node("owner").Add<Plain>();
        var open = false;
        var work = new TaskCompletionSource();
        owner.StartCoroutine(Steps());
        Assert.Equal(["begun"], seen);

        for (var frame = 1; frame <= 12; frame++)
        {
            seen.Add(frame.ToString());
            if (frame == 9)
                open = true;
            if (frame == 11)
                work.SetResult();
            host.Step();
        }
        Assert.Equal(["begun", "1", "next frame", "2", "3", "4", "5", "6", "0.1 s", "inner", "7", "after inner", "end of frame",
            "8", "9", "open", "10", "11", "worked", "12"],
            seen);

        IEnumerator Steps()
        {
            seen.Add("begun");
            yield return null;
            seen.Add("next frame");
            yield return Wait.Seconds(5 / 60f);
            seen.Add("0.1 s");
            yield return Inner();
            seen.Add("after inner");
            yield return Wait.EndOfFrame;
            seen.Add("end of frame");
            yield return Wait.Until(() => open);
            seen.Add("open");
            yield return work.Task;
            seen.Add("worked");
        }

        IEnumerator Inner()
        {
            seen.Add("inner");
            yield return null;
        }
    }

    [Fact]
    public void Routines_and_timers_end_by_name_with_their_owner_or_by_their_own_fault()
    {
        var owner = new Node("owner").Add<Plain>();
        owner.StartCoroutine(Forever());
        owner.StartCoroutine(Forever());
        owner.StartCoroutine(Failing());
        owner.StartCoroutine(WaitingForFailure());
        Assert.True(owner.IsRunning(nameof(Forever)));
        Assert.False(owner.IsRunning(nameof(Failing)));
        Assert.StartsWith("Coroutine 'Failing' of Plain on 'owner': ", Log.Recent[^1].Text);
        owner.StopCoroutine(nameof(Forever));
        Assert.False(owner.IsRunning(nameof(Forever)));

        owner.Repeat(Tick, delay: 0, period: 2);
        owner.Repeat(() => seen.Remove("never there"), delay: 0, period: 1);
        Assert.Empty(seen);
        host.Step(6);
        Assert.False(owner.IsRunning(nameof(WaitingForFailure)));
        Assert.Equal(["tick", "tick", "tick"], seen);
        owner.Node.DestroyNow();
        owner.Repeat(Tick, delay: 0, period: 2);
        host.Step(6);
        Assert.Equal(3, seen.Count);

        void Tick()
        {
            seen.Add("tick");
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
    public void Who_is_stopped_can_still_clear_up()
    {
        var owner = new Node("owner").Add<Plain>();
        owner.StartCoroutine(Steps("by its name", stopsItself: false));
        owner.StopCoroutine(nameof(Steps));
        owner.StartCoroutine(Steps("by itself", stopsItself: true));
        owner.StartCoroutine(Steps("with its owner", stopsItself: false));
        owner.Node.DestroyNow();
        Assert.Equal(["by its name", "still there", "by itself", "with its owner"], seen);

        IEnumerator Steps(string end, bool stopsItself)
        {
            try
            {
                if (stopsItself)
                {
                    owner.StopCoroutine(nameof(Steps));
                    seen.Add("still there");
                }
                yield return null;
            }
            finally
            {
                seen.Add(end);
            }
        }
    }

    [Fact]
    public void Who_is_stopped_can_begin_something_else_and_is_not_asked_again()
    {
        var owner = new Node("owner").Add<Plain>();
        owner.StartCoroutine(Steps());
        owner.StopCoroutine(nameof(Steps));
        host.Step();
        owner.StartCoroutine(Steps());
        owner.StopCoroutines();
        host.Step();
        Assert.Equal(["next", "next"], seen);

        IEnumerator Steps()
        {
            try
            {
                yield return Wait.Until(() =>
                {
                    seen.Add("asked");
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
            seen.Add("next");
        }
    }

    [Fact]
    public void Who_waits_for_a_routine_that_fails_can_still_clear_up()
    {
        var owner = new Node("owner").Add<Plain>();
        owner.StartCoroutine(Outer());
        host.Step();
        Assert.Equal(["inner", "outer"], seen);

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
            }
            finally
            {
                seen.Add("outer");
            }
        }

        IEnumerator Inner()
        {
            yield return null;
            seen.Add("inner");
            throw new InvalidOperationException("oh");
        }
    }

    sealed class Undertaker : Component
    {
        protected override void OnDisable() => Destroy();
        protected override void OnDestroy() => Node.Parent!.DestroyNow();
    }

    [Fact]
    public void Last_steps_may_destroy_what_is_being_destroyed()
    {
        var parent = new Node("parent");
        var child = new Node("child", parent);
        child.Add<Undertaker>();
        child.Add<Witness>();
        child.DestroyNow();
        host.Step();
        Assert.Empty(Scenes.Roots);
        Assert.Equal(["create child", "enable child", "disable child", "destroy child"], seen);
    }

    sealed class Pair : Scene
    {
        public override void Build()
        {
            new Node("first").Add<Witness>();
            new Node("second").Add<Witness>();
        }
    }

    [Fact]
    public void A_scene_changes_at_the_end_of_the_frame_and_keeps_what_survives()
    {
        Scenes.Add("Pair", () => new Pair());
        new Node("old");
        new Node("kept") { SurvivesSceneChanges = true };
        Scenes.Load("Pair");
        Assert.NotNull(Scenes.Find("old"));
        host.Step();
        Assert.Equal(["kept", "first", "second"], Scenes.Roots.Select(r => r.Name));
        host.Step();
        Assert.Equal(["create first", "enable first", "create second", "enable second", "start first unset",
            "start second unset"], seen[..6]);

        var first = Scenes.Find("first");
        Scenes.Load("Pair");
        host.Step();
        Assert.False(first.Exists());
        Assert.Equal(["kept", "first", "second"], Scenes.Roots.Select(r => r.Name));
    }

    sealed class Slow(Task work) : Scene
    {
        public override void Prepare() => work.Wait();
        public override void Build() => new Node("arrived");
    }

    [Fact]
    public void A_scene_gets_ready_in_the_background_and_begins_when_it_may()
    {
        var work = new TaskCompletionSource();
        Scenes.Add("Pair", () => new Pair());
        Scenes.Add("Slow", () => new Slow(work.Task));
        host.Open("Pair");
        seen.Clear();
        Scenes.Unloaded += name => seen.Add($"left {name}");
        Scenes.Unloaded += _ => throw new InvalidOperationException("the others hear of it all the same");
        Scenes.Loaded += name => seen.Add($"loaded {name} with {Scenes.Find("arrived")}");
        Scenes.ActiveChanged += (from, to) => seen.Add($"{from} to {to}");

        var load = Scenes.LoadInBackground("Slow");
        host.Step();
        Assert.False(load.IsReady);
        work.SetResult();
        BackgroundTasks.Finish();
        Assert.True(load.IsReady);
        host.Step();
        Assert.Equal("Pair", Scenes.Active);
        seen.Clear();
        load.MayStart = true;
        host.Step();
        Assert.True(load.IsDone);
        Assert.Equal(["left Pair", "loaded Slow with arrived", "Pair to Slow"],
            seen.Where(line => line.Contains("Pair") || line.Contains("Slow")));
    }

    [Fact]
    public void Paths_lead_through_active_objects_only()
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
    public void Rectangles_follow_their_anchors_and_canvases_the_screen()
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
        Near(new Vector3(10, 405 - 20, 0) * 1280 / 720, view.Position);
        Screen.Resize(1920, 1080);
        Near(new Vector3(10, 405 - 20, 0) * 1920 / 720, view.Position);

        var flat = Node.View("flat", canvas.Node);
        flat.LocalScale = new Vector3(2, 2, 0);
        foreach (var parent in new[] { canvas.Node, flat, canvas.Node })
        {
            inner.SetParent(parent, keepWorldPosition: true);
            Near(new Vector3(110, 405 - 45, 0) * 1920 / 720, inner.Position);
            Near(new Vector3(210, 405 - 20, 0) * 1920 / 720, new Vector3(inner.Box.ToScreen(inner.Box.Size), 0));
        }
        view.Box.PlaceFromBottomLeft(10, 20, 100, 50);
        Assert.Equal(new Rect(10, 20, 100, 50), view.Box.RectInParent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_turns_for_hours_keeps_its_shape(bool aboutWorldAxes)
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
    public void Angles_survive_the_way_there_and_back(float x, float y, float z)
    {
        var node = new Node("turned",
            new Node("parent") { LocalAngles = new Vector3(10, 20, 30) })
        { WorldAngles = new Vector3(x, y, z) };
        Near(new Vector3(x, y, z), node.WorldAngles);
    }

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}
