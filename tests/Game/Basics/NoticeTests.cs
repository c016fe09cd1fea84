namespace Verdanova.Tests;

public class NoticeTests : GameTest
{
    [Fact]
    public void Any_of_several_notices_can_dismiss_them_all()
    {
        var world = World();
        Notify("first");
        Notify("second");
        Assert.Equal([(true, true), (false, true)], Notice.Open.Select(n => (n.HasFlare, n.No!.IsVisible!())));

        Notice.Open[0].Choose(Notice.Open[0].No!);
        Assert.Empty(Notice.Open);

        Notify("third");
        Assert.False(Notice.Open.Single().No!.IsVisible!());
        Assert.Equal(["first", "second", "third"], world.notificationHistory.Select(e => e.ValueForKey("title")));
        Assert.Equal(["title", "message", "iconName", "timestamp", "year"], world.notificationHistory[0].AllKeys());

        void Notify(string title) =>
            world.AddNotificationPopup(title, "", "Icon_Science", NoticeKind.AsPlanned, shouldShowFlare: true);
    }

    [Fact]
    public void A_notice_can_be_recorded_without_being_shown()
    {
        var world = World();
        world.AddNotificationPopup("quiet", "text", "", true, true, false);
        Assert.Empty(Notice.Open);
        Assert.Single(world.notificationHistory);
    }

    [Fact]
    public void An_answer_counts_once()
    {
        var count = 0;
        var notice = new Notice("", "") { Yes = new("Ok", () => count++) };
        notice.Show();
        notice.Choose(notice.Yes);
        notice.Choose(notice.Yes);
        Assert.Equal(1, count);
    }
}
