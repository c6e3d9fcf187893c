using Orb.Bingo.Backgrounds;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using Kind = Orb.Bingo.RetentionCalendar.RetentionCalendarActivityRequirementType;

namespace Orb.Bingo.RetentionCalendar;

public class RetentionCalendarWindowView : WindowView<RetentionCalendarWindowModel>
{
    const float Width = 1218, PromenadeWidth = 1226, PromenadeHeight = 438, Foot = 414, Pitch = 158, Rim = 5,
        AsideLeft = 672,
        AsideWidth = Width + 4 - AsideLeft;

    Label _subtitle = null!, _missionText = null!, _progressText = null!;
    Node _background = null!, _shine = null!, _nextBonus = null!, _requirements = null!;
    Node[] _lines = [];
    Label[] _time = [];
    PictureLook _requirementIcon = null!;
    Button _help = null!, _info = null!;
    Animator _animator = null!, _panel = null!;
    bool _panelOpened;

    public event Action? HelpButtonClicked;

    /// <summary>The cabins of the week, and the towels of all weeks.</summary>
    public Node Days { get; private set; } = null!;
    public Node Weeks { get; private set; } = null!;

    [ViewTemplate("RetentionCalendarWindow")]
    static Node Build()
    {
        var view = Build<RetentionCalendarWindowView>("", Width + 48, 692);
        var body = view.Look.Content;
        view._help = Kit.IconButton(body.Parent!, "help", ButtonHue.DarkBlue, round: true, fill: .74f, name: "Help");
        view._help.Node.Dock(1, 1, -53, 7, 42, 42);

        var promenade = Kit.Group(body, "Promenade").At(-4, 2, PromenadeWidth, PromenadeHeight);
        view._background = Kit.Group(promenade, "Background").Inside(Rim, Rim, Rim, Rim);
        view._background.Add<ClipBox>();
        var lit = Kit.Group(promenade, "Lit").Inside(Rim, Rim, Rim, Rim);
        lit.Add<ClipBox>();
        view._shine = Kit.Piece(lit, "Shine", static (c, r) => DayCabin.Shine(c, r.MidX, r.Bottom, 1.1f), 250,
            "cabin shine").Node;
        view._shine.Active = false;
        Kit.Piece(promenade, "Rim", static (c, r) => c.Rim(r, 16, Rim, Hue.SunLight, Hue.Brass), 2, "promenade rim");
        var words = Kit.Sea(promenade, "Words", 18).At(PromenadeWidth / 2 - 252, 42, 504, 36);
        view._subtitle = Kit.Text(words, "", Fonts.Strong, Hue.Cream, name: "Subtitle").Inside(14, 0, 14);
        view.Days = Kit.Group(promenade, "Days");

        view.Weeks = Kit.Piece(body, "Weeks", static (c, r) => Line(c, r), 12, "towel line").At(-4, 452, 656, 158).Node;
        view.BuildNextBonus(body);
        view.BuildRequirements(body);

        view._animator = view.Days.Add<Animator>();
        view._animator.State("Shown");
        view._animator.State("ItemsFadeOut", .25).Fade(view.Days, 0);
        view._animator.State("ItemsFadeIn", .1).Fade(view.Days, 1);
        return view.Node;
    }

    static void Line(SkiaSharp.SKCanvas c, SkiaSharp.SKRect r)
    {
        using var cord = Brush.Path($"M{r.Left - 4} {r.Top + 4}Q{r.MidX} {r.Top + 26} {r.Right + 4} {r.Top + 4}");
        c.Outline(cord, 4.5f, Hue.Hex(0x9A6430));
        c.Outline(cord, 2, Hue.Hex(0xE8C088));
    }

    void BuildNextBonus(Node body)
    {
        _time = Kit.Countdown(body, 38, "NextBonus");
        _nextBonus = _time[0].Node.Parent!.At(AsideLeft, 456, AsideWidth, 64);
        Kit.Text(_nextBonus, "", Fonts.Heading, Hue.Cream, Align.Left, "Label").Inside(66, 0, 236)
            .Localize("LB_RETENTION_CALENDAR_NEXT_DAILY_BONUS");
    }

    void BuildRequirements(Node body)
    {
        _requirements = Kit.Paper(body, "Requirements", 16).At(AsideLeft, 530, AsideWidth, 76);
        _requirementIcon = Kit.Icon(_requirements, "", name: "Icon").Centred(38, 38, 48);
        _missionText = Kit.Paragraph(_requirements, "", Fonts.Strong, Hue.Ink, name: "Mission").Inside(72, 8, 130, 8);
        _missionText.Upright = Upright.Middle;
        _progressText = Kit.Text(_requirements, "", Fonts.Heading.At(23), Hue.Ink, Align.Right, "Progress")
            .At(AsideWidth - 128, 18, 66, 40);
        _info = Kit.IconButton(_requirements, "info", ButtonHue.DarkBlue, round: true, fill: .8f, name: "Info")
            .At(AsideWidth - 52, 18, 40, 40);
    }

