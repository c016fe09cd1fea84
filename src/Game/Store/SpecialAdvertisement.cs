using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// An object that floats past the world every half hour. Players who explore it find credits or premium points.
/// </summary>
public sealed class SpecialAdvertisement : Component
{
    const float FirstDelay = 900, Period = 1800;

    /// <summary>The kinds of objects: the names of their pictures, and their sizes.</summary>
    static readonly (string Name, float Size)[] kinds = [("airship", 100), ("meteorite", 80), ("satellite", 100)];

    /// <summary>Whether an object may appear now.</summary>
    public bool ready;

    /// <summary>The button that shows the object in the hub.</summary>
    public Node? rewardButtonObject;
    public Canvas? mainCanvas;

    /// <summary>
    /// The kind of the current object, or "" for none. It stays the same until the player has explored the object.
    /// </summary>
    public string clickLast = "";

    /// <summary>The kind of the reward: 0 for premium points, any other value for credits.</summary>
    public int rewardType;
    public int rewardAmountNumber;

    public static SpecialAdvertisement? Instanc { get; private set; }

    protected override void OnCreate() => Instanc = this;

    protected override void OnStart() => Repeat(RewardVideoReady, FirstDelay, Period);

    public void RewardVideoReady() => ready = true;

    /// <summary>Adds the object to the hub, unless it is already there or photo mode is on.</summary>
    public void Advertisement()
    {
        if (rewardButtonObject.Exists() || AppDelegate.isInPhotoMode) return;

        if (!mainCanvas.Exists())
            mainCanvas = UIKit.GetCanvas("SafeArea");
        if (mainCanvas == null) return;

        if (clickLast == "")
            clickLast = kinds[SeededRandom.Shared.Integer(0, kinds.Length)].Name;
        var size = Array.Find(kinds, kind => kind.Name == clickLast).Size;

        // In front of the edge of the globe, and clear of the hex buttons.
        var left = MathF.Max(306, mainCanvas.Node.width() / 2 - 54);
        var view = UIKit.addIconButton(left, 177, size, size, mainCanvas.Node);
        view.Name = "Advertisement";

        var image = view.Get<Image>()!;
        image.Sprite = Assets.Get<Sprite>(clickLast);
        image.Color = QVConstants.QVColorBlueGlow;
        view.Get<RKButton>()!.Tapped += Visit;
        UIKit.addImage(size - 20, 0, 20, 20, view).Sprite = Assets.Get<Sprite>("ExclamatoryMark");

        rewardButtonObject = view;
        StartCoroutine(EventAnimation(view));
    }

    /// <summary>Shows the object if one may appear now, or hides it while something else needs its space.</summary>
    public static void Show(bool isOn)
    {
        if (Instanc is not { IsDestroyed: false } visitor) return;

        if (isOn && visitor.ready)
            visitor.Advertisement();
        if (visitor.rewardButtonObject.Exists())
            visitor.rewardButtonObject.Active = isOn;
    }

    /// <summary>Moves the object gently up and down.</summary>
    public IEnumerator EventAnimation(Node view)
    {
        const float Amplitude = 2.4f, Period = 2.5f;
        var center = view.Box.Position;
        while (view.Exists())
        {
            var phase = (float)(Time.SinceStart / Period % 1);
            view.Box.Position = center with { Y = center.Y - Amplitude * MathF.Cos(phase * MathF.Tau) };
            yield return null;
        }
    }

    /// <summary>Returns the random factor by which a video multiplies the reward, from 2 to 5.</summary>
    public static int RandomMultiple() => SeededRandom.Shared.Integer(1, 51) switch
    {
        <= 30 => 2,
        <= 45 => 3,
        <= 49 => 4,
        _ => 5,
    };

    /// <summary>Delivers the reward, multiplied by a factor.</summary>
    public void Deliver(int times)
    {
        if (rewardType != 0)
            AppDelegate.deliverCredits(AdManagerExtensions.CreditsFound * times, true);
        else
            AppDelegate.deliverOrvexPointsWasPurchase(rewardAmountNumber * times, false, false, true, true);
    }

    void Visit()
    {
        ready = false;
        StopCoroutine(nameof(EventAnimation));
        AppDelegate.adManager.AddStellarDomainShowRewardPopup(AdLocation.IncomingTransmission, clickLast, AdReward.None);
        rewardButtonObject?.Destroy();
        clickLast = "";
    }
}
