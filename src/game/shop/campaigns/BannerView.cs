using System.Collections;
using Orb.Bingo.Campaigns;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Common.Banners;

/// <summary>A picture at the foot of the lobby; as tall as its place, and as wide as the picture wants.</summary>
public class BannerView : RectTransformPanel
{
    const float High = 112, Widest = 392;

    Button button = null!;
    PhotoLook bannerImage = null!;
    ShineLook particleEffect = null!;
    Node animationContainer = null!;
    bool animated, toggled = true;
    float animationDelay;

    [ViewTemplate("lobby/button_bingo_banner")]
    static Node Build()
    {
        var root = new Node("Banner") { Size = new(Widest, High) };
        var view = root.Add<BannerView>();
        view.animationContainer = new Node("Motion", root).Stretch();
        view.button = Kit.PhotoButton<Button>(view.animationContainer);
        view.bannerImage = view.button.Node.Get<PhotoLook>()!;
        view.particleEffect = new Node("Shine", view.button.Node).Stretch(6, 6, 6, 6).Add<ShineLook>();
        view.particleEffect.Node.Active = false;
        return root;
    }

    public void OnClick(Action listener) => button.Clicked += listener;
    public void SetEffectEnabled(bool on) => particleEffect.Node.Active = on;

    public void SetImage(Sprite? picture)
    {
        bannerImage.Sprite = picture;
        if (picture != null) Node.Size = new(Math.Min(Widest, High * picture.Size.X / picture.Size.Y), High);
    }

    public void EnableBanner(bool on) => Node.Active = on;
    public void ToggleAnimation(bool on) => toggled = on;

    /// <param name="delay">Seconds.</param>
    public void StartAnimation(float delay)
    {
        (animated, animationDelay) = (true, delay);
        if (ActiveAndEnabled) Begin();
    }

    protected override void OnEnable()
    {
        if (animated) Begin();
    }
    void Begin()
    {
        if (toggled) StartRoutine(Move());
    }

    /// <summary>Leaps up a little from time to time, each banner after the one before.</summary>
    IEnumerator Move()
    {
        yield return Wait.RealSeconds(animationDelay);
        while (true)
        {
            if (Lively.On)
                animationContainer.ScaleTo(1.04f, .25).Ease(Ease.OutQuad).RealTime()
                    .OnComplete(() => animationContainer.ScaleTo(1, .35).Ease(Ease.OutBounce).RealTime());
            yield return Wait.RealSeconds(6);
        }
    }

    [ViewSample("lobby/button_bingo_banner")]
    static void Sample(Node node)
    {
        var view = node.Get<BannerView>()!;
        view.SetImage(CampaignPictures.Turbo);
        view.SetEffectEnabled(true);
    }
}
