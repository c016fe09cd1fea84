using System.Collections;

namespace Verdanova.Game;

/// <summary>Every half hour something floats past the world. Who goes there finds credits or premium points.</summary>
public sealed class SpecialAdvertisement : Component
{
    const float FirstDelay = 900, Period = 1800;

    /// <summary>By the names of their pictures, with their sizes.</summary>
    static readonly (string Name, float Size)[] kinds = [("airship", 100), ("meteorite", 80), ("satellite", 100)];

    /// <summary>It may show itself.</summary>
    public bool ready;

    /// <summary>What can be seen of it, in the hub only.</summary>
    public Node? rewardButtonObject;
    public Canvas? mainCanvas;

    /// <summary>What it is. It comes back as the same until somebody has been there.</summary>
    public string clickLast = "";

    /// <summary>0: premium points. Else it is credits.</summary>
    public int rewardType;
    public int rewardAmountNumber;

    public static SpecialAdvertisement? Instanc { get; private set; }

    protected override void OnCreate() => Instanc = this;

    protected override void OnStart() => Repeat(RewardVideoReady, FirstDelay, Period);

    public void RewardVideoReady() => ready = true;

    /// <summary>Puts it up, unless it is there already.</summary>
    public void Advertisement()
    {
        if (rewardButtonObject.Exists() || AppDelegate.isInPhotoMode) return;
        if (!mainCanvas.Exists()) mainCanvas = UIKit.GetCanvas("SafeArea");
        if (mainCanvas == null) return;
        if (clickLast == "") clickLast = kinds[SeededRandom.Shared.Integer(0, kinds.Length)].Name;
        var size = Array.Find(kinds, kind => kind.Name == clickLast).Size;
        // Before the world's edge, and off the honeycomb.
        var left = MathF.Max(306, mainCanvas.Node.width() / 2 - 54);
        var view = UIKit.addIconButton(left, 177, size, size, mainCanvas.Node);
        view.Name = "Advertisement";
        var image = view.Get<Image>()!;
        (image.Sprite, image.Color) = (Assets.Get<Sprite>(clickLast), QVConstants.QVColorBlueGlow);
        view.Get<RKButton>()!.Tapped += Visit;
        UIKit.addImage(size - 20, 0, 20, 20, view).Sprite = Assets.Get<Sprite>("ExclamatoryMark");
        rewardButtonObject = view;
        StartCoroutine(EventAnimation(view));
    }

    /// <summary>If it is there. Whatever takes its room hides it for a while.</summary>
    public static void Show(bool isOn)
    {
        if (Instanc is not { IsDestroyed: false } visitor) return;
        if (isOn && visitor.ready) visitor.Advertisement();
        if (visitor.rewardButtonObject.Exists()) visitor.rewardButtonObject.Active = isOn;
    }

    /// <summary>Gently up and down.</summary>
    public IEnumerator EventAnimation(Node view)
    {
        const float Swing = 2.4f, Period = 2.5f;
        var home = view.Box.Position;
        while (view.Exists())
        {
            view.Box.Position = home with { Y = home.Y - Swing * MathF.Cos((float)(Time.SinceStart / Period % 1) * MathF.Tau) };
            yield return null;
        }
    }

    /// <summary>By how much a video multiplies what has been found.</summary>
    public static int RandomMultiple() => SeededRandom.Shared.Integer(1, 51) switch
    {
        <= 30 => 2,
        <= 45 => 3,
        <= 49 => 4,
        _ => 5,
    };

    /// <summary>What has been found.</summary>
    public void Deliver(int times)
    {
        if (rewardType != 0) AppDelegate.deliverCredits(AdManagerExtensions.CreditsFound * times, true);
        else AppDelegate.deliverOrvexPointsWasPurchase(rewardAmountNumber * times, false, false, true, true);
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
