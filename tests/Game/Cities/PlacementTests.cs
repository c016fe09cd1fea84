using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests how the player chooses places for new cities and outposts.</summary>
public class PlacementTests : GameTest
{
    readonly QVGame world;

    public PlacementTests()
    {
        world = World();
        world.hasStarted = true;
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 20_000;
    }

    static NewCityPlacementViewController Screen => Scenes.FindComponent<NewCityPlacementViewController>()!;

    static ScrollRectExtend Map => Screen.scrollView;

    void Open(bool isCity = true)
    {
        NewCityPlacementViewController.isCity = isCity;
        Host.Open(nameof(NewCityPlacementViewController));
        Step(0.5);
    }

    /// <summary>
    /// Converts a position on the map to one on the screen. (0, 0) is the upper-left corner of the map, and (1, 1) is the
    /// lower-right one.
    /// </summary>
    static Vector2 MapToScreen(float x, float y) => Map.map.Node.Box.ToScreen(Map.map.Node.Box.Size * new Vector2(x, 1 - y));

    void TapMap(float x, float y)
    {
        Host.Tap(MapToScreen(x, y));
        Step(1);
    }

    [Theory]
    [InlineData(true, "Aurora ", 15_000)]
    [InlineData(false, "Ridge", 19_000)]
    public void Tapping_the_map_founds_a_city_or_outpost_there(bool isCity, string name, double money)
    {
        world.cities.Add(new("", 0.1, 0.5));
        Open(isCity);
        TapMap(0.6f, 0.4f);
        Assert.Contains(Scenes.Find(nameof(QVPermissionPopup))!.GetAllInChildren<Label>(),
            l => l.Text.StartsWith("Coordinates: 18°N, 36°E\n"));

        Scenes.FindComponent<InputField>()!.Text = name;
        TapText("Build");
        var site = world.allSites()[1];
        Assert.Equal((nameof(ExamineCityViewController), name.Trim(), money), (Scenes.Active, site.name, world.money));
        Assert.Equal((0.6, 0.4), (site.x, site.y), (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.002);

        if (site is QVCity city)
            Assert.Equal((QVFacilityType.Habitations1HabUnit, true), (city.facilities.Single().type, city.population > 0));
    }

    /// <summary>
    /// Tests that the map shades all areas that are too close to other places. The areas continue across the left and right edges
    /// of the map, because the world is round.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_map_shades_areas_too_close_to_other_places(bool isCity)
    {
        world.cities.Add(new("", 0.02, 0.3));
        world.outposts.Add(new("", 0.5, 0.45));
        world.natives.villages.Add(new("", 0.57, 0.6, 0.5));

        Open(isCity);
        var shade = Scenes.Find("RestrictedAreas")!.Get<Image>()!.Sprite!.ToTexture();
        var shadeAlpha = shade[shade.Width / 2, (int)(0.55 * shade.Height)].Alpha;
        var freePoints = 0;
        var blockedPoints = 0;

        for (var y = 0; y < shade.Height; y += 5)
        {
            for (var x = 0; x < shade.Width; x += 5)
            {
                var alpha = shade[x, y].Alpha;
                if (alpha != 0 && alpha != shadeAlpha) continue; // the outline of an area

                var isBlocked = world.canFoundSiteAtCoordinatesXAndY((x + 0.5) / shade.Width, 1 - (y + 0.5) / shade.Height,
                    isCity) is 2 or 3;
                Assert.Equal(isBlocked, alpha == shadeAlpha);
                if (isBlocked)
                    blockedPoints++;
                else
                    freePoints++;
            }
        }
        Assert.True(blockedPoints > 400 && freePoints > 400);
    }

    [Fact]
    public void Another_place_can_be_chosen_for_the_first_city()
    {
        world.tutorialStep = TutorialStep.NewCityPlacement + 1;
        Open();
        TapMap(0.3f, 0.4f);
        TapText("Cancel");
        Assert.Empty(world.cities);
        TapMap(0.6f, 0.4f);
        TapText("Build");
        Assert.InRange(world.cities.Single().x, 0.59, 0.61);
    }

    [Theory]
    [InlineData(0.25, 0.361)]
    [InlineData(0.2, 0.5)]
    public void The_suggested_place_for_the_first_outpost_is_valid_and_stays_dry(double x, double y)
    {
        world.cities.Add(new("", x, y));
        world.tutorialStep = TutorialStep.BuildFirstMine;
        Open(isCity: false);
        Step(3);
        Host.Tap(HeadlessHost.CenterOf(Screen.crosshairs.Node));
        Step(1);
        Assert.Contains(Scenes.Find(nameof(QVPermissionPopup))!.GetAllInChildren<Label>(),
            l => l.Text.StartsWith("Coordinates: "));

        TapText("Build");
        Assert.True(world.outposts.Single().heightAboveNadir() > 1.1 * world.idealSeaLevel);
    }

    [Theory]
    [InlineData(0.6f, 0.5f, "Cancel")]
    [InlineData(0.25f, 0.361f, "X")]
    public void The_suggested_place_is_marked_again_after_canceling_another(float x, float y, string close)
    {
        world.cities.Add(new("", 0.25, 0.361));
        world.tutorialStep = TutorialStep.BuildFirstMine;
        Open(isCity: false);
        Step(3);
        var marked = HeadlessHost.CenterOf(Screen.crosshairs.Node);
        TapMap(x, y);
        Assert.NotEqual(marked, HeadlessHost.CenterOf(Screen.crosshairs.Node));

        TapText(close);
        Step(1);
        Assert.InRange(Vector2.Distance(marked, HeadlessHost.CenterOf(Screen.crosshairs.Node)), 0, 1);
    }

    [Fact]
    public void A_place_chosen_before_the_suggestion_stays_marked()
    {
        world.tutorialStep = TutorialStep.NewCityPlacement;
        Open();
        var guide = Scenes.FindComponent<QVMultipleMessagePopup>()!;
        for (; guide.backgroundView.Exists(); Step())
            guide.messageTapped();
        TapMap(0.3f, 0.4f);
        Assert.InRange(Vector2.Distance(MapToScreen(0.3f, 0.4f), HeadlessHost.CenterOf(Screen.crosshairs.Node)), 0, 1);
    }

    [Fact]
    public void Double_clicking_a_button_does_not_tap_the_map_behind_it()
    {
        QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
        world.firstTimeInGame = false;
        world.cities.Add(new("", 0.1, 0.5));
        Host.Open(nameof(GameViewController));
        Step(3);
        Host.Tap("centerButton");
        Step(1.6);

        TapText("+ Found New City");
        DoubleClick("Confirm");
        Assert.Null(Scenes.Find(nameof(QVPermissionPopup)));

        TapMap(0.4f, 0.4f);
        DoubleClick("Cancel");
        Assert.Null(Scenes.Find(nameof(QVPermissionPopup)));

        void DoubleClick(string text)
        {
            var position = HeadlessHost.CenterOf(Scenes.FindComponents<Label>().Last(label => label.Text == text).Node);
            Host.Tap(position);
            Host.Tap(position);
            Step(1);
        }
    }

    [Fact]
    public void A_city_can_be_founded_with_the_keyboard()
    {
        Open();
        Hold(Key.Right, 1);
        Hold(Key.Up, 0.5);
        Enter();
        Hold(Key.Left, 1); // has no effect, because the place has already been chosen
        Enter();
        var city = Assert.Single(world.cities);
        Assert.Equal((0.6, 0.4), (city.x, city.y), (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.002);

        void Hold(Key key, double seconds)
        {
            Input.PostKey(key, down: true);
            Step(seconds);
            Input.PostKey(key, down: false);
            Step();
        }

        void Enter()
        {
            Host.PressKey(Key.Enter);
            Step(1);
        }
    }

    [Theory]
    [InlineData("   ", "Name Required")]
    [InlineData("Aurora ", "Name Already Taken")]
    public void An_invalid_name_is_refused(string name, string title)
    {
        RandomPlanetName.Instanc.notAutomaticCreation = true;
        world.cities.Add(new("Aurora", 0.1, 0.5));
        Open();
        TapMap(0.6f, 0.4f);
        Scenes.FindComponent<InputField>()!.Text = name;
        TapText("Build");
        Assert.Equal((title, 1, 20_000.0), (Notice.Open.Single().Title, world.cities.Count, world.money));
    }

    [Fact]
    public void A_city_that_has_become_unaffordable_is_not_founded()
    {
        world.cities.Add(new("", 0.1, 0.5));
        Open();
        TapMap(0.6f, 0.4f);
        world.money = 4999;
        TapText("Build");
        Assert.Equal(("Not Enough Credits", 1, 4999.0), (Notice.Open.Single().Title, world.cities.Count, world.money));
    }

    [Fact]
    public void No_city_is_founded_on_a_place_that_has_been_flooded()
    {
        Open();
        TapMap(0.6f, 0.4f);
        world.baseSeaLevel = 2 * world.elevationRange;
        TapText("Build");
        Assert.Equal(("Invalid Location", 0, 20_000.0), (Notice.Open.Single().Title, world.cities.Count, world.money));
    }

    [Fact]
    public void After_an_invalid_place_another_can_be_chosen()
    {
        world.cities.Add(new("", 0.5, 0.5));
        Open();
        TapMap(0.51f, 0.5f);
        Assert.Equal("Invalid Location", Notice.Open.Single().Title);
        Notice.Open[0].Close();
        Step(0.5);
        TapMap(0.6f, 0.3f);
        Assert.NotNull(Scenes.Find(nameof(QVPermissionPopup)));
    }

    [Fact]
    public void The_crosshairs_move_with_the_map()
    {
        Open();
        TapMap(0.6f, 0.3f);
        TapText("Cancel");
        Assert.Equal(MapToScreen(0.6f, 0.3f), HeadlessHost.CenterOf(Screen.crosshairs.Node),
            (a, b) => Vector2.Distance(a, b) < 2);

        Host.MoveTo(MapToScreen(0.2f, 0.2f));
        for (var i = 0; i < 5; i++)
            Host.TurnWheel(1);
        Step(1);
        Assert.Equal(MapToScreen(0.6f, 0.3f), HeadlessHost.CenterOf(Screen.crosshairs.Node),
            (a, b) => Vector2.Distance(a, b) < 2);
    }

    [Fact]
    public void Taps_outside_of_the_map_are_ignored()
    {
        Open();
        foreach (var position in new Vector2[] { new(-0.01f, 0.5f), new(0.5f, 1.01f) })
            Screen.mapViewTouched(position, new(0.5f));
        Step(1);
        Assert.Empty(Notice.Open);
        Assert.Null(Scenes.Find(nameof(QVPermissionPopup)));
    }

    [Fact]
    public void Dragging_pans_the_map_without_choosing_a_place()
    {
        Open();
        Host.MoveTo(MapToScreen(0.5f, 0.5f));
        for (var i = 0; i < 12; i++)
            Host.TurnWheel(1);
        Step(1);
        Assert.Equal(2, Map.map.Node.LocalScale.X);

        var centerBefore = MapToScreen(0.5f, 0.5f);
        Host.Drag(MapToScreen(0.5f, 0.5f), MapToScreen(0.5f, 0.5f) + new Vector2(40, 0));
        Assert.InRange(MapToScreen(0.5f, 0.5f).X - centerBefore.X, 30, 60);

        Step(2); // until the map has stopped moving
        Assert.Null(Scenes.Find(nameof(QVPermissionPopup)));

        TapMap(0.5f, 0.45f);
        Assert.Contains(Scenes.Find(nameof(QVPermissionPopup))!.GetAllInChildren<Label>(),
            l => l.Text.StartsWith("Coordinates: 9°N, 0°"));
    }

    [Fact]
    public void Pinching_zooms_the_map_up_to_a_limit()
    {
        Open();
        var left = MapToScreen(0.4f, 0.5f);
        var right = MapToScreen(0.6f, 0.5f);
        Host.Touch(1, TouchPhase.Began, left);
        Host.Touch(2, TouchPhase.Began, right);

        var direction = new Vector2(2, 0);
        for (var i = 1; i <= 40; i++)
        {
            Input.PostTouch(1, TouchPhase.Moved, left - direction * i);
            Host.Touch(2, TouchPhase.Moved, right + direction * i);
        }
        Host.Touch(1, TouchPhase.Ended, left - direction * 40);
        Host.Touch(2, TouchPhase.Ended, right + direction * 40);
        Step(1);
        Assert.Equal(2, Map.map.Node.LocalScale.X);
        Assert.Null(Scenes.Find(nameof(QVPermissionPopup)));
    }

    [Theory]
    [InlineData(9, true)]
    [InlineData(10, false)]
    public void A_finger_that_moves_a_little_still_taps(float pixels, bool isTap)
    {
        Open();
        var position = MapToScreen(0.5f, 0.4f);
        Host.Touch(1, TouchPhase.Began, position);
        for (var i = 1; i <= 4; i++)
            Host.Touch(1, TouchPhase.Moved, position + new Vector2(pixels * i, 0));
        Host.Touch(1, TouchPhase.Ended, position + new Vector2(pixels * 4, 0));
        Step(1);
        Assert.Equal(isTap, Scenes.Find(nameof(QVPermissionPopup)) != null);
    }

    /// <summary>
    /// Tests that the equator is highlighted once if the player needs a city there for a space elevator. The highlight reaches
    /// from 3° north to 3° south.
    /// </summary>
    [Fact]
    public void The_equator_is_highlighted_once_for_a_space_elevator()
    {
        NewCityPlacementViewController.highlightEquator = true;
        Open();
        var frame = Scenes.FindComponent<QVMultipleMessagePopup>()!.highlightFrame;
        var map = Map.Node.frame();
        Assert.Equal(map.Height / 30, frame.Height, 0.01);
        Assert.Equal(map.Y - map.Height / 2, frame.Y - frame.Height / 2, 0.01);
        Assert.False(NewCityPlacementViewController.highlightEquator);
    }
}
