namespace Verdanova.Game;

/// <summary>
/// A row of worlds below a common title. Each world has a name and a picture. The larger the world, the larger the picture.
/// </summary>
public sealed class WorldRow : TableViewCell
{
    public const float Height = 152;

    const float TitleHeight = 24, Room = 118, Globe = 70, Middle = 52, SignSize = 14;

    static readonly Color inShade = new(0.6f, 0.63f, 0.68f);

    public override string reuseIdentifier => ""; // not reused, because there are few rows, and no two are alike

    /// <summary>A world in the row, and the action for a tap on it.</summary>
    public sealed record Entry(
        string PlanetName, string Title, Sprite Portrait, bool IsOwned, bool IsPlayed, float Scale, Action Tapped,
        bool HasNatives = false, bool IsWon = false);

    /// <summary>Raised when the mouse pointer enters (true) or leaves (false) a world.</summary>
    public event Action<Entry, bool>? Hovered;

    public void Show(string title, IReadOnlyList<Entry> worlds)
    {
        var width = Node.width();
        var headline = UIKit.addLabel(0, 2, width, 16, Node);
        headline.Text = title;
        UIKit.setLabelSize(headline, 11);
        headline.LetterSpacing = 12;
        headline.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.8f);
        var room = Math.Min((width - 20) / worlds.Count, Room);
        for (var i = 0; i < worlds.Count; i++)
            Add(worlds[i], width / 2 + (i - worlds.Count / 2f) * room, room);
    }

    void Add(Entry world, float x, float room)
    {
        var view = UIKit.addButton(x, TitleHeight, room, Height - TitleHeight - 8, Node);
        view.Name = world.PlanetName;
        view.Get<Label>()!.Text = "";
        view.Get<RKButton>()!.Tapped += world.Tapped;

        var size = Globe * MathF.Pow(world.Scale, 0.4f) / Pictures.WorldInPortrait;
        if (world.IsPlayed)
        {
            var orbit = UIKit.addImage(0, 0, 0, 0, view);
            Place(orbit, 1.2f);
            orbit.Sprite = Assets.Get<Sprite>("WorldInPlay");
            orbit.IsHitTestVisible = false;
        }
        var portrait = UIKit.addImage(0, 0, 0, 0, view);
        Place(portrait, 1);
        view.Add<HoverButton>().AddHoverListener(() => Hover(true), () => Hover(false));
        portrait.Sprite = world.Portrait;
        portrait.Color = world.IsOwned ? Color.White : inShade;
        portrait.IsHitTestVisible = false;

        var name = UIKit.addLabel(2, 98, room - 4, 16, view);
        name.Text = world.Title;
        UIKit.setLabelSize(name, 13);
        name.LetterSpacing = 4;
        name.IsHitTestVisible = false;
        name.Color = world.IsOwned ? Color.White : QVConstants.QVColorBlueGlow.WithAlpha(0.6f);
        var side = MathF.Min(room / 2 - SignSize, name.PreferredWidth / 2 + 3);
        if (world.HasNatives)
            AddSign("Icon_Natives", room / 2 - side - SignSize);
        if (world.IsWon)
            AddSign("Icon_Flag", room / 2 + side);

        void AddSign(string sprite, float left)
        {
            var icon = UIKit.addImage(left, 98 + (16 - SignSize) / 2, SignSize, SignSize, view);
            icon.Sprite = Assets.Get<Sprite>(sprite);
            icon.Color = name.Color;
            icon.IsHitTestVisible = false;
        }

        // The picture of a large world starts above the view, so its y is negative. UIKit.setToRect would ignore the sign.
        void Place(Image image, float scale) =>
            image.Node.Box.PlaceFromTopLeft((room - size * scale) / 2, Middle - size * scale / 2, size * scale, size * scale);

        void Hover(bool isOver)
        {
            Place(portrait, isOver ? 1.08f : 1);
            Hovered?.Invoke(world, isOver);
        }
    }
}
