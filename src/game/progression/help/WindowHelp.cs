using Orb.Common.Client.gui.scripts;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Help;

public class WindowHelpParameters : IWindowParameters
{
    /// <summary>The page shown first.</summary>
    public int Page { get; set; }
}

public class WindowHelpModel : ParameterizedWindowModel<WindowHelpParameters>;

/// <summary>Explains the game on pages that are turned.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowHelpController : WindowController<WindowHelpView, WindowHelpModel>;

public class WindowHelpView : WindowView<WindowHelpModel>
{
    const int MAX_TABS = 6;
    const float Width = 740, Height = 344, Picture = 300, TextLeft = 356;

    SnapScroll snapScroll = null!;
    readonly List<Button> pageButton = [];
    readonly List<Still> pageMultiImage = [];

    [ViewTemplate("HelpDialog")]
    static Node Build()
    {
        var view = Build<WindowHelpView>("", Width + 48, Height + 152);
        var body = view.Look.Content;
        view.snapScroll = SnapScroll.On(Kit.Group(body, "Pages").At(0, 0, Width, Height));
        view.snapScroll.snappingTime = .35f;

        var card = view.AddPage(1, 3);
        var played = Card(card);
        foreach (var (column, row) in new[] { (0, 1), (1, 1), (2, 1), (3, 1), (4, 1), (0, 4), (3, 3) }) played[column, row].State = CellState.Daubed;
        Art(view.AddPage(2, 1), "coins-4");
        Art(view.AddPage(3, 1), "puffin-cheer");
        Art(view.AddPage(4, 2), "room-treasure");
        Art(view.AddPage(5, 1), "room-icecream");
        var prizes = view.AddPage(6, 3);
        Card(prizes);
        string[] icons = ["bingo", "pattern", "row", "column", "down", "up"];
        for (var i = 0; i < icons.Length; i++)
            Kit.Caption(prizes, "prize-" + icons[i], "", Fonts.Label, Hue.Ink, Align.Left, 38).At(TextLeft + i % 2 * 186, 200 + i / 2 * 46, 180, 42).Localize($"LB_HELP_PRIZE_{i + 1}");

        (view.snapScroll.left, view.snapScroll.right) = (Kit.IconButton(body, "back", round: true, name: "Back").At(0, Height + 14, 46, 46), Kit.IconButton(body, "next", round: true, name: "Next").At(Width - 46, Height + 14, 46, 46));
        for (var i = 0; i < MAX_TABS; i++) view.AddMark(body, i);
        return view.Node;
    }

    Node AddPage(int number, int texts)
    {
        var page = new Node("Page" + number) { SizeDelta = new(Width, Height) };
        snapScroll.AddScreenHolder(page);
        for (var i = 0; i < texts; i++)
        {
            var (step, height) = number == MAX_TABS ? (62, 58) : (Height / texts, Height / texts - 16);
            var words = Kit.Paragraph(page, "", Fonts.Body.At(number == MAX_TABS ? 17 : 20), Hue.Ink).At(TextLeft, 8 + i * step, Width - TextLeft - 20, height);
            words.Upright = Upright.Middle;
            words.Localize($"LB_HELP_INFO_{number}{i + 1}");
        }
        return page;
    }

    static void Art(Node page, string art)
    {
        var stage = Kit.Stage(page).At(24, 12, Picture, 316);
        Kit.Art(stage, art, shadow: true).Inside(26, 40, 26, 40);
    }

    static CardLook Card(Node page)
    {
        var card = Kit.BingoCard(page).At(24, 24, Picture, Picture * .97f);
        for (var column = 0; column < 5; column++)
            for (var row = 0; row < 5; row++) card[column, row].Number = column == 2 && row == 2 ? 0 : column * 15 + 2 + row * 3 - column % 2;
        return card;
    }

    void AddMark(Node body, int page)
    {
        var node = Kit.Group(body, "Mark").At(Width / 2 + (page - MAX_TABS / 2f) * 34, Height + 20, 34, 34);
        node.Add<HitArea>();
        var button = node.Add<Button>();
        button.Clicked += () => snapScroll.SnapScreen(page);
        pageButton.Add(button);
        pageMultiImage.Add(Kit.Piece(node, "Dot", static (_, _) => { }).Centred(17, 17, 18));
    }

    protected override void OnApplyModel(WindowHelpModel model)
    {
        snapScroll.OnScreenChanged += OnPageChanged;
        OnPageChanged(0);
    }

    protected override void OnStartEvent() => SetPage(Model.Parameters.Page);

    public void SetPage(int page) => snapScroll.SetCurrentScreen(Math.Clamp(page, 0, MAX_TABS - 1));

    void OnPageChanged(int page)
    {
        Look.Title = Text($"LB_HELP_TITLE_{page + 1}");
        snapScroll.left!.Interactable = page > 0;
        snapScroll.right!.Interactable = page < MAX_TABS - 1;
        for (var i = 0; i < MAX_TABS; i++)
        {
            var current = i == page;
            pageMultiImage[i].Show((c, r) => c.Round(r, r.Width / 2, current ? Hue.Coral : Hue.Paper300), 0, ("help page", current));
        }
    }

    [ViewSample("HelpDialog")]
    static void Sample(Node node) => Show(node, new WindowHelpParameters { Page = 5 });
}
