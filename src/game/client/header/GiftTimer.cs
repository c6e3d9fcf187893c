using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Gift.Hourly;
using Orb.Common.Guest.Registration;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Client.content.header;

public interface IAbstractGiftTimerView
{
    bool IsTimerWithSeconds { get; }
    void ShowTimer();
    void SetTime(string hours, string mins, string seconds);
    void ShowCollectButton();
}

public interface IGiftTimerView : IAbstractGiftTimerView
{
    void SetVisible(bool visible);

    /// <summary>Guests get no gifts; they see how to become players who do.</summary>
    void UpdateViewMode(bool isGuest);
}

public abstract class AbstractGiftTimer(IHourlyGiftManager hourlyGiftManager) : Presenter<IAbstractGiftTimerView>
{
    protected IHourlyGiftManager HourlyGiftManager => hourlyGiftManager;
}

/// <summary>The time to the next gift; when it is due, a button to collect it, or it is collected by itself.</summary>
public class GiftTimer : AbstractGiftTimer, IDisposable
{
    readonly IGuestRegistrationManager _guestRegistrationManager;
    readonly ICurrentUserMembershipManager _currentUserMembershipManager;
    bool _isGuest;

    /// <param name="peer">Carries the view; without it nothing is seen.</param>
    public GiftTimer(Node? peer, ICurrentUserMembershipManager membershipManager, IHourlyGiftManager hourlyGiftManager,
        IGuestRegistrationManager guestRegistrationManager, bool withSeconds) : base(hourlyGiftManager)
    {
        (_currentUserMembershipManager, _guestRegistrationManager) = (membershipManager, guestRegistrationManager);
        if (peer != null)
        {
            view = GiftTimerViewPhone.Create(peer, this, withSeconds);
            view.ShowTimer();
            hourlyGiftManager.GiftAvailableIn += UpdateTime;
            hourlyGiftManager.GiftTimeLeft += view.SetTime;
            hourlyGiftManager.TimedGiftUpdated += view.ShowTimer;
            GetView<IGiftTimerView>()!.UpdateViewMode(IsGuest);
        }
        _isGuest = IsGuest;
        membershipManager.CurrentUserMembershipChanged += MembershipUpdated;
    }

    bool IsGuest => _currentUserMembershipManager.CurrentUserMembership.HasFlag(Flags.Guest);

    /// <summary>False while a gift waits for the player.</summary>
    public bool WasGiftCollected { get; private set; } = true;

    public void UpdateTime(int totalSeconds)
    {
        // Without a count-down nothing is due.
        WasGiftCollected = totalSeconds != 0;
        if (WasGiftCollected) return;
        if (HourlyGiftManager.GiftNeedsToBeClaimed) view?.ShowCollectButton();
        else Collect();
    }

    public void Collect()
    {
        HourlyGiftManager.CollectTimedGift();
        WasGiftCollected = true;
    }

    public void RegisterGuest()
    {
        if (_guestRegistrationManager.ShowRegistrationDialogIfGuest(Text("LB_REGISTER_TO_ACTIVATE_GIFT"),
            Text("LB_GIFT_NEEDS_ACCOUNT")))
            GetView<IGiftTimerView>()?.UpdateViewMode(IsGuest);
    }

    public void MembershipUpdated(Flags membership)
    {
        if (view == null || IsGuest == _isGuest) return;
        _isGuest = IsGuest;
        GetView<IGiftTimerView>()!.UpdateViewMode(_isGuest);
    }

    public void Dispose()
    {
        _currentUserMembershipManager.CurrentUserMembershipChanged -= MembershipUpdated;
        if (view == null) return;
        HourlyGiftManager.GiftAvailableIn -= UpdateTime;
        HourlyGiftManager.GiftTimeLeft -= view.SetTime;
        HourlyGiftManager.TimedGiftUpdated -= view.ShowTimer;
    }
}

public class GiftTimerViewPhone : Component, IGiftTimerView
{
    const string RegisterTemplate = "giftTimer/registerGuest";

    /// <summary>May be missing, as the digits, the message and the time.</summary>
    public Button? collect;

