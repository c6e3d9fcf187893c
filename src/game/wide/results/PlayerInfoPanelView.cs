using Orb.Bingo.Achievements;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Experience;
using Orb.Bingo.Friends;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Achievements;
using Orb.Bingo.PlayerList.StatusMessage;
using Orb.Bingo.Prizes;
using Orb.Bingo.Room;
using Orb.Common.Clan;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Common.SoundEngine;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.ResultScreen.Web;

/// <summary>One winner: who he is, what he gets, whether he plays on, and a way to make friends.</summary>
public class PlayerInfoPanelView : RectTransformPanel
{
    const float MedalGap = 6;

    AvatarLook avatar = null!;
    Still voteIcon = null!, background = null!;
    Label nameLabel = null!, statusLabel = null!, level = null!;
    Caption clanLabel = null!, gainMoneyLabel = null!, gainExpLabel = null!;
    Node levelStar = null!, medals = null!, winningsInfo = null!;
    Node? noWin;
    Button addBuddy = null!;
    bool hero, forCoins;
    BasicPlayer? player;

    public SRoundResult.Entry Entry { get; private set; } = null!;

    /// <summary>Not a winner, but the player himself, who sees what he has gained.</summary>
    bool IsBare => Entry.place < 0;

    static T? Service<T>() where T : class => Container.Root?.TryResolve<T>();

