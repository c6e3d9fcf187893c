using Orb.Common.Client.gui.ugui;
using Orb.Common.LiveStream;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.LiveBingo;

/// <summary>
/// The stream fills the screen. Prizes stand on the left, the player's card and the chat on the right, what the host says at the foot.
/// </summary>
public class LiveScreenBaseView : RectTransformPanel
{
    const float Right = 1000, RightWidth = 322, ChatTop = 402, ChatHeight = 338, MiniHeight = 250;
    const double fullscreenTweenDuration = .35;

    StreamPlayer player = null!;
    Picture streamPreviewImage = null!;
    ChatLiveBingoView chatLiveBingoView = null!;
    Node chatRectTransform = null!, miniChat = null!;
    LiveCardPanelView cardpanel = null!;
    LiveWinnersListView winnerslist = null!;
    LiveNotificationView notifications = null!;
    [NotCopied] ILiveBingoManager _liveBingoManager = null!;
    [NotCopied] LiveScreen presenter = null!;
    [NotCopied] bool _fullScreen;

    /// <summary>What has happened to the stream, and what is known about a failure.</summary>
    public event Action<StreamEvent, string>? OnVideoEvent;

    public ChatLiveBingoView ChatView => chatLiveBingoView;

    [ViewTemplate("Live/liveScreen")]
    static Node Build()
    {
        var node = new Node("LiveScreen").Stretch();
        var view = node.Add<LiveScreenBaseView>();
        var stream = Templates.Build("LiveStream/StreamPlayer", node)!;
        view.player = stream.Get<StreamPlayer>()!;
        view.player.HasAnnouncer = true;
        view.streamPreviewImage = new Node("Preview", node).Stretch().Add<Picture>();
        view.streamPreviewImage.Node.Active = false;

        var sign = Kit.Sign(node, "Title", bolts: false).At(12, 10, 246, 56);
        Kit.Caption(sign, "live", "", Fonts.Title.At(27), new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950), Align.Left, 44)
            .Inside(14, 0, 12).Localize("LB_LIVEBINGO_MENU_TITLE");
        view.winnerslist = LiveWinnersListView.Build(node).At(12, 78, 246, 534);
        view.notifications = LiveNotificationView.Build(node).At(12, 624, 976, 116);
        view.cardpanel = LiveCardPanelView.Build(node).At(Right, 10, RightWidth, 380);
        Kit.IconButton(node, "menu", clicked: () => view.presenter.ShowMenu(), name: "LiveMenu").Centred(Right + RightWidth - 24, 37, 48);

