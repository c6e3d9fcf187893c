using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.Prizes;
using Orb.Bingo.Sounds;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.Game.Lotto;

/// <summary>A prize of the round with its pot. While it is won, it beats.</summary>
public sealed class ExLabel : RectTransformPanel
{
    const double WinTime = 5;

    PrizeLook look = null!;
    bool animated, won;
    [NotCopied] Tween? beat, end;

    internal static ExLabel Build(Node parent, BingoPrizeType type, string text)
    {
        var node = new Node("Prize_" + type, parent);
        var label = node.Add<ExLabel>();
        label.look = node.Add<PrizeLook>().Build(PrizeIcons.Of(type), Text(text), "0", main: type == BingoPrizeType.Bingo);
        return label;
    }

    /// <summary>Who has it, for the rest of the round; nobody for a new one.</summary>
    public void SetWinners(IReadOnlyList<SWinnersSync.WinnerSync> winners)
    {
        won = winners.Count > 0;
        look.Won(won ? winners[0].Name : "", winners.Count - 1);
        if (!won) return;
        look.Winner!.Show(winners[0].Name);
        look.Pot = CoinsExtensions.MoneyToString(winners.Sum(w => w.CoinsWon));
        Node.GetOrAdd<CanvasGroup>().Alpha = 1;
    }

    public void SetPot(long amount)
    {
        // What was won keeps the amount that was won.
        if (won) return;
        look.Pot = CoinsExtensions.MoneyToString(amount);
        Node.GetOrAdd<CanvasGroup>().Alpha = amount > 0 ? 1 : .7f;
    }

    public void SetAnimated(bool on)
    {
        if (animated == on) return;
        animated = on;
        end?.Kill();
        beat?.Kill();
        Node.Scale = new(1);
        if (!on) return;
        beat = Node.ScaleTo(1.06f, .3).Ease(Ease.InOutSine).PingPong().On(Node);
        end = Tween.Call(WinTime, () => SetAnimated(false)).On(Node);
    }
}

/// <summary>Counts the seconds that are left to buy, before the glass of the canister.</summary>
public sealed class StopWatch : Graphic
{
    const int TIME_TO_BECOME_NO_TIME = 10;

    Label time = null!, buyCardsNow = null!;
    [NotCopied] int seconds = -1, longest, called = -1;

    [Inject] readonly AssetBundleBingoSounds sounds = null!;
    [Inject] readonly Lazy<ContentPane> pane = null!;

    bool Soon => seconds <= TIME_TO_BECOME_NO_TIME;

    internal static StopWatch Build(Node parent)
    {
        var watch = new Node("StopWatch", parent).Add<StopWatch>();
        watch.time = Kit.Text(watch.Node, "0:00", Fonts.Amount.At(42), Hue.Ink, name: "Time").Inside(20, 50, 20, 72);
        watch.buyCardsNow = Kit.Text(watch.Node, "", Fonts.Strong, Hue.Hex(0x9C1F20), name: "Caption").Inside(28, 104, 28, 50);
        watch.buyCardsNow.Localize("LB_BUY_CARDS_NOW");
        watch.Node.Active = false;
        return watch;
    }

    public void SetVisible(bool visible)
    {
        longest = 0;
        Node.Active = visible;
    }

    /// <summary>The same second can be told more than once, but is called out once.</summary>
    public void SetTime(int left)
    {
        if (!Node.Active) return;
        seconds = left;
        longest = Math.Max(longest, left);
        time.Text = string.Create(CultureInfo.InvariantCulture, $"{left / 60}:{left % 60:00}");
        time.Ink = Soon ? Hue.Danger : Hue.Ink;
        Repaint();
        if (left == 0) Node.Active = false;
        else if (Soon && left != called && Env.GetInt("START_ROUND_COUNTER", 0) >= left && pane.Value.IsScreenGameVisible)
            sounds.PlayAnnouncementTimer(left);
        called = left;
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
        => Canister.Watch(canvas, size.Width / 2, size.Height / 2, size.Width / 2 - 5, longest > 0 ? seconds / (float)longest : 1, Soon);
}

/// <summary>Also calls the last seconds out.</summary>
public class BingoAlarmClock : AlarmClock
{
    [Inject(Optional = true)] readonly AssetBundleBingoSounds? _sounds = null;

