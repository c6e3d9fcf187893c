using Orb.Bingo.Client.Logger;
using Orb.Bingo.Coins;
using Orb.Common.Client.list.list;
using Orb.Common.Missions;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Common.GlobalEvent;

public enum GlobalEventItemState { Idle = 0, Progress = 1, Claim = 2, Claimed = 3, Next = 4 }

/// <summary>
/// An island of the road with its reward behind a porthole. Its middle lies on the way, from which it is moved up or
/// down.
/// </summary>
public class GlobalEventMissionItemView : ListItem<MissionController>
{
    public const float Width = 224, Height = 300;
    const string CLAIMED = "claimed", CLAIM = "claim", NEXT = "next", IDLE = "idle";

    /// <summary>The island's middle, from the upper left corner.</summary>
    const float X = Width / 2, Y = Height / 2;

    /// <summary>How high what stands on an island may be.</summary>
    const float Shore = 126;

    /// <summary>So far does the light around what is to be claimed reach beyond it.</summary>
    const float Beams = 60;

    /// <summary>The rings of the portholes on the roads after the first one.</summary>
    static readonly SKColor[][] metals =
        [[Hue.Hex(0xFFFFFF), Hue.Hex(0x7C97A2)], [Hue.Hex(0xFFF0A8), Hue.Hex(0xE08E14)]];

    Node bodyTransform = null!, claim = null!, claimed = null!, toGo = null!, amountLeftParent = null!;
    Still islet = null!, stoneImage = null!, plate = null!, number = null!;
    EventRewardPicture rewardImage = null!;
    Label requirementTxt = null!, indexText = null!, amountToGoText = null!, amountLeftText = null!;
    Animator animator = null!;
    GlobalEventItemState _state;

    [Inject] readonly IMissionsManager _missionsManager = null!;
    [Inject] readonly IGlobalEventManager _globalEventManager = null!;
    [Inject] readonly IEvolvingRoadManager _evolvingRoadManager = null!;

    // ---- template

    [ViewTemplate("globalEvent/event_milestone_group")]
    static Node Build()
    {
        var node = new Node("Island") { SizeDelta = new(Width, Height) };
        var view = node.Add<GlobalEventMissionItemView>();
        var body = view.bodyTransform = Kit.Group(node, "Body");
        view.islet = Kit.Group(body, "Islet").At(0, Y - Shore, Width, 180).Add<Still>();
        view.islet.HitTarget = true;
        var porthole = new Node("Porthole", body).At(X - 60, Y - 124, 120, 120);
        view.stoneImage = Kit.Group(porthole, "Ring").Add<Still>();
        view.rewardImage = EventRewardPicture.Build(porthole, 27, 27, 66);
        var check = Kit.Icon(porthole, "check", shadow: true, name: "Check").Centred(60, 60, 56);

        view.claimed = Tag(body, "Claimed", Hue.Hex(0x0F7A3A), out var claimedTxt);
        Write(claimedTxt, Text("LB_CLAIMED"));
        view.amountLeftParent = Tag(body, "Left", Hue.Danger, out view.amountLeftText);
        view.plate = new Node("Plate", body).At(X - 62, Y + 22, 124, 32).Add<Still>();
        Kit.Icon(view.plate.Node, "regatta").Centred(36, 16, 22);
        view.requirementTxt = Kit.Text(view.plate.Node, "", Fonts.Strong, Hue.Cream, name: "Requirement")
            .Inside(50, 0, 12);
        view.number = new Node("Number", view.plate.Node).At(-14, -4, 40, 40).Add<Still>();
        view.indexText = Kit.Text(view.number.Node, "", Fonts.Button.At(19), Hue.Ink, name: "Index").Inside(4, 0, 4);

        var button = Kit.Button(body, "", ButtonHue.Green, view.Press, size: 21, name: "Claim")
            .At(X - 70, Y + 60, 140, 47);
        button.Caption().Localize("LB_CLAIM");
        view.claim = button.Node;
        view.toGo = Kit.Piece(body, "ToGo", static (c, r) =>
        {
            c.Shadow(r, 14, 2, 5, .4f);
            c.Round(r, 14, Hue.SunLight, Hue.Sun);
        }, 10, "to go").At(X - 72, Y + 60, 144, 28).Node;
        view.amountToGoText = Kit.Text(view.toGo, "", Fonts.Strong, ButtonHue.Orange.Text, name: "Amount")
            .Inside(10, 0, 10);

        // Each state names only what it has more than an island that is still far.
        foreach (var part in (Node[])[view.claim, view.claimed, view.toGo, check.Node]) part.Active = false;
        view.animator = node.Add<Animator>();
        view.animator.State(IDLE);
        view.animator.State(NEXT).Active(view.toGo);
        view.animator.State(CLAIMED, .3).Active(view.claimed).Active(check.Node).Active(view.rewardImage.Node, false)
            .Scale(check.Node, Ease.OutBack, (0, .5f), (.3, 1));
        view.animator.State(CLAIM, 1.6).Active(view.claim)
            .Scale(porthole, Ease.InOutSine, (0, 1), (.8, 1.07f), (1.6, 1)).Loop();
        return node;
    }

