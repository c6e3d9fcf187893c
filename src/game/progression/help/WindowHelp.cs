using Orb.Common.Client.gui.scripts;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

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
        foreach (var (column, row) in new[] { (0, 1), (1, 1), (2, 1), (3, 1), (4, 1), (0, 4), (3, 3) })
            played[column, row].State = CellState.Daubed;
        Art(view.AddPage(2, 1), "coins-4");
        Art(view.AddPage(3, 1), "puffin-cheer");
        Kit.Framed(view.AddPage(4, 2), "room-treasure").At(24, 12, Picture, 316);
        Kit.Framed(view.AddPage(5, 1), "room-icecream").At(24, 12, Picture, 316);
        var prizes = view.AddPage(6, 3);
        Card(prizes);

        (view.snapScroll.left, view.snapScroll.right) = (Kit.IconButton(body, "back", round: true, name: "Back").At(0, Height + 14, 46, 46),
            Kit.IconButton(body, "next", round: true, name: "Next").At(Width - 46, Height + 14, 46, 46));
        for (var i = 0; i < MAX_TABS; i++) view.AddMark(body, i);
        return view.Node;
    }

    Node AddPage(int number, int texts)
    {
        var page = new Node("Page" + number) { SizeDelta = new(Width, Height) };
        snapScroll.AddScreenHolder(page);
        if (number == MAX_TABS)
        {
            Cards(page);
            return page;
        }
        // One thing stands large, several are steps one after the other.
        const float gap = 12, top = 12, area = 316;
        var height = Math.Min((area - (texts - 1) * gap) / texts, 128);
        var y = top + (area - texts * height - (texts - 1) * gap) / 2;
        for (var i = 0; i < texts; i++, y += height + gap)
        {
            var sheet = Kit.Paper(page, "Step" + (i + 1)).At(TextLeft, y, Width - TextLeft - 8, height);
            if (texts > 1)
            {
                Kit.Piece(sheet, "Daub", static (c, r) => BingoCard.Daub(c, r.MidX, r.MidY, r.Width / 2), 2, "help step")
                    .Centred(38, height / 2, 44);
                Kit.Text(sheet, $"{i + 1}", Fonts.Amount.At(26), Hue.Paper0, name: "Number").Centred(38, height / 2, 44);
            }
            var words = Kit.Paragraph(sheet, "", Fonts.Body.At(texts > 1 ? 18 : 21), Hue.Ink).Inside(texts > 1 ? 74 : 26, 4, 16, 4);
            (words.Upright, words.Even) = (Upright.Middle, texts > 1);
            words.Localize($"LB_HELP_INFO_{number}{i + 1}");
        }
        return page;
    }

    static void Cards(Node page)
    {
        Label Words(int number, float y, float height, TextStyle style, Ink ink)
        {
            var words = Kit.Paragraph(page, "", style, ink).At(TextLeft, y, Width - TextLeft - 8, height);
            words.Upright = Upright.Middle;
            words.Localize($"LB_HELP_INFO_{MAX_TABS}{number}");
            return words;
        }
        Words(1, 14, 52, Fonts.Body.At(18), Hue.Ink);
        Words(2, 72, 30, Fonts.Body.At(18), Hue.Ink);
        Words(3, 112, 26, Fonts.Label, Hue.InkSoft);
        var sheet = Kit.Paper(page, "Prizes").At(TextLeft, 144, Width - TextLeft - 8, 172);
        string[] icons = ["bingo", "pattern", "row", "column", "down", "up"];
        for (var i = 0; i < icons.Length; i++)
            Kit.Caption(sheet, "prize-" + icons[i], "", Fonts.Label, Hue.Ink, Align.Left, 40).At(14 + i % 2 * 180, 12 + i / 2 * 50, 176, 48)
                .Localize($"LB_HELP_PRIZE_{i + 1}");
    }

    static void Art(Node page, string art)
    {
        var stage = Kit.Stage(page).At(24, 12, Picture, 316);
        Kit.Art(stage, art, shadow: true).Inside(20, 24, 20, 24);
    }

    static CardLook Card(Node page)
    {
        var card = Kit.BingoCard(page).At(24, 24, Picture, Picture * .97f);
        for (var column = 0; column < 5; column++)
            for (var row = 0; row < 5; row++)
                card[column, row].Number = column == 2 && row == 2 ? 0 : column * 15 + 2 + row * 3 - column % 2;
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
