using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

/// <summary>Tests demolishing and disabling facilities and mines, and lowering their levels.</summary>
public class DemolitionTests : CityScreenTest
{
    [Fact]
    public void Demolishing_a_mine_depletes_the_ground_around_it()
    {
        var outpost = AddOutpost(QVMineResource.Iron, QVMineResource.Iron);
        var before = outpost.distributionMapForResource(1).GetGrayValues();
        var mine = outpost.modules[0];
        mine.x = 1;
        mine.y = 0;
        mine.resourceQuantity = 0;

        Open(outpost);
        TapRow(0);
        Step(1);
        TapText("Demolish");
        TapText("Confirm");

        var after = outpost.distributionMapForResource(1).GetGrayValues();
        Assert.Equal((1, 100_000 - 2.0), (outpost.modules.Count, world.money));
        Assert.Equal(0, after[463 * 500 + 499]);
        Assert.Equal(before[463 * 500 + 425], after[463 * 500 + 425]);
    }

    [Fact]
    public void The_maintenance_of_a_facility_is_shown_while_it_is_enabled()
    {
        city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 3);
        CloseNotices();
        Open(city);
        TapRow(0);
        Assert.Equal((true, false), (ShowsMaintenance(), IsDisabled()));

        TapText("Disable");
        Step(1);
        Assert.Equal((false, true), (ShowsMaintenance(), IsDisabled()));