    internal static PlayerInfoPanelView Create(Node parent, SRoundResult.Entry entry, bool hero)
    {
        var node = new Node("Winner", parent);
        var view = node.Add<PlayerInfoPanelView>();
        (view.Entry, view.hero) = (entry, hero);
        view.background = Kit.Piece(node, "Ground", static (_, _) => { });
        view.avatar = Kit.Avatar(node, entry.name ?? "");
        view.levelStar = Kit.Piece(node, "Level", static (c, r) => Orb.Game.Kit.Recipes.Header.LevelStar(c, r), 3, "result star").Node;
        view.level = Kit.Text(view.levelStar, "", Fonts.Button.At(hero ? 18 : 13), ButtonHue.Orange.Text);
        view.voteIcon = Kit.Piece(node, "Vote", static (_, _) => { });
        view.nameLabel = Kit.Text(node, entry.name ?? "", hero ? Fonts.Heading.At(25) : Fonts.Strong, Hue.Ink, Align.Left, "Name");
        view.statusLabel = Kit.Text(node, "", hero ? Fonts.Label.At(16) : Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Status");
        view.clanLabel = Kit.Caption(node, "clan", "", Fonts.Label.At(14), Hue.Ink, Align.Left, 23, 5, "Clan");
        view.medals = Kit.Group(node, "Medals");
        view.winningsInfo = Kit.Piece(node, "Winnings", (c, r) => Orb.Game.Kit.Recipes.Desktop.Band(c, r, hero ? 14 : 9), 0, ("gain", hero)).Node;
        view.gainMoneyLabel = Kit.Caption(view.winningsInfo, "coin", "", hero ? Fonts.Amount.At(36) : Fonts.Label.At(16), Hue.SunLight,
            iconSize: hero ? 42 : 21, gap: 6, name: "Coins");
        view.gainExpLabel = Kit.Caption(view.winningsInfo, "star", "", hero ? Fonts.Heading : Fonts.Label.At(16), Hue.Cream,
            iconSize: hero ? 26 : 19, gap: 6, name: "Experience");
        view.addBuddy = Kit.IconButton(node, "plus", Kit.SmallGreen, fill: .58f, name: "AddFriend");
        return view;
    }

    /// <summary>Arranges everything for a card of this size.</summary>
    internal void Fit(float x, float y, float width, float height)
    {
        this.At(x, y, width, height);
        var down = hero ? 0 : 4;
        float size = hero ? 92 : 54, left = hero ? 20 : 11, top = down + (hero ? 22 : 12);
        avatar.At(left, top, size, size);
        var star = hero ? 44 : 32;
        levelStar.At(left - star * .3f, top + size - star * .7f, star, star);
        voteIcon.At(left + size - 13, top + size - 15, 24, 24);
        var text = left + size + (hero ? 24 : 16);
        var gains = hero || IsBare ? 230 : 0;
        var room = width - text - (gains > 0 ? gains : addBuddy.Node.Active ? 46 : 8);
        nameLabel.At(text, down + (hero ? 14 : 7), room, hero ? 30 : 22);
        statusLabel.At(text, down + (hero ? 46 : 29), room, hero ? 22 : 18);
        clanLabel.At(text - 2, down + (hero ? 76 : 49), width - text - Math.Max(gains, 6), 26);
        medals.At(text, down + (hero ? 74 : 49), width - text - Math.Max(gains, 6), hero ? 42 : 26);
        addBuddy.At(width - (hero ? 256 : 40), 8, 32, 32);
        if (hero) winningsInfo.At(width - 214, 14, 200, height - 28);
        else if (IsBare) (winningsInfo.Active ? winningsInfo : noWin ??= BuildNoWin()).At(width - 214, (height - 30) / 2, 200, 30);
        else winningsInfo.At(8, height - 30, width - 16, 24);
        ArrangeGains();
    }

    /// <summary>Nothing was won, and nothing else is told of the round.</summary>
    Node BuildNoWin() => Kit.Text(Node, Text("LB_CASINO_LOSE_MESSAGE"), Fonts.Strong, Hue.InkSoft, Align.Right, "NoWin").Node;

    /// <summary>Below each other where there is room, else side by side.</summary>
    void ArrangeGains()
    {
        var (size, both) = (winningsInfo.Size, gainMoneyLabel.Node.Active && gainExpLabel.Node.Active);
        if (!both)
        {
            gainMoneyLabel.Inside();
            gainExpLabel.Inside();
        }
        else if (hero)
        {
            gainMoneyLabel.At(0, 8, size.X, size.Y * .55f);
            gainExpLabel.At(0, size.Y * .62f, size.X, 30);
        }
        else
        {
            gainMoneyLabel.At(0, 0, size.X / 2, size.Y);
            gainExpLabel.At(size.X / 2, 0, size.X / 2, size.Y);
        }
    }

    /// <param name="status">What the player says, if he isn't in the room any more.</param>
    public void Init(bool money, string? status)
    {
        var name = Entry.name ?? "";
        var own = Service<ICurrentUserManager>()?.IsCurrentPlayer(name) == true;
        background.Show((c, r) =>
        {
            c.Round(r, 12, own ? [Hue.Hex(0xFFFDE0), Hue.Hex(0xFDF7A9)] : [Hue.Paper0, Hue.Hex(0xFFF3D6)]);
            c.Rim(r, 12, own ? 2 : 1.2f, own ? Hue.Brass.A(.7f) : Hue.Paper300);
        }, 0, ("winner", own));
        voteIcon.Node.Active = false;
        player = Service<IPlayerListManager>()?.GetByName(name);
        if (Container.Root != null) avatar.Show(name);
        statusLabel.Text = player == null ? status ?? Entry.statusMsg ?? ""
            : Service<IPlayerListStatusMessageManager>()?.GetPlayerStatusMessage(player.Id) ?? "";
        var clan = Service<ClansConfig>()?.EnableOtherPlayerClanIcon == false ? "" : Entry.clanName ?? "";
        (clanLabel.Text, clanLabel.Icon) = (clan,
            clan == "" ? "" : Orb.Common.Clan.Clan.CLANS_BADGE_PREFIX + Math.Max((sbyte)0, Entry.clanAvatarId));
        level.Text = $"{Service<IBingoExperienceCalculator>()?.CalculateLevel(Entry.levelProgressionSegment, Entry.exp) ?? 1}";
        forCoins = money;
        ShowGains(money && Entry.gainMoney > 0, !HasLevelTable);
        ShowFriendship(name, own);
        if (Entry.left) SetVote(name, false);
        ShowMedals().ReportFailure();
    }

    /// <summary>With a table of levels, the server tells of experience by itself.</summary>
    bool HasLevelTable => Service<IBingoExperienceCalculator>() is { } levels
        && (levels.IsLpsActive(Entry.levelProgressionSegment)
            || Service<ICurrentUserExperienceManager>() is { } own && levels.IsLpsActive(own.GetSegment()));

    void ShowGains(bool coins, bool experience)
    {
        (gainMoneyLabel.Node.Active, gainExpLabel.Node.Active, winningsInfo.Active) = (coins, experience, coins || experience);
        (gainMoneyLabel.Text, gainExpLabel.Text) = (CoinsExtensions.MoneyToString(Entry.gainMoney), ExperienceText(Entry.gainExp));
    }

    static string ExperienceText(long points) => $"{points} {Text("LB_XP")}";

    void ShowFriendship(string name, bool own)
    {
        var friends = Service<IFriendsManager>();
        addBuddy.Node.Active = !own && !name.Equals("ROBOT", StringComparison.OrdinalIgnoreCase)
            && !name.Equals("ROBOT2", StringComparison.OrdinalIgnoreCase) && friends?.IsFriend(name) != true;
        addBuddy.Interactable = friends?.GetFriend(name) == null;
        addBuddy.Clicked = () =>
        {
            if (player != null) friends?.AddFriend(player.Id);
            else friends?.AddFriend(name);
            addBuddy.Interactable = false;
        };
    }

    public void SetVote(string name, bool nextRound)
    {
        if (!name.Equals(Entry.name, StringComparison.OrdinalIgnoreCase)) return;
        voteIcon.Show((c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 12, Hue.Paper0);
            c.Disc(r.MidX, r.MidY, 10, nextRound ? Hue.Leaf : Hue.Danger);
            using var sign = Brush.Path(nextRound ? "M7.5 12.3l3.2 3.4 6 -6.6" : "M8.4 8.4l7.2 7.2M15.6 8.4l-7.2 7.2");
            c.Outline(sign, 3, SKColors.White);
        }, 0, ("vote", nextRound));
        if (!voteIcon.Node.Active) voteIcon.Node.Pop();
        voteIcon.Node.Active = true;
    }

