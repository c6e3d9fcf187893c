using Orb.Bingo.Avatar;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Coins;
using Orb.Bingo.PlayerList.Clan;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Profile.Mobile;

public class WindowProfileParameters : IWindowParameters
{
    public int UserId { get; init; }
    public string UserName { get; init; } = "";

    /// <summary>"M", "F" or unknown; only told of the player himself.</summary>
    public string? Gender { get; init; }
}

public class WindowPlayerModel : ParameterizedWindowModel<WindowProfileParameters>;

/// <summary>What all profiles show: the player on his stage on the left, coins and statistics on the right.</summary>
public abstract class WindowProfileViewBase : WindowView<WindowPlayerModel>
{
    protected const float Height = 656, StageWidth = 286, FactsLeft = 306, FactsWidth = 538, Second = 68;
    const string ShortEnding = "_SHORT";

    static readonly (string Label, string Icon, int Statistic)[] statistics =
    [
        ("LB_STAT_BINGO_NUMBER_OF_VLINE", "prize-column", Protocol.STAT_BINGO_NUMBER_OF_VLINE),
        ("LB_STAT_BINGO_NUMBER_OF_HLINE", "prize-row", Protocol.STAT_BINGO_NUMBER_OF_HLINE),
        ("LB_STAT_BINGO_NUMBER_OF_DLINE", "prize-down", Protocol.STAT_BINGO_NUMBER_OF_DLINE),
        ("LB_STAT_BINGO_NUMBER_OF_PATTERN", "prize-pattern", Protocol.STAT_BINGO_NUMBER_OF_PATTERN),
        ("LB_STAT_BINGO_NUMBER_OF_BINGO", "prize-bingo", Protocol.STAT_BINGO_NUMBER_OF_BINGO),
    ];

    AvatarImageSquare avatarImage = null!;
    AvatarFrameView avatarFrame = null!;
    LevelLook level = null!;
    Caption clan = null!;
    Node clanInfo = null!;
    readonly List<(Still Plates, Label Text)> statisticValues = [];

    protected Label ProfileName { get; private set; } = null!;
    protected Node Stage { get; private set; } = null!;
    protected Label CoinValue { get; private set; } = null!;
    protected Node Coins { get; private set; } = null!;

    protected static TView BuildProfile<TView>() where TView : WindowProfileViewBase, new()
    {
        var view = Build<TView>("", 892, Height);
        var body = view.Look.Content;
        view.BuildStage(body);
        view.Coins = Kit.Paper(body, "Coins", 16).At(FactsLeft, Second, 214, 100);
        Kit.Text(view.Coins, "", Fonts.Label, Hue.InkSoft, Align.Left, "Title").At(20, 13, 170, 20).Localize("LB_PROFILE_COINS");
        Kit.Icon(view.Coins, "coin").Centred(40, 64, 44);
        view.CoinValue = Kit.Text(view.Coins, "", Fonts.Amount.At(29), Hue.Ink, Align.Left, "Value").At(70, 42, 132, 44);
        view.BuildStatistics(body);
        return view;
    }

    void BuildStage(Node body)
    {
        Stage = Kit.Piece(body, "Player", static (c, r) => Scene(c, r), 24, "profile").At(0, 4, StageWidth, 564).Node;
        var portrait = Kit.Portrait(Stage, "").Centred(StageWidth / 2, 134, 168).Node;
        (avatarImage, avatarFrame) = (portrait.Add<AvatarImageSquare>(), portrait.Add<AvatarFrameView>());
        ProfileName = Kit.Text(Stage, "", Fonts.Title.At(32), new Ink(Hue.Paper0, Edge: Hue.Sea950, EdgeWidth: 3, Drop: 2.5f), name: "Name")
            .At(16, 258, StageWidth - 32, 44);
        ProfileName.LeastScale = .6f;
        level = Kit.Level(Stage, 0, 0, star: 60).At(54, 322, 194, 28);
        clanInfo = Kit.Sign(Stage, "Clan", 16, bolts: false).At(22, 380, StageWidth - 44, 62);
        clan = Kit.Caption(clanInfo, "clan", "", Fonts.Heading, Hue.Cream, Align.Center, 44, 10).Inside(14, 0, 14);
    }

    /// <summary>The bay in front of the pier.</summary>
    static void Scene(SKCanvas c, SKRect r) => Orb.Game.Kit.Recipes.Stage.Draw(c, r, () =>
    {
        Scenery.Gull(c, r.Left + 34, r.Top + 262, .8f, Hue.Paper0.A(.9f));
        Scenery.Gull(c, r.Right - 32, r.Top + 250, .6f, Hue.Paper0.A(.9f));
        Scenery.Lighthouse(c, r.Right - 54, r.Bottom - 60, .42f, Mood.Golden);
        using (var rock = Brush.Path($"M{r.Right - 104} {r.Bottom - 46}q18 -20 48 -17t62 8v40h-110z"))
            c.Shape(rock, Hue.Hex(0x3E8F8C), Hue.Sea700);
        Orb.Game.Kit.Recipes.Stage.Waves(c, r, 62);
        Sail.Draw(c, r.Left + 78, r.Bottom - 36, .74f);
        Orb.Game.Kit.Recipes.Stage.Waves(c, r, 28);
    }, 20, light: new(r.MidX, r.Top + 142));

