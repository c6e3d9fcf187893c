using System.Globalization;
using Orb.Bingo.Achievements;
using Orb.Bingo.CurrentUser.Achievements;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.ResultScreen.Web;

/// <summary>What the player has achieved since he came, or is closest to, and what is asked for it.</summary>
public class AccomplishmentsPanel : RectTransformPanel
{
    const int Places = 4;

    /// <summary>From here on a span is told in minutes or hours.</summary>
    const int Minute = 60, Hour = 3600;

    readonly List<AchieveProgressPanel> tiles = [];
    Node achieves = null!;
    Label title = null!, content = null!;
    AchieveProgressPanel? selected;

    [Inject(Optional = true)] readonly IAchievementsManager? _achievementsManager = null;
    [Inject(Optional = true)] readonly ICurrentUserAchievementsManager? _currentUserAchievementsManager = null;

    internal static AccomplishmentsPanel Build(Node parent)
    {
        var node = Kit.Group(parent, "Accomplishments");
        var panel = node.Add<AccomplishmentsPanel>();
        Kit.Stage(node).At(0, 0, 310, 222);
        Kit.Art(node, "puffin-cheer").At(71, 14, 168, 204);
        var sign = Kit.Sign(node, "Sign", 13).At(43, 198, 224, 44);
        Kit.Text(sign, "", Fonts.Subtitle, new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950)).Inside(24, 0, 24)
            .Localize("LB_RESULT_ACHIEVEMENTS");
        panel.achieves = Kit.Group(node, "Tiles").At(0, 252, 310, 286);
        var info = Kit.Piece(node, "Info", static (c, r) => Desktop.Band(c, r, 14), 0, "achievement info").At(0, 548, 310, 104).Node;
        panel.title = Kit.Text(info, "", Fonts.Heading.At(19), Hue.SunLight, Align.Left, "Title").At(16, 10, 278, 24);
        panel.content = Kit.Paragraph(info, "", Fonts.Label.At(16), Hue.Cream).At(16, 40, 278, 58);
        return panel;
    }

    public void Show()
    {
        Clear();
        var shown = Choose();
        Node.Active = shown.Count > 0;
        foreach (var (achievement, progress) in shown) Add(achievement, progress).ReportFailure();
    }

    /// <summary>The latest ones by name, then those that lack least. What the catalogue doesn't have takes no place.</summary>
    List<(AchievementModel Achievement, AchievementProgressModel Progress)> Choose()
    {
        var (all, own) = (_achievementsManager!, _currentUserAchievementsManager!);
        var latest = own.RecentlyUnlockedAchievements.Select(all.GetAchievement).OfType<AchievementModel>().Take(Places).ToArray();
        var recent = latest.Select(a => (a, Progress: own.GetAchievementProgress(a.Id)))
            .OrderBy(a => all.GetAchievementName(a.a), StringComparer.Ordinal);
        var next = all.GetAllAchievements().Except(latest).Where(a => a.IsPlayedFor)
            .Select(a => (a, Progress: own.GetAchievementProgress(a.Id)))
            .Where(a => a.Progress is { EqualTo: false } progress && progress.Value < progress.EndValue)
            .OrderByDescending(a => Share(a.Progress!)).ThenBy(a => all.GetAchievementName(a.a), StringComparer.Ordinal);
        return [.. recent.Concat(next).Take(Places).Where(a => a.Progress is { EqualTo: false }).Select(a => (a.a, a.Progress!))];
    }

    static float Share(AchievementProgressModel progress) => (float)progress.Value / progress.EndValue;

    async Task Add(AchievementModel achievement, AchievementProgressModel progress)
    {
        var tile = Place(Share(progress), Tell(progress), _achievementsManager!.GetAchievementName(achievement),
            _achievementsManager.GetAchievementDescription(achievement.Id));
        var picture = await _achievementsManager.GetAchievementImage(achievement.Id, AchievementImageSize.Large, locked: false);
        if (tile.Exists() && picture != null) tile.Picture = picture;
    }

    AchieveProgressPanel Place(float share, string text, string name, string description)
    {
        var index = tiles.Count;
        var tile = AchieveProgressPanel.Create(achieves, share, text);
        tile.At(index % 2 * 160, index / 2 * 148, 150, 138);
        tile.Chosen += () => Select(tile, name, description);
        tiles.Add(tile);
        if (index == 0) Select(tile, name, description);
        return tile;
    }

    void Select(AchieveProgressPanel tile, string name, string description)
    {
        if (selected == tile) return;
        selected.Live()?.SetSelected(false);
        selected = tile;
        tile.SetSelected(true);
        (title.Text, content.Text) = (name, description);
    }

    public void Clear()
    {
        foreach (var tile in tiles) tile.Node.Destroy();
        tiles.Clear();
        (selected, title.Text, content.Text) = (null, "", "");
    }

    /// <summary>How far of how much; longer times in minutes or hours.</summary>
    public static string Tell(AchievementProgressModel progress)
    {
        if (progress.StatId is not (Protocol.STAT_PLAYED_TIME or Protocol.STAT_SNOOPED_TIME) || progress.EndValue <= Minute)
            return $"{progress.Value:N0}/{progress.EndValue:N0}";
        var unit = progress.EndValue > Hour ? Hour : Minute;
        return string.Create(CultureInfo.CurrentCulture, $"{Math.Round(progress.Value / (float)unit, 1)}/{progress.EndValue / (float)unit}");
    }

    internal void Sample()
    {
        Place(.62f, "62/100", "Harbour Legend", "Win 100 full cards, in any room.").Picture = Pictures.Get("icons/prize-bingo")!;
        Place(.64f, "159/250", "", "").Picture = Pictures.Get("icons/prize-down")!;
        Place(.72f, "18/25", "", "").Picture = Pictures.Get("icons/friends")!;
        Place(.94f, "9,412/10,000", "", "").Picture = Pictures.Get("icons/dauber")!;
    }
}

/// <summary>A medal in a ring that shows how far the player has come.</summary>
public class AchieveProgressPanel : RectTransformPanel
{
    Still ground = null!;
    Picture icon = null!;

    public event Action? Chosen;

    public Sprite Picture { set => icon.Sprite = value; }

    internal static AchieveProgressPanel Create(Node parent, float share, string text)
    {
        var node = new Node("Achievement", parent);
        var panel = node.Add<AchieveProgressPanel>();
        panel.ground = Kit.Piece(node, "Ground", static (_, _) => { });
        panel.ground.HitTarget = true;
        node.Add<Button>().Clicked += () => panel.Chosen?.Invoke();
        Kit.Piece(node, "Ring", (c, r) =>
        {
            var (x, y) = (r.MidX, r.MidY);
            c.Disc(x, y, 39, Hue.Sea900);
            c.Disc(x, y, 29, Hue.Sea600, Hue.Sea800);
            var ring = Brush.Rect(x - 34, y - 34, 68, 68);
            c.Arc(ring, -90, 360 * share, 7, Hue.Brass);
            c.Arc(ring, -90, 360 * share, 4.5f, Hue.SunLight);
        }, 0, ("achievement ring", share)).At(35, 15, 80, 80);
        panel.icon = new Node("Icon", node).At(47, 27, 56, 56).Add<Picture>();
        Kit.Text(node, text, Fonts.Label, Hue.Ink).At(6, 106, 138, 24);
        panel.SetSelected(false);
        return panel;
    }

    public void SetSelected(bool on) => ground.WinnerRow(on);
}
