using System.Collections;
using Orb.Common.Client.gui.ugui;
using Orb.Common.LiveStream.Hosted.Mobile;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using static Orb.Bingo.RoomList.Mobile.CardAnimations;
using House = Orb.Game.Kit.Recipes.Hut;
using RoomState = Orb.Bingo.Room.RoomsGroup.RoomsGroup.RoomState;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>Rooms of one kind as a hut on the pier.</summary>
public class CarouselCardView : RectTransformPanel
{
    UTimer timer = null!;
    Animator anim = null!, barAnim = null!;
    MultiImage daubingModeIcon = null!;
    Node hostBadgesContainer = null!, note = null!;
    Label labelMaintenance = null!;
    string barText = "", starFrom = "", starTo = "";

    public event Action? ButtonJoinPressed, ButtonInfoPressed, InitializationOnEnabled, UpdateTime;

    public HutLook Hut { get; private set; } = null!;

    /// <summary>What is played, where it isn't the classic game.</summary>
    protected Picture ModeLogo { get; private set; } = null!;

    // ---- building

    [ViewTemplate("Carousel/Card/RoomListCarouselCard")]
    static Node Build() => Build<CarouselCardView>().Node;

    protected static TView Build<TView>() where TView : CarouselCardView, new()
    {
        var node = new Node("RoomListCarouselCard").Place(0, 0, House.Width, House.Height);
        var view = node.Add<TView>();
        view.Furnish(node.Add<HutLook>().Build());
        view.Hut.Info.Node.Index = node.Children.Count - 1;
        return view;
    }

    protected virtual void Furnish(HutLook hut)
    {
        Hut = hut;
        hut.PotTitle.Localize("LB_JACKPOT");
        (anim, barAnim) = (CardAnimations.Card(hut), Bar(hut));
        timer = new Node("Countdown", Node) { Active = false }.Add<UTimer>();

        daubingModeIcon = new Node("Daubing", Node) { Active = false }.Add<MultiImage>().Centred(House.Width / 2, 58, 23);
        daubingModeIcon.sprites = [Pictures.Get("icons/dauber"), Pictures.Get("icons/respin")];
        ModeLogo = new Node("Mode", Node) { Active = false }.Add<Picture>();
        ModeLogo.KeepAspect = true;
        note = Kit.Paper(Node, "Note", 6).At(46, House.Window.MidY + 4, House.Width - 92, 38);
        (note.Rotation, note.Active) = (3, false);
        labelMaintenance = Kit.Text(note, "", Fonts.Strong, Hue.Ink).Inside(8, 0, 8);
        hostBadgesContainer = new Node("Hosts", Node) { Active = false }.Place(18, 96, House.Width - 80, 46);
        hostBadgesContainer.Add<RowLayout>().Spacing = -8;
    }

    protected override void OnWake()
    {
        Hut.Join.Clicked += RaiseJoin;
        Hut.Info.Clicked += RaiseInfo;
    }

    protected override void OnEnable() => InitializationOnEnabled?.Invoke();

    void RaiseJoin() => ButtonJoinPressed?.Invoke();
    void RaiseInfo() => ButtonInfoPressed?.Invoke();

    // ---- facts

    public void SetTheme(HutTheme theme) => Hut.Theme = theme;
    public void SetPrice(string text) => Hut.Price.Text = text;
    public void SetPlayers(string text) => Hut.Players.Text = text;
    public void SetFriends(string text) => Tell(Hut.Friends, text, text == "0");
    public void SetBingoLabel(string text) => Tell(Hut.Vouchers, "x" + text, text == "0");

    /// <summary>What there is none of isn't mentioned.</summary>
    void Tell(Caption fact, string text, bool none)
    {
        fact.Text = text;
        Hut.Show(fact, !none);
    }

    public void SetSuperBingoSlider(string label, float fill) => (Hut.Jackpot.Text, Hut.Fill.Value) = (label, fill);
    public void SetMaintenanceLabel(string text) => labelMaintenance.Text = text;
    public void EnableMaintenanceLabel(bool enabled) => note.Active = enabled;
    public void EnableButtonInfo(bool enabled) => Hut.Info.Node.Active = enabled;
    public void EnableEffect(bool enabled) => Hut.Shining = enabled;

    /// <summary>A video comes before the room.</summary>
    public void SetVideoIcon(bool shown) => Hut.Video = shown;

    public void EnableModeLogo(bool enabled) => ModeLogo.Node.Active = enabled && ModeLogo.Sprite != null;
    public void SetDaubingModeIcon(int index) => daubingModeIcon.SetSpriteIndex(index);
    public void EnableDaubingModeIcon(bool enabled) => (daubingModeIcon.Node.Active, Hut.Badge.Node.Active) = (enabled, !enabled);