    void BuildStatistics(Node body)
    {
        const float top = 48, height = 64;
        var board = Kit.Piece(body, "Statistics", static (c, r) => Scoreboard.Body(c, r, ""), 12, "scoreboard")
            .At(FactsLeft, 186, FactsWidth, 382).Node;
        Kit.Text(board, "", Fonts.Subtitle.At(23), new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950), name: "Title")
            .At(30, 8, FactsWidth - 60, 34).Localize("LB_STATISTICS");
        for (var i = 0; i < statistics.Length; i++)
        {
            var row = Kit.Group(board, statistics[i].Label).At(14, top + i * height, FactsWidth - 28, height);
            if (i > 0)
                Kit.Piece(row, "Line", static (c, r) => c.Line(r.Left, r.MidY, r.Right, r.MidY, 1.2f, Hue.Sea400.A(.35f)), 1, "line")
                    .At(6, 0, FactsWidth - 40, 2);
            Kit.Icon(row, statistics[i].Icon).Centred(34, height / 2, 46);
            Kit.Text(row, "", Fonts.Heading.At(20), Hue.Cream, Align.Left, "Label").Inside(72, 0, 190);
            var plates = Kit.Piece(row, "Plates", static (_, _) => { }).Inside(300, 0, 10);
            statisticValues.Add((plates, Kit.Text(row, "", Fonts.Strong, Hue.CreamSoft, Align.Right, "Value").Inside(300, 0, 14)));
        }
    }

    protected override void OnApplyModel(WindowPlayerModel model)
    {
        Look.Title = Text("LB_PROFILE");
        for (var i = 0; i < statistics.Length; i++)
            statisticValues[i].Text.Node.Parent!.Find("Label")!.Get<Label>()!.Text =
                Env.GetString(statistics[i].Label + ShortEnding, Text(statistics[i].Label)) ?? "";
        ProfileName.Text = model.Parameters.UserName;
        Service<IAvatarManager>().ApplyAvatar(avatarImage, model.Parameters.UserName, -1);
        SetStatistic(null);
    }

    public void SetAvatarFrame(long frameId) => avatarFrame.SetAvatarFrame(frameId);
    public void SetMembershipFrame(Flags membership) => avatarFrame.SetMembershipFrame(membership);
    public virtual void SetCoins(long coins) => CoinValue.Text = CoinsExtensions.MoneyToString(coins);
    public abstract void SetStatusMessage(string? message);

    /// <param name="percent">Of the way to the next level. The level's own points are too coarse for it.</param>
    public void SetPlayerLevel(int number, int percent)
        => (level.Level, level.Bar.Value, level.Bar.Text) = (number, percent / 100f, percent + " %");

    protected void SetUnknownLevel() => (level.Level, level.Bar.Value, level.Bar.Text) = (0, 0, Text("LB_LEVEL_NOT_AVAILABLE"));

    public void ShowClan(bool shown) => clanInfo.Active = shown;

    public void SetClanInfo(PlayerListClan info)
    {
        var member = info.ClanId > 0;
        (clan.Icon, clan.Text) = (member ? Orb.Common.Clan.Clan.CLANS_BADGE_PREFIX + info.ClanAvatarId : "",
            member ? info.ClanName ?? "" : Text("LB_CLANS_PROFILE_NOT_IN_CLUB"));
    }

    /// <param name="values">Null while the server is being asked.</param>
    public void SetStatistic(IReadOnlyDictionary<int, string?>? values)
    {
        for (var i = 0; i < statistics.Length; i++)
        {
            var (plates, text) = statisticValues[i];
            var value = values?.GetValueOrDefault(statistics[i].Statistic);
            text.Text = value == null ? Text("LB_READING") : "";
            var shown = value?.PadLeft(4) ?? "";
            plates.Show((c, r) => Scoreboard.Plates(c, r.Right, r.MidY + 3, shown, 44), 8, ("plates", shown));
        }
    }

    /// <summary>What the samples of all profiles say.</summary>
    protected void FillSample(string name)
    {
        (Look.Title, ProfileName.Text, avatarImage.PlayerName) = (Text("LB_PROFILE"), name, name);
        SetMembershipFrame(Flags.Vip);
        SetCoins(482_500_000);
        SetPlayerLevel(24, 62);
        SetClanInfo(new(1, "Harbour Lights", 1));
        for (var i = 0; i < statistics.Length; i++)
            statisticValues[i].Text.Node.Parent!.Find("Label")!.Get<Label>()!.Text = Text(statistics[i].Label);
        SetStatistic(statistics.Zip(["214", "236", "158", "97", "61"]).ToDictionary(s => s.First.Statistic, s => (string?)s.Second));
    }
}