        view.chatRectTransform = Kit.Group(node, "Chat").At(Right, ChatTop, RightWidth, ChatHeight);
        view.chatLiveBingoView = ChatLiveBingoView.Build(view.chatRectTransform, () => view.SetFullScreen(true));
        view.miniChat = view.chatLiveBingoView.BuildMini(node, () => view.SetFullScreen(false))
            .At(Right, ChatTop + ChatHeight - MiniHeight, RightWidth, MiniHeight);
        return node;
    }

    public void Init(ILiveBingoManager liveBingoManager, LiveScreen presenter)
    {
        (_liveBingoManager, this.presenter) = (liveBingoManager, presenter);
        player.RemoveAllListeners();
        player.Events += (_, happened, error) => OnVideoEvent?.Invoke(happened, error);
        _liveBingoManager.OnStatusChanged += TryToShowLiveStream;
        _liveBingoManager.OnBallDropped += ShowBalls;
        cardpanel.Init(liveBingoManager);
        winnerslist.Init(liveBingoManager);
        notifications.Init(liveBingoManager);
        player.Show(Balls, isNew: false);
        SetFullScreen(true, 0);
    }

    protected override void OnDestroy()
    {
        if (_liveBingoManager == null) return;
        _liveBingoManager.OnStatusChanged -= TryToShowLiveStream;
        _liveBingoManager.OnBallDropped -= ShowBalls;
    }

    IReadOnlyList<int> Balls => LiveBalls.Parse(_liveBingoManager.LiveBingoResponse?.liveEventData?.balls);
    void ShowBalls(string[] balls) => player.Show(LiveBalls.Parse(balls), isNew: true);

    public void Show()
    {
        if (_liveBingoManager.LiveBingoResponse?.settings?.status is { } status) TryToShowLiveStream(status);
    }

    /// <summary>Back to where the player came from.</summary>
    public void Hide()
    {
        CloseStream();
        presenter.Leave();
    }

    // ---- the stream

    void TryToShowLiveStream(string status)
    {
        switch (status)
        {
            case "inactive":
                player.Stop();
                if (Node.ActiveInTree) Hide();
                break;
            case "precountdown" or "countdown":
                streamPreviewImage.Node.Active = streamPreviewImage.Sprite != null;
                player.Stop();
                break;
            case "live" or "started":
                streamPreviewImage.Node.Active = false;
                if (Node.ActiveInTree && !player.IsPlaying && _liveBingoManager.LiveBingoResponse?.settings?.streamURL is { } address)
                    InitLiveStream(address);
                break;
        }
    }

    void InitLiveStream(string address) => player.Open(address, autoPlay: true);
    public void CloseStream() => player.Close();
    public void SetMuted(bool muted) => player.Muted = muted;

    public void RefreshStream()
    {
        if (!player.IsPlaying) return;
        player.SeekToLive();
        player.Pause();
        player.Play();
    }

    public void ReloadStream()
    {
        if (!player.IsPlaying) return;
        player.Rewind();
        player.Play();
    }

    public void SetLiveStreamPreview(Sprite? picture)
    {
        streamPreviewImage.Sprite = picture;
        if (_liveBingoManager.LiveBingoResponse?.settings?.status is "precountdown" or "countdown")
            streamPreviewImage.Node.Active = picture != null;
    }

    // ---- the chat beside it, or only its last lines over the picture

    public void ToggleFullScreen() => SetFullScreen(!_fullScreen);
    public void SetFullScreen(bool full) => SetFullScreen(full, fullscreenTweenDuration);

    void SetFullScreen(bool full, double seconds)
    {
        if (full == _fullScreen) return;
        _fullScreen = full;
        chatLiveBingoView.ShowMini(full);
        Move(chatRectTransform, !full);
        Move(miniChat, full);

        void Move(Node chat, bool shown)
        {
            Tween.Kill(chat);
            if (shown) chat.Active = true;
            var group = chat.GetOrAdd<CanvasGroup>();
            group.FadeTo(shown ? 1 : 0, seconds).From(shown ? 0 : 1).RealTime().On(chat).OnComplete(() => chat.Active = shown);
        }
    }

    [ViewSample("Live/liveScreen")]
    static void Sample(Node node)
    {
        var view = node.Get<LiveScreenBaseView>()!;
        view.player.Open("https://localhost/live", autoPlay: true);
        PrizeInfo Coins(int coins) => new() { type = "playmoney", quantity = coins };
        int[] balls = [12, 63, 15, 61, 5, 54, 65, 32, 0, 35, 60, 37, 31, 49, 0];
        view.player.Show(balls, isNew: false);
        view.cardpanel.Show(
        [
            ["1", "23", "35", "49", "73"], ["15", "17", "32", "52", "63"], ["5", "29", "", "46", "65"], ["3", "19", "41", "54", "61"],
            ["8", "22", "33", "47", "74"]
        ], [1, 3, 5, 7, 9, 10, 13, 15, 17, 21], balls);
        view.winnerslist.Show(new()
        {
            bingo = Coins(25_000), pattern = Coins(10_000), diagonalLR = Coins(2_500), diagonalRL = Coins(2_500), horizontal = Coins(1_500),
            vertical = Coins(1_500), goldenBall = new() { type = "surprise", drawMax = 3 }
        });
        view.winnerslist.UpdateClaimed(["diagonalRL", "horizontal"]);
        view.winnerslist.UpdateGoldenBalls(["G", "5", "G"]);
        view.notifications.Show([
            "Welcome to the show! Have you got your card?", "Wim wins the row. Well done!", "A golden ball! 1 more and the surprise opens."
        ]);
        view.chatLiveBingoView.Sample(Text("LB_CHAT_WELCOME_ROOM").Replace("<room>", "Live"),
            ("Tessa", "Good evening everyone"), ("Marlene", "47, please!"));
        view.miniChat.Active = false;
    }
}

/// <summary>Balls travel as texts; the golden one becomes 0.</summary>
static class LiveBalls
{
    public const string Golden = "G";

    public static IReadOnlyList<int> Parse(string[]? balls)
    {
        var numbers = new List<int>();
        foreach (var ball in balls ?? [])
            if (ball == Golden) numbers.Add(0);
            else if (int.TryParse(ball, System.Globalization.CultureInfo.InvariantCulture, out var number)) numbers.Add(number);
            else
            {
                OrbLog.LogError(LogType.LiveBingo, "Ball parsing error!");
                return [];
            }
        return numbers;
    }
}