    public virtual void UpdateSuperBingoVisibility(bool isMaintenance, bool isSuperBingoActive)
    {
        Hut.HasPot = isSuperBingoActive && !isMaintenance;
        ModeLogo.At(42, House.Price.Top - 46 + (Hut.HasPot ? 0 : House.Taller), House.Width - 84, 44);
    }

    // ---- the door

    /// <summary>What the door says now.</summary>
    public string BarText => Hut.Time == "" ? Hut.Text : Hut.Time;

    public void SetBarText(RoomState state)
    {
        var key = state switch
        {
            RoomState.BUYROUND => Hut.Video ? "LB_JOIN_WATCH_AD" : "LB_PLAY_NOW",
            RoomState.BUYROUND_IN => "LB_CARD_STATE_BUYROUND_IN",
            RoomState.ROUND_STARTED => "LB_CARD_STATE_ROUND_STARTED",
            RoomState.ROUND_COMING_SOON => "LB_CARD_STATE_ROUND_COMING_SOON",
            RoomState.TOO_MANY_COINS => "LB_CARD_STATE_TOO_MANY_COINS",
            RoomState.NOT_ENOUGH_COINS => "LB_CARD_STATE_NOT_ENOUGH_COINS",
            RoomState.SVIP_ONLY => "LB_ROOM_STAGE_VIP_ONLY",
            RoomState.MAINTENANCE => "LB_MAINTENANCE",
            _ => null,
        };
        if (key != null) SetBarText(Text(key));
    }

    /// <summary>While the countdown runs, this is the time beside the words.</summary>
    public void SetBarText(string text)
    {
        if (timer.Started) Hut.Time = text;
        else (barText, Hut.Time) = (text, "");
        Say();
    }

    public void SetStarFromText(string text)
    {
        starFrom = text;
        Say();
    }

    /// <summary>"0" for no upper limit.</summary>
    public void SetStarToText(string text)
    {
        starTo = text;
        Say();
    }

    void Say() => Hut.Text = anim.Current.Name switch
    {
        ANIM_LOBBY_CARD_STATE_LOCKED => Text("LB_LOCKED"),
        ANIM_LOBBY_CARD_STATE_FULL => Text("LB_ROOM_FULL"),
        ANIM_LOBBY_CARD_STATE_LOCKED_LPS => $"{barText} {starFrom}",
        ANIM_LOBBY_CARD_STATE_LOCKED_LPS_LOW => starTo is "" or "0" ? $"{barText} {starFrom}" : $"{barText} {starFrom}–{starTo}",
        ANIM_LOBBY_CARD_UNLOCK => Hut.Text,
        _ => barText,
    };

    /// <summary>Starts a motion only where it leads to another state: cards are refreshed every second.</summary>
    public void PlayAnimation(string name)
    {
        if (anim.Current.Name != name) anim.Play(name, 0);
        Say();
    }

    public void PlayBarAnimation(string name)
    {
        if (barAnim.Node.ActiveInTree && barAnim.Current.Name != name) barAnim.Play(name, 0);
    }
    public void EnableCardAnimator(bool enabled) => anim.Enabled = enabled;

    public void StartTimer()
    {
        if (Hut.State == Orb.Game.Kit.RoomState.Play) SetBarText(RoomState.BUYROUND);
        timer.SetDelay(1);
        timer.ActionPerformedWeak -= RaiseUpdateTime;
        timer.ActionPerformedWeak += RaiseUpdateTime;
        timer.Restart();
    }

    public void StopTimer()
    {
        timer.StopTimer();
        timer.ActionPerformedWeak -= RaiseUpdateTime;
    }

    void RaiseUpdateTime() => UpdateTime?.Invoke();

    /// <summary>Ends when the padlock has opened.</summary>
    public IEnumerator PlayUnlockAnimation(string animationName, string barAnimationName)
    {
        PlayAnimation(animationName);
        PlayBarAnimation(barAnimationName);
        yield return Wait.Seconds(anim.ClipLength(animationName));
    }

    // ---- hosts of live streams

    public void AddHostBadge(HostBadgeView badge)
    {
        badge.Node.SetParent(hostBadgesContainer);
        hostBadgesContainer.Active = true;
    }

    public void HideHostBadge() => hostBadgesContainer.Active = false;

    public void Dispose()
    {
        if (Destroyed) return;
        (Hut.Join.Clicked, Hut.Info.Clicked) = (null, null);
        Node.Destroy();
    }
}
