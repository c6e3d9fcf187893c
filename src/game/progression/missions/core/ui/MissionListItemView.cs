using Orb.Bingo.Missions;
using Orb.Common.Util;
using Orb.Framework.Core.MVC;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using R3;

namespace Orb.Framework.Missions.Core.UI;

/// <summary>A mission as a coupon.</summary>
public abstract class MissionListItemView : View<MissionListItemModel>
{
    const double UpdateProgressDuration = 2;

    CouponLook coupon = null!;
    TmpLocalizedText description = null!;
    BingoMissionReward reward = null!;
    MissionTimerComponent timer = null!;
    [NotCopied] readonly CompositeDisposable subscriptions = [];
    [NotCopied] Tween? progress;
    [NotCopied] float shown;

    public event Action? CollectButtonClickEvent, DeleteMissionButtonClickEvent, ProgressUpdatedEvent;

    /// <summary>Keys of the words on each item.</summary>
    protected abstract (string Completed, string Next, string Progress) Words { get; }

    protected static Node Build<TView>() where TView : MissionListItemView, new()
    {
        var node = new Node("Mission") { Size = new(604, CouponLook.Height) };
        var view = node.Add<TView>();
        view.coupon = Kit.Coupon(node);
        view.description = view.coupon.Title.Localize("");
        view.reward = view.coupon.Pay.Add<BingoMissionReward>();
        view.timer = node.Add<MissionTimerComponent>();
        view.timer.Field = view.coupon.Time;
        return node;
    }

    protected override void OnApplyModel(MissionListItemModel? model)
    {
        var mission = model!.CachedMissionData;
        coupon.Collect.Clicked = () => CollectButtonClickEvent?.Invoke();
        coupon.GiveUp.Clicked = () => DeleteMissionButtonClickEvent?.Invoke();
        coupon.Collect.SetText(Text("LB_COLLECT"));
        (coupon.Completed.Text, coupon.NextTitle) = (Text(Words.Completed), Text(Words.Next));
        coupon.Icon.Source = MissionsTypesSettings.GetMissionImage(mission.IconAssetName);
        if (mission.DescriptionKey != "") description.UpdateValue(mission.DescriptionKey, Arguments(mission));
        reward.SetReward(mission.RewardList.FirstOrDefault(), coupon);
        Show(model.PreviousProgress);
        subscriptions.Add(model.CurrentMissionState.Subscribe(ShowState));
        subscriptions.Add(mission.DeleteAvailable.Subscribe(_ => coupon.GiveUp.Node.Active = model.IsDeleteMissionAvailable));
        subscriptions.Add(mission.EndOfLifeTimestamp.Subscribe(timer.InitTimer));
        subscriptions.Add(model.MissionProgress.Skip(1).Subscribe(UpdateProgress));
        subscriptions.Add(model.HierarchyIndex.Skip(1).Subscribe(index => Node.Index = index));
    }

    /// <summary>What the description speaks of.</summary>
    protected virtual KeyValuePair[] Arguments(IMissionData mission) => [new("amount", mission.Objective.ToString())];

    void ShowState(MissionState state)
    {
        // Whoever waits for an answer sees what he saw before, without buttons.
        coupon.Collect.Interactable = coupon.GiveUp.Interactable = state != MissionState.Waiting;
        if (state == MissionState.Waiting) return;
        coupon.State = state switch
        {
            MissionState.Completed when progress is not { Alive: true } => CouponState.Done,
            MissionState.Collected => CouponState.Next,
            _ => CouponState.Running
        };
    }

    public void CountDownTo(long time) => timer.InitTimer(time);

    // ---- progress

    void UpdateProgress(long to)
    {
        if (Model!.CurrentMissionState.Value is not (MissionState.InProcess or MissionState.Completed) || shown == to) return;
        progress?.Kill();
        Model.SetPreviousProgress();
        progress = Tween.To(() => shown, Show, to, UpdateProgressDuration).Ease(Ease.OutQuad).RealTime().On(this).OnComplete(() =>
        {
            progress = null;
            ProgressUpdatedEvent?.Invoke();
        });
        // A mission that was completed meanwhile fills up before it shines.
        if (coupon.State == CouponState.Done) coupon.State = CouponState.Running;
    }

    void Show(long value) => Show((float)value);

    void Show(float value)
    {
        shown = value;
        var objective = Model!.CachedMissionData.Objective;
        coupon.Bar.Value = objective == 0 ? 0 : value / objective;
        coupon.Bar.Text = Text(Words.Progress, new("progress", ((int)value).ToString()), new("objective", objective.ToString()));
    }

    protected override void OnDestroyEvent()
    {
        subscriptions.Dispose();
        progress?.Kill();
    }

    [ViewSample("MissionsPersonalListItem"), ViewSample("Missions/MissionsTeamListItem")]
    static void Sample(Node item) => Sample(MissionList.Build(Kit.Paper(item.Parent!).At(342, 150, 650, 450), 16, 16, 604, 418), item);

    /// <summary>Fills a list with a mission in each state.</summary>
    internal static void Sample(Node list, Node item)
    {
        Node[] items = [item, item.Clone(), item.Clone()];
        foreach (var one in items) one.SetParent(list);
        Fill(items[0], "Mark 100 numbers", MissionState.Completed, 100, 100, new(MissionReward.Type.coins, 0, 0, 2_500_000, ""));
        Fill(items[1], "Win 5 diagonals in rooms from 100", MissionState.InProcess, 4, 5,
            new(MissionReward.Type.voucher, 0, 0, 2, "1000000"));
        Fill(items[2], "", MissionState.Collected, 0, 0, null);
    }

    static void Fill(Node node, string words, MissionState state, int done, int objective, MissionRewardData? pays)
    {
        var (view, model) = (node.Get<MissionListItemView>()!, new MissionListItemModel());
        var mission = new MissionData { DescriptionKey = words, Objective = objective };
        mission.DeleteAvailable.Value = true;
        if (pays != null) mission.RewardList.Add(pays);
        model.SetParameters(new MissionListItemData(mission));
        model.CurrentMissionState.Value = state;
        model.State.Value = State.Open;
        view.ApplyModel(model);
        view.Show(done);
        view.coupon.Time.Text = "5h 12m";
    }
}