    static Node Tag(Node body, string name, SKColor tone, out Label text)
    {
        var tag = Kit.Piece(body, name, (c, r) =>
        {
            c.Shadow(r, 12, 2, 4, .4f);
            c.Round(r, 12, Hue.Paper0);
            c.Round(r.Inset(2), 10, tone);
        }, 8, ("island tag", tone)).At(X - 60, Y - 28, 120, 24).Node;
        text = Kit.Text(tag, "", Fonts.Small.At(14), SKColors.White).Inside(9, 0, 9);
        return tag;
    }

    /// <summary>On a tag that is as wide as its words.</summary>
    static void Write(Label label, string text)
    {
        label.Text = text;
        label.Node.Parent!.Width = Math.Min(Kit.Measure(text, label.Style) + 24, 150);
    }

    // ---- what it shows

    Mission Mission => Data.GetMission();
    public int Stock => _missionsManager.GetRewardsInStock(Mission.id);
    public int InitialStock => Mission.rewardInitialStockAmount;
    public MissionReward? Reward => _missionsManager.GetRewardConfig(Mission.rewardId);
    public MissionReward? FallbackReward => _missionsManager.GetRewardConfig(Mission.fallbackRewardId);
    public MissionReward? GetCurrentMissionReward() => Stock > 0 || InitialStock < 1 ? Reward : FallbackReward;
    public long MissionTotalRequirement => _globalEventManager.GetTotalMissionTargetValue(Data);

    string CurrentTrigger => _state switch
    {
        GlobalEventItemState.Claim => CLAIM,
        GlobalEventItemState.Claimed => CLAIMED,
        GlobalEventItemState.Next => NEXT,
        _ => IDLE,
    };

    protected override void OnInit(MissionController data)
    {
        var (index, even) = (CurrentIndex, CurrentIndex % 2 == 1);
        indexText.Text = (index + 1).ToString();
        requirementTxt.Text = CoinsExtensions.MoneyToString(MissionTotalRequirement * EventMissionHelper.Whole);
        bodyTransform.Inside(top: even ? -Regatta.Tack : Regatta.Tack, bottom: even ? Regatta.Tack : -Regatta.Tack);
        SetViewReward();
        UpdateView();
    }

    public void SetState(GlobalEventItemState state)
    {
        _state = state;
        UpdateView();
    }

    public void SetClaimed(bool isClaimed)
    {
        ShowStock(!isClaimed);
        SetState(isClaimed ? GlobalEventItemState.Claimed : GlobalEventItemState.Claim);
    }