    public void SwitchPlayerInfo(ResultScreenWeb.ResultType type)
        => (medals.Active, clanLabel.Node.Active) = (type == ResultScreenWeb.ResultType.Medals, type == ResultScreenWeb.ResultType.Score);

    /// <summary>What counts is counted up, except where many rooms play together: coins, or experience where nobody plays for coins.</summary>
    public void StartAnimations()
    {
        if (Service<IBingoRoomManager>()?.GetCurrentRoom() is { } room && (room.IsPartyBingo || room.IsBingoMillionaire)) return;
        if (gainMoneyLabel.Node.Active) CountUp(gainMoneyLabel, Entry.gainMoney, static coins => CoinsExtensions.MoneyToString(coins));
        else if (gainExpLabel.Node.Active && !forCoins) CountUp(gainExpLabel, Entry.gainExp, ExperienceText);
    }

    static float CountingDelay => Env.GetInt("RESULT_DIALOG_XP_GAIN_INITIAL_DELAY_MSEC", 500) / 1000f;
    static float CountingTime => Env.GetInt("RESULT_DIALOG_XP_GAIN_TIME_MSEC", 1000) / 1000f;

    /// <summary>Seconds after which all has been counted.</summary>
    public static float Counted => CountingDelay + CountingTime;

    void CountUp(Caption label, long gain, Func<long, string> tell)
    {
        var value = 0d;
        label.Text = tell(0);
        Tween.To(() => value, v => label.Text = tell((long)(value = v)), gain, CountingTime).Delay(CountingDelay).On(Node)
            .OnStart(() => Service<ISoundManager>()?.PlayGroupSound(AudioGroup.SfxMain, "xpwon", 1, 1, 3))
            .OnComplete(() => label.Text = tell(gain));
    }

    /// <summary>What the player shows of his achievements; the places that he leaves free are there, too.</summary>
    async Task ShowMedals()
    {
        if (Service<IAchievementsManager>() is not { } achievements) return;
        var size = hero ? 42 : 26;
        var shown = (player == null ? null : Service<IPlayerListAchievementsManager>()?.GetShowCase(player.Id)) ?? ShowCase.Empty;
        var places = hero ? ShowCase.Slots : 4;
        for (var i = 0; i < places; i++)
        {
            var picture = await achievements.GetAchievementImage(shown[i], hero ? AchievementImageSize.Medium : AchievementImageSize.Small, false);
            if (Destroyed) return;
            if (picture != null) new Node("Medal", medals).At(i * (size + MedalGap), 0, size, size).Add<Picture>().Sprite = picture;
            else OrbLog.LogError(LogType.ResultScreen, "Achievement texture with id {0} not found", shown[i]);
        }
    }
}