        bool ShowsMaintenance() =>
            Scenes.Find("SafeArea/2552")!.GetAllInChildren<Label>()
            .Any(label => label.Text.EndsWith("\nMaintenance: 1,500 Credits/min"));
        bool IsDisabled() => city.facilities[0].isDisabled;
    }

    [Fact]
    public void Only_disabling_homes_must_be_confirmed()
    {
        var borehole = city.addFacilityOfLevel(HeatIncrease2Borehole, 3);
        CloseNotices();
        Open(city);
        TapRow(1);
        TapText("Disable");
        Assert.Equal(("Disable Hab", false), (Notice.Open.Single().Title, city.facilities[1].isDisabled));
        Assert.Contains("\n\nPeople who would be lost: 500\n\n", Notice.Open.Single().Text);

        TapText("Cancel");
        TapRow(0);
        TapText("Disable");
        Assert.True(borehole.isDisabled);

        Step(1);
        TapText("Demolish");
        TapText("Confirm");
        Assert.Equal((1, 100_000 - 600.0), (city.facilities.Count, world.money));
    }

    /// <summary>
    /// Tests that the player has to confirm a change after which people outside won't survive the next day. A Kelp Farm produces
    /// 172,800 ppm of oxygen a day at level 1. A leak removes as much as the farm produces at level 3.
    /// </summary>
    [Fact]
    public void A_change_that_will_kill_people_within_a_day_must_be_confirmed()
    {
        world.airPressure = 100_000;
        world.oxygenContent = 210_000;
        world.orbit.hasBuiltSkyFarm = true;
        world.SetHeat(287_000);
        world.effects.AddEvent("Leak", Effect.Oxygen, -240);
        var farm = city.addFacilityOfLevel(OxygenIncrease3KelpFarm, 3);
        CloseNotices();

        Open(city);
        TapRow(0);
        AnswerWarning("Disable", "Cancel", "0 ppm (people need 180,000)");
        Assert.False(farm.isDisabled);

        var slider = Scenes.FindComponent<Slider>()!;
        var handle = HeadlessHost.CenterOf(slider.Handle!);
        var track = slider.Handle!.Parent!;
        Host.Drag(handle, track.Box.ToScreen(new(0, track.Box.Height / 2)));
        Step(0.8);
        Assert.Equal((3, 3), (farm.level, slider.Value));

        AnswerWarning("", "Cancel", "37,200 ppm (people need 180,000)");
        AnswerWarning("Disable", "Confirm", "0 ppm (people need 180,000)");
        Assert.True(farm.isDisabled);

        TapText("Enable"); // asks nothing, because this ends the danger
        Assert.Equal((false, 0), (farm.isDisabled, Notice.Open.Count));

        world.effects.AddEvent("Another Leak", Effect.Oxygen, -240);
        TapText("Disable"); // asks nothing, because there will be too little either way
        Assert.Equal((true, 0), (farm.isDisabled, Notice.Open.Count));

        void AnswerWarning(string button, string answer, string message)
        {
            if (button != "")
                TapText(button);
            var notice = Notice.Open.Single();
            Assert.Equal("Think of Tomorrow", notice.Title);
            Assert.Contains($"Tomorrow: {message}", notice.Text);
            TapText(answer);
            Step(1);
        }
    }

    /// <summary>
    /// Tests that "Demolish" ignores taps if it has appeared under a resting mouse, until the mouse moves away. Some of the
    /// buttons that open this page are in the same place.
    /// </summary>
    [Fact]
    public void Demolish_ignores_taps_if_it_appeared_under_a_resting_mouse()
    {
        Open(city);
        var demolish = HeadlessHost.CenterOf(Scenes.FindComponents<Label>().Find(static label => label.Text == "Demolish")!.Node);
        Host.MoveTo(demolish);
        Open(city);
        Step(5);
        Host.Tap(demolish + new Vector2(1)); // a hand is never quite still
        Assert.Empty(Notice.Open);

        Host.MoveTo(demolish + new Vector2(20));
        Host.Tap(demolish);
        Assert.Equal("Demolish City", Notice.Open.Single().Title);
    }

    /// <summary>
    /// Tests that a quick second tap doesn't demolish a facility. After "Disable", the "Demolish" button is where "Upgrade" was.
    /// </summary>
    [Fact]
    public void A_quick_second_tap_does_not_demolish_anything()
    {
        city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 1);
        CloseNotices();
        Open(city);
        TapRow(0);
        var upgrade = FindButtonPosition("Upgrade");
        var disable = FindButtonPosition("Disable");
        Host.Tap(disable);
        Step(0.5);
        Assert.Equal(upgrade, FindButtonPosition("Demolish"));

        Host.Tap(upgrade);
        Assert.Empty(Notice.Open);

        Step(1);
        Host.Tap(upgrade);
        Assert.Equal("Demolish Facility", Notice.Open.Single().Title);

        static Vector2 FindButtonPosition(string button) =>
            HeadlessHost.CenterOf(Scenes.FindComponents<Label>().Last(label => label.Text == button).Node);
    }

    [Fact]
    public void Lowering_the_level_of_homes_must_be_confirmed()
    {
        var hab = city.facilities[0];
        hab.changeLevelMax(5);
        city.IncrementPopulationValues(0);
        city.population = city.habitations * 0.8;
        Open(city);
        TapRow(0);
        var slider = Scenes.FindComponent<Slider>()!;
        DragSliderTo(4);
        Assert.Equal((4, 0), (hab.level, Notice.Open.Count));

        DragSliderTo(1);
        Assert.Equal((4, 4, "Too Few Homes"), (hab.level, slider.Value, Notice.Open.Single().Title));
        TapText("Cancel");
        Assert.Equal(4, hab.level);

        DragSliderTo(1);
        TapText("Confirm");
        Assert.Equal((1, 1), (hab.level, slider.Value));

        void DragSliderTo(int level)
        {
            var handle = HeadlessHost.CenterOf(slider.Handle!);
            var track = slider.Handle!.Parent!;
            Host.Drag(handle, track.Box.ToScreen(new(track.Box.Width * (level - 1) / 4, track.Box.Height / 2)));
            Step(0.8);
        }
    }

    [Fact]
    public void The_list_scrolls_to_a_facility_that_moves_because_of_its_level()
    {
        for (var i = 0; i < 20; i++)
            city.addFacilityOfLevel(HeatIncrease1HeatingCluster, 3);
        CloseNotices();

        Open(city);
        TapRow(0);
        var cluster = city.facilities[0];
        var slider = Scenes.FindComponent<Slider>()!;
        var table = Scenes.FindComponent<ExamineCityViewController>()!.facilitiesTable.tableView;

        foreach (var level in new[] { 1, 3 })
        {
            slider.Value = level;
            Step(0.5);
            Assert.Equal(level, cluster.level);
            Assert.InRange(city.facilities.IndexOf(cluster), table.visibleRowRange.First, table.visibleRowRange.Last);
        }
    }
}