    protected override void OnApplyModel(RetentionCalendarWindowModel model)
    {
        Look.Title = Text("LB_RETENTION_CALENDAR_TITLE");
        _subtitle.Text = Text("LB_RETENTION_CALENDAR_DESC");
        _help.Clicked = () => HelpButtonClicked?.Invoke();
        _info.Clicked = TogglePanel;
    }

    /// <summary>It may come when the window has gone.</summary>
    public void SetBackground(BackgroundView view)
    {
        if (Destroyed)
        {
            view.Node.Destroy();
            return;
        }
        view.SetLogoActive(false);
        view.Node.SetParent(_background);
        view.Node.Dock(.5f, .5f, 0, 0, 1334, 750).Scale = new(_background.Width / 1334);
    }

    // ---- the items

    /// <summary>Puts a day where it belongs, from 0 on the left.</summary>
    public RetentionCalendarDayItemView Place(RetentionCalendarDayItemView item, int place)
        => item.At(DayAt(place) - RetentionCalendarDayItemView.Width / 2, Foot - 280,
            RetentionCalendarDayItemView.Width,
            RetentionCalendarDayItemView.Height);

    /// <summary>The week's award stands behind them.</summary>
    public RetentionCalendarWeekItemView Place(RetentionCalendarWeekItemView item)
        => item.At(WeekAt - RetentionCalendarCurrentWeekItemView.Width / 2, Foot - 300,
            RetentionCalendarCurrentWeekItemView.Width,
            RetentionCalendarCurrentWeekItemView.Height);

    public RetentionCalendarWeekItemView Hang(RetentionCalendarWeekItemView item, int place)
        => item.At(place * 168, place is 0 or 3 ? -1 : 4, RetentionCalendarWeekItemView.Width,
            RetentionCalendarWeekItemView.Height);

    static float DayAt(int place) => 88 + place * Pitch;
    const float WeekAt = PromenadeWidth - 132;

    /// <summary>Light falls from the door that can be opened.</summary>
    /// <param name="place">From 0 for the first day to 6 for the week's award, or none.</param>
    public void Shine(int? place)
    {
        _shine.Active = place != null;
        if (place is { } p) _shine.At((p < 6 ? DayAt(p) : WeekAt) - 80 - Rim, Foot - 160 - Rim, 160, 160);
    }

    /// <returns>Seconds.</returns>
    public double StartItemsFadeOut() => Play("ItemsFadeOut");
    public double StartItemsFadeIn() => Play("ItemsFadeIn");

    double Play(string motion)
    {
        _animator.Trigger(motion);
        return _animator.ClipLength(motion);
    }

    // ---- beside them

    public void SetCurrentCooldownTimer(string hours, string minutes, string seconds)
    {
        var text = hours + minutes + seconds;
        for (var i = 0; i < _time.Length && i < text.Length; i++) _time[i].Text = text[i].ToString();
    }

    public void SetDailyBonusTimerVisible(bool visible) => _nextBonus.Active = visible;
    public void ShowHelpButton(bool show) => _help.Node.Active = show;

    public void SetActivityRequirementsVisible(bool visible) => _requirements.Active = visible;

    public void SetActivityRequirementsInfo(string mission, string progress, bool met, Kind kind)
    {
        (_missionText.Text, _progressText.Text, _requirementIcon.Source) = (mission, progress, IconOf(kind));
        _progressText.Ink = met ? Hue.Hex(0x0F7A3A) : Hue.Danger;
    }

    static string IconOf(Kind kind) => "icons/" + kind switch
    {
        Kind.BingoRound => "ball",
        Kind.CasinoRound => "casino",
        Kind.CasinoSpin => "wheel",
        Kind.BingoTotalStake => "coins",
        Kind.ConsecutiveDaysLoggedIn => "calendar",
        _ => "star",
    };

    /// <summary>What counts, on a sheet above the panel; the info button opens and closes it.</summary>
    public void SetActivityRequirementLines((Kind Kind, string Name)[] kinds)
    {
        const float row = 40;
        var sheet = Kit.Paper(_requirements, "Kinds", 14);
        var height = Math.Max(kinds.Length * row + 12, 72);
        sheet.Dock(1, 1, 0, height + 6, 312, height);
        _lines =
        [
            .. kinds.Select((kind, i) =>
            {
                var line = Kit.Group(sheet, "Line" + i).At(12, (height - kinds.Length * row) / 2 + i * row, 288, row);
                Kit.Icon(line, IconOf(kind.Kind)["icons/".Length..]).Centred(18, row / 2, 32);
                Kit.Text(line, kind.Name, Fonts.Strong, Hue.Ink, Align.Left).Inside(46);
                return line;
            })
        ];
        _info.Node.Active = kinds.Length > 0;
        _panel = _requirements.Add<Animator>();
        _panel.State("PanelClose", .15).Fade(sheet, 0).Active(sheet, false, at: .15);
        _panel.State("PanelExpand" + kinds.Length, .2).Active(sheet).Fade(sheet, 1)
            .Scale(sheet, Ease.OutBack, (0, .9f), (.2, 1));
    }

    void TogglePanel()
    {
        _panelOpened = !_panelOpened;
        _panel.Trigger(_panelOpened ? "PanelExpand" + _lines.Length : "PanelClose");
    }
}