    /// <summary>What players see and guests don't.</summary>
    public Node? giftMessage;
    public Label? giftTimer;

    /// <summary>None, four or six labels of one sign each.</summary>
    public Label[] digits = [];

    [NotCopied] GiftTimer? _presenter;
    [NotCopied] Button? _registerGuest;
    bool _forceSeconds;

    public static GiftTimerViewPhone Create(Node peer, GiftTimer presenter, bool withSeconds)
    {
        var view = peer.Get<GiftTimerViewPhone>()!;
        (view._forceSeconds, view._presenter) = (withSeconds, presenter);
        if (view.collect is not { } collect) return view;
        collect.SetText(Text("LB_COLLECT"));
        collect.Clicked = () => view._presenter.Collect();
        return view;
    }

    public bool IsTimerWithSeconds => digits.Length > 4 || _forceSeconds;

    public void SetTime(string hours, string mins, string seconds)
    {
        if (digits.Length == 0)
        {
            if (giftTimer.Exists()) giftTimer!.Text = $"{hours}:{mins}:{seconds}";
            return;
        }
        var text = hours[..2] + mins[..2] + seconds[..2];
        for (var i = 0; i < digits.Length; i++) digits[i].Text = text[i].ToString();
    }

    public void ShowCollectButton() => ShowCollect(true);
    public void ShowTimer() => ShowCollect(false);
    void ShowCollect(bool on)
    {
        if (collect.Exists()) collect!.Node.Active = on;
    }

    public void SetVisible(bool visible) => Node.Active = visible;

    public void UpdateViewMode(bool isGuest)
    {
        if (giftMessage is not { } message) return;
        if (_registerGuest == null)
        {
            _registerGuest = Env.GetPrefab<Button>(RegisterTemplate, message.Parent)!;
            _registerGuest.Node.AnchorMin = message.AnchorMin;
            _registerGuest.Node.AnchorMax = message.AnchorMax;
            _registerGuest.Node.OffsetMin = message.OffsetMin;
            _registerGuest.Node.OffsetMax = message.OffsetMax;
            _registerGuest.SetText(Text("LB_REGISTER_TO_ACTIVATE_GIFT"));
            _registerGuest.Clicked = () => _presenter?.RegisterGuest();
        }
        (message.Active, _registerGuest.Node.Active) = (!isGuest, isGuest);
    }

    /// <summary>A gift that became due out of sight.</summary>
    protected override void OnEnable()
    {
        if (_presenter is { WasGiftCollected: false }) ShowCollectButton();
    }

    // ---- templates

    [ViewTemplate(RegisterTemplate)]
    static Node Register() => Kit.Button(new Node(), "", ButtonHue.Orange, icon: "gift", size: 14, name: "RegisterGuest").Node;

    [ViewSample(RegisterTemplate)]
    static void Sample(Node node)
    {
        node.At(594, 358, 146, 33);
        node.Get<Button>()!.SetText(Text("LB_REGISTER_TO_ACTIVATE_GIFT"));
    }

    /// <summary>In the header, among the player's other values.</summary>
    public static GiftTimerViewPhone Pill(Node place)
    {
        var view = place.Add<GiftTimerViewPhone>();
        var pill = Kit.Pill(place, "gift", "--:--:--", size: 17, name: "Time").Inside();
        (view.giftMessage, view.giftTimer) = (pill.Node, pill.Label);
        view.collect = Kit.Button(pill.Node, "", ButtonHue.Green, icon: "gift", size: 16, name: "Collect");
        // The pill's icon stands out to the left.
        view.collect.Inside(-7, -3, -7, -3);
        Kit.Group(view.collect.Node, "Shine").Add<ShineLook>();
        view.collect.Node.Active = false;
        return view;
    }

    /// <summary>A scoreboard of its own, which only tells the time.</summary>
    public static GiftTimerViewPhone Board(Node parent)
    {
        var view = Kit.Group(parent, "Timer").Add<GiftTimerViewPhone>();
        view.digits = Kit.Countdown(view.Node);
        return view;
    }
}