    /// <param name="balance">The player's points, as money is counted.</param>
    public void SetNext(long balance)
    {
        Write(amountToGoText,
            $"{CoinsExtensions.MoneyToString(MissionTotalRequirement * EventMissionHelper.Whole - balance)} {ToGo}");
        SetState(GlobalEventItemState.Next);
    }

    static string ToGo => Text("LB_GLOBAL_MISSION_EVENT_POINTS_TO_GO");

    public void SetIdle() => SetState(GlobalEventItemState.Idle);

    void SetViewReward()
    {
        if (GetCurrentMissionReward() is { } reward)
        {
            rewardImage.Show(reward);
            ShowStock(true);
        }
        else if (Reward == null)
            OrbLog.LogError(OrbLogType.Events, "currentReward is null. MissionId {0}, rewardId {1}", Mission.id,
                Mission.rewardId);
        else
            OrbLog.LogError(OrbLogType.Events, "FallbackReward is null. MissionId {0}, fallbackRewardId {1}",
                Mission.id,
                Mission.fallbackRewardId);
    }

    void ShowStock(bool wanted)
    {
        amountLeftParent.Active = wanted && Stock > 0;
        if (amountLeftParent.Active)
            Write(amountLeftText,
                EventMissionHelper.GetStock("LB_GLOBAL_MISSION_EVENT_AMOUNT_LEFT", Stock, InitialStock));
    }

    void UpdateView()
    {
        var goal = _state switch
        {
            GlobalEventItemState.Idle => Goal.Idle,
            GlobalEventItemState.Claimed => Goal.Claimed,
            GlobalEventItemState.Next => Goal.Next,
            _ => Goal.Claim,
        };
        var (look, rank) = (CurrentIndex % Regatta.Islands,
            _evolvingRoadManager.Enable ? _evolvingRoadManager.CurrentRank : 0);
        var metal = rank > 0 && goal != Goal.Claimed ? metals[(rank - 1) % metals.Length] : null;
        islet.Show((c, r) => Islet.Draw(c, r.MidX, Shore, look % 2 == 0 ? 1 : .92f, look, goal == Goal.Idle), 12,
            ("islet", look, goal == Goal.Idle));
        stoneImage.Show((c, r) => Porthole.Draw(c, r.MidX, r.MidY, 47, goal, static (_, _, _) => { }, metal),
            goal == Goal.Claim ? Beams : 16,
            ("porthole", goal, metal));
        SKColor[] rim = goal == Goal.Idle ? [Hue.Hex(0xC9D6DA), Hue.Hex(0x7C97A2)] : [Hue.SunLight, Hue.Brass];
        plate.Show((c, r) =>
        {
            c.Shadow(r, 16, 3, 6, .45f);
            c.Round(r, 16, rim);
            c.Round(r.Inset(2.5f), 13.5f, Hue.Sea700, Hue.Sea900);
        }, 12, ("island plate", goal == Goal.Idle));
        SKColor[] disc = goal switch
        {
            Goal.Idle => [Hue.Hex(0xE6EEF0), Hue.Hex(0xA9BCC4)],
            Goal.Claimed => [Hue.Hex(0xA9E89A), Hue.Hex(0x4FBF6E)],
            _ => [Hue.SunLight, Hue.Sun],
        };
        number.Show((c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 20, Hue.Sea900);
            c.Disc(r.MidX, r.MidY, 17.5f, disc);
        }, 0, ("island number", goal is Goal.Claim or Goal.Next ? Goal.Next : goal));
        if (animator.ActiveAndEnabled) animator.Play(CurrentTrigger);
    }

    protected override void OnEnable()
    {
        if (Data != null) animator.Play(CurrentTrigger);
    }

    // ---- taps

    /// <summary>The button does what a tap on the island does.</summary>
    void Press()
    {
        if (Enabled) OnClick();
    }

    protected override void OnClick()
    {
        base.OnClick();
        if (_state == GlobalEventItemState.Claim) SetClaimed(true);
    }
}
