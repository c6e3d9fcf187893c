using System.Collections;
using System.Numerics;
using Orb.Bingo.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Header;
using Orb.Common.Client.content;
using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

/// <summary>One reward of a new level.</summary>
public class RewardCard : Presenter<RewardCardView>
{
    public RewardCard(RewardCardView cardView, LevelUpReward reward)
    {
        view = cardView;
        view.Setup(reward);
    }

    /// <summary>Runs until it ends or the animations are stopped.</summary>
    public Routine Run(IEnumerator steps) => view!.StartRoutine(steps);

    public IEnumerator Show()
    {
        yield return view!.Show();
        yield return view.IncreaseValue();
    }

    public IEnumerator LaunchFlight() => view!.LaunchFlight();

    public void StopAnimations() => view!.StopRoutines();
    public void DestroyView() => view!.Node.Destroy();
}

/// <summary>A card whose coins count up and then fly to where the player will find them.</summary>
public abstract class RewardCardView : Component
{
    const float IncreaseTime = 2;
    const int Coins = 8;

    [Inject] readonly Container container = null!;
    [Inject] readonly ILocalizationManager texts = null!;
    [Inject(Optional = true)] readonly ISoundManager? sounds = null;

    RewardLook look = null!;
    Animator anim = null!;
    Flight flight = null!;
    long fromValue, toValue;

    protected RewardLook Look => look;
    protected abstract string TitleKey { get; }
    protected abstract string Icon { get; }

    /// <summary>Its place in the header, or in the game; zero when there is none.</summary>
    protected abstract Vector2 HeaderTarget(IFlyTargetsComponent targets);
    protected abstract Vector2 GameTarget(ScreenGameBase game);

    Vector2 Target => !container.Resolve<ContentPane>().IsLandingScreenVisible ? GameTarget(container.Resolve<ScreenGameBase>())
        : container.TryResolve<HeaderBase>()?.FlyTargetsComponent is { } targets ? HeaderTarget(targets) : default;

    protected static Node Build<T>(SKColor tone, Action<SKCanvas, float, float> art) where T : RewardCardView, new()
    {
        var look = Kit.Reward(new Node("Card"), tone, art, typeof(T).Name);
        look.Node.SetParent(null);
        var view = look.Node.Add<T>();
        view.look = look;
        view.anim = look.Node.Add<Animator>();
        view.anim.RealTime = true;
        view.anim.State("Hidden").Fade(look.Node, 0);
        view.anim.State("rewardCard_show", .4).Fade(look.Node, 1, time: .15).Scale(look.Node, Ease.OutBack, (0, .5f), (.4, 1))
            .Then("Shown");
        view.anim.State("rewardCard_valueIncrease", .3).Scale(look.Picture, Ease.InOutSine, (.15, 1.12f), (.3, 1)).Loop();
        view.anim.State("Shown");
        view.flight = Kit.Flight(look.Node);
        return look.Node;
    }

    public virtual void Setup(LevelUpReward reward)
    {
        (fromValue, toValue) = (reward.Before, reward.Value);
        look.Coins.Text = CoinsExtensions.MoneyToString(fromValue);
        look.Title.Text = texts.GetTextValue(TitleKey);
    }

    [ViewSample(BingoExperienceFactory.Folder + "RewardCardLevelUp"), ViewSample(BingoExperienceFactory.Folder + "RewardCardHourly"),
     ViewSample(BingoExperienceFactory.Folder + "RewardCardUnlockRoom")]
    static void Sample(Node node)
    {
        var card = node.Get<RewardCardView>()!;
        (card.look.Coins.Text, card.look.Title.Text, card.look.More) = ("500", Text(card.TitleKey),
            card is RewardCardHourlyView ? "+20" : "");
        card.anim.Play("Shown");
        // In a window the layout has the last word.
        node.Dock(.5f, .5f, 0, 0, node.Width, node.Height);
    }

    public IEnumerator Show()
    {
        anim.Play("rewardCard_show");
        yield return Wait.RealSeconds(anim.Current.Length);
    }

    public IEnumerator IncreaseValue()
    {
        anim.Play("rewardCard_valueIncrease");
        sounds?.PlayGroupSound(AudioGroup.SfxMain, "xpwon", maxSimultaneousInstances: 1);
        for (var t = 0f; t < 1; t += Clock.RealDelta / IncreaseTime)
        {
            look.Coins.Text = CoinsExtensions.MoneyToString(fromValue + (long)(t * (toValue - fromValue)));
            yield return null;
        }
        look.Coins.Text = CoinsExtensions.MoneyToString(toValue);
        anim.Play("Shown");
    }

    public IEnumerator LaunchFlight()
    {
        var to = Target;
        if (to == default || Pictures.Get("icons/" + Icon) is not { } picture) yield break;
        sounds?.PlayGroupSound(AudioGroup.SfxMain, "ui/coin_burst", maxSimultaneousInstances: 1);
        flight.Send(picture, look.Picture.ToWorld(look.Picture.Rect.Center), to, Coins);
        while (flight.Alive) yield return null;
    }
}

public class RewardCardLevelUpView : RewardCardView
{
    [ViewTemplate(BingoExperienceFactory.Folder + "RewardCardLevelUp")]
    static Node Build() => Build<RewardCardLevelUpView>(Hue.Hex(0xF5A623), static (c, x, y) => c.Icon("coins", x, y, 74, shadow: true));

    protected override string TitleKey => "LB_REWARD_LEVEL_UP_CARD";
    protected override string Icon => "coin";
    protected override Vector2 HeaderTarget(IFlyTargetsComponent targets) => targets.CoinsFlightTarget;
    protected override Vector2 GameTarget(ScreenGameBase game) => game.CoinsFlightPoint;
}

public class RewardCardHourlyView : RewardCardView
{
    [Inject] readonly ExperienceConfig _experienceConfig = null!;

    [ViewTemplate(BingoExperienceFactory.Folder + "RewardCardHourly")]
    static Node Build() => Build<RewardCardHourlyView>(Hue.Hex(0xF2604F), static (c, x, y) => c.Icon("gift", x, y, 70, shadow: true));

    protected override string TitleKey => "LB_REWARD_HOURLY_CARD";
    protected override string Icon => "gift";
    protected override Vector2 HeaderTarget(IFlyTargetsComponent targets) => targets.HourlyGiftFlightTarget;
    protected override Vector2 GameTarget(ScreenGameBase game) => game.HourlyGiftPoint;

    public override void Setup(LevelUpReward reward)
    {
        base.Setup(reward);
        Look.More = _experienceConfig.EnableLevelUpIncreaseValue ? "+" + CoinsExtensions.MoneyToString(reward.Value - reward.Before) : "";
    }
}

public class RewardCardUnlockRoomView : RewardCardView
{
    [ViewTemplate(BingoExperienceFactory.Folder + "RewardCardUnlockRoom")]
    static Node Build() => Build<RewardCardUnlockRoomView>(Hue.Hex(0x3F9FDB),
        static (c, x, y) => Cabin.Draw(c, x, y + 33, .51f, Hue.Hex(0x74BFEA), Hue.Hex(0x205F99), true));

    protected override string TitleKey => "LB_REWARD_UNLOCK_ROOM_CARD";
    protected override string Icon => "home";
    protected override Vector2 HeaderTarget(IFlyTargetsComponent targets) => targets.UnlockFlightTarget;
    protected override Vector2 GameTarget(ScreenGameBase game) => game.UnlockPoint;
}