    public override void UpdateTime(bool init)
    {
        var soon = time <= TimeToBecomeNoTime;
        if (init || soon != noTime)
        {
            noTime = soon;
            UpdateBackground();
        }
        if (time > 0 && Env.GetInt("START_ROUND_COUNTER", 0) >= time) _sounds?.PlayAnnouncementTimer(time);
        if (text.Exists()) text.Text = UseFormatTime ? Timer.TimeExtensions.ConvertToFormattedTime(time) : $"{time}";
    }
}

/// <summary>An explanation that goes with the next press elsewhere.</summary>
public sealed class LottoTooltip : RectTransformPanel
{
    Label title = null!, text = null!;
    float x, y, width;

    internal static LottoTooltip Build(Node parent, float x, float y, float width)
    {
        var note = Kit.Paper(parent, "Tooltip", 16).At(x, y, width, 90);
        var tooltip = note.Add<LottoTooltip>();
        (tooltip.x, tooltip.y, tooltip.width) = (x, y, width);
        tooltip.title = Kit.Text(note, "", Fonts.Heading, Hue.Ink, Align.Left, "Title").At(16, 10, width - 32, 26);
        tooltip.text = Kit.Paragraph(note, "", Fonts.Label, Hue.InkSoft).At(16, 40, width - 32, 40);
        note.Add<HideIfClickedOutside>().OnClickedOutside += () => note.Active = false;
        note.Add<Canvas>().Sort("Default", 50);
        note.Active = false;
        return tooltip;
    }

    public void Show(string heading, string explanation)
    {
        (title.Text, text.Text) = (heading, explanation);
        Node.Active = true;
        var height = text.PreferredSize(width - 32).Y;
        text.Node.At(16, 40, width - 32, height);
        Node.At(x, y, width, height + 54);
        Node.Pop(.8f, .2);
    }
}

/// <summary>Takes the machine's place until a round begins that many rooms play together.</summary>
public sealed class MegaBingoScreen : RectTransformPanel
{
    const float Width = 220;

    readonly Label[] timeText = new Label[4];
    Label title = null!, prizeExplanation = null!;
    Caption megaBingo = null!;
    Node infotxt = null!;

    internal static MegaBingoScreen Build(Node parent)
    {
        var node = Kit.Stall(parent, "MegaBingo", 34, 22).At(1028, 26, Width, 214);
        var screen = node.Add<MegaBingoScreen>();
        screen.title = Kit.Text(node, "", Fonts.Subtitle.At(20), Hue.Ink, name: "Title").At(12, 42, Width - 24, 28);
        screen.megaBingo = Kit.Caption(node, "coin", "0", Fonts.Amount.At(26), Hue.Ink, iconSize: 29, gap: 5, name: "Pot")
            .At(12, 72, Width - 24, 36);
        Kit.Text(node, "", Fonts.Label, Hue.InkSoft).At(12, 112, Width - 24, 20).Localize("LB_MEGABINGO_STARTS_IN");
        string[] units = ["LB_DAYS", "LB_HOURS", "LB_MIN", "LB_SEC"];
        for (var i = 0; i < 4; i++)
        {
            var plate = Kit.Well(node, units[i], 9, Hue.Sea800).At(12 + i * 50, 138, 46, 44);
            screen.timeText[i] = Kit.Text(plate, "00", Fonts.Amount.At(24), Hue.SunLight).Inside();
            Kit.Text(node, "", Fonts.Small, Hue.InkSoft).At(10 + i * 50, 184, 50, 18).Localize(units[i]);
        }
        Kit.IconButton(node, "info", ButtonHue.DarkBlue, () => screen.SwitchInfoText(!screen.infotxt.Active), round: true, fill: .8f,
                name: "Info")
            .Centred(Width - 26, 122, 30);
        screen.infotxt = Kit.Paper(node, "InfoText").At(0, 220, Width, 120);
        screen.prizeExplanation = Kit.Paragraph(screen.infotxt, "", Fonts.Label, Hue.Ink).Inside(14, 12, 14, 12);
        screen.infotxt.Active = false;
        return screen;
    }

    public void SetBalance(long amount) => megaBingo.Text = CoinsExtensions.MoneyToString(amount);

    public void UpdateTime(int seconds)
    {
        if (seconds < 1) return;
        var parts = Timer.TimeExtensions.ConvertToFullTime(seconds).Split(':');
        for (var i = 0; i < timeText.Length; i++) timeText[i].Text = parts[i];
    }

    public void SwitchInfoText(bool shown) => infotxt.Active = shown;

    public void ShowRoom(bool isParty)
    {
        var key = isParty ? "_TOURNAMENT" : "";
        SwitchInfoText(false);
        title.Text = Env.GetString("LB_MEGA_BINGO_INFO_SCREEN_TITLE" + key);
        prizeExplanation.Text = Env.GetString("LB_MEGA_BINGO_INFO_SCREEN_TEXT" + key);
    }
}
