using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Common.Client.content.header.profilemenu.wallet;

public class WalletPanelView : RectTransformPanel
{
    public const float Height = 234;
    const float Width = 352;

    Slider slider = null!;
    InputField saving = null!, ingame = null!;
    Node savingTooltip = null!, ingameTooltip = null!;
    ScrollView games = null!;
    Label notification = null!;
    [NotCopied] readonly List<PlayedGameView> _playedGamesList = [];

    internal static WalletPanelView Build(Node parent)
    {
        var node = Kit.Paper(parent, "Wallet");
        var view = node.Add<WalletPanelView>();
        view.ingame = Amount(12, "coin", "LB_WALLET_INGAME", "InGame");
        view.saving = Amount(Width / 2 + 6, "savings", "LB_WALLET_SAVINGS", "Savings");
        view.slider = Kit.Slider(node).At(22, 85, Width - 44, 30);
        Kit.Text(node, "", Fonts.Label, Hue.InkSoft, Align.Left, "History").At(14, 120, Width - 28, 22)
            .Localize("LB_WALLET_LAST_PLAYED_GAMES");
        view.games = Kit.Scroll(node, 0, name: "Games").At(8, 144, Width - 12, 84);
        view.notification = Kit.Text(node, "", Fonts.Label, Hue.InkSoft, name: "Notification").At(8, 144, Width - 16, 84);
        view.ingameTooltip = Tip(82);
        view.savingTooltip = Tip(Width / 2 + 76);
        return view;

        InputField Amount(float left, string icon, string title, string name)
        {
            var plate = Kit.Piece(node, name, static (c, r) => c.Round(r, 12, Hue.Paper200.A(.7f)), 0, "wallet plate")
                .At(left, 10, Width / 2 - 18, 68).Node;
            Kit.Text(plate, "", Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Title").Inside(10, 4, 8, 42).Localize(title);
            Kit.Icon(plate, icon).Centred(24, 47, 31);
            var field = Kit.Field(plate, name: "Amount").At(44, 29, Width / 2 - 70, 36);
            (field.Label.Style, field.Label.Align, field.Limit) = (Fonts.Strong, Align.Right, 18);
            // A comma looks the same whichever key gives it.
            field.Filter = static c => char.IsAsciiDigit(c) ? c : c is ',' or '.' ? ',' : '\0';
            return field;
        }

        Node Tip(float tip)
        {
            var bubble = Kit.Tooltip(node, Text("LB_WALLET_MINIMUM_INGAME_MESSAGE"), tip, up: true);
            bubble.At(6, 84, Width - 12, 58);
            bubble.Active = false;
            return bubble;
        }
    }

    public static WalletPanelView Create(Node panel, WalletPanel presenter)
    {
        var view = panel.Get<WalletPanelView>()!;
        view.slider.Changed += value => presenter.OnSlide(value, false);
        view.slider.DragEnded += value => presenter.OnSlide(value, true);
        view.ingame.Submitted = view.saving.Submitted = static _ => Selection.Select(null);
        view.ingame.Ended += presenter.OnIngameChanged;
        view.saving.Ended += presenter.OnSavingChanged;
        view.SetTextNotification("");
        view.SetUsable(false);
        return view;
    }

    public void SetUsable(bool usable) => slider.Interactable = ingame.Interactable = saving.Interactable = usable;

    public void SetBalance(long play, long savings)
    {
        ingame.SetWithoutEvent(CoinsExtensions.MoneyToString(play));
        saving.SetWithoutEvent(CoinsExtensions.MoneyToString(savings));
    }

    public void ShowTooltips(bool inGame, bool savings) => (ingameTooltip.Active, savingTooltip.Active) = (inGame, savings);
    public void SetSlider(float value) => slider.SetWithoutEvent(value);

    public void SetTextNotification(string text)
    {
        notification.Text = text;
        notification.Node.Active = text != "";
    }

    public void SetHistory(IReadOnlyList<PlayedGameDTO> rows)
    {
        SetTextNotification(rows.Count > 0 ? "" : Text("LB_WALLET_NO_GAMES"));
        while (_playedGamesList.Count < rows.Count) _playedGamesList.Add(PlayedGameView.Create(games.Content!));
        while (_playedGamesList.Count > rows.Count)
        {
            _playedGamesList[^1].Node.Destroy();
            _playedGamesList.RemoveAt(_playedGamesList.Count - 1);
        }
        for (var i = 0; i < rows.Count; i++)
        {
            _playedGamesList[i].SetData(rows[i]);
            _playedGamesList[i].SetShadow(i % 2 == 1);
        }
    }

    internal void FillSample()
    {
        SetBalance(482_500_000, 64_000_000);
        SetSlider(.88f);
        SetHistory(
        [
            new() { gameId = 20, date = "24-12 20:14", info = "1,420 won in Sandbank" },
            new() { gameId = 20, date = "24-12 20:14", info = "4 cards at 150, Sandbank" },
            new() { gameId = 7, date = "24-12 19:58", info = "Played Hi-Lo for 360" },
        ]);
    }
}

public class PlayedGameView : RectTransformPanel
{
    const string Template = "social/gameheader/item_lastplayed";

    Node shadow = null!;
    Label date = null!, gameInfo = null!;
    Picture icon = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("item_lastplayed") { Size = new(330, 28) };
        node.Add<LayoutItem>().MinHeight = 28;
        var view = node.Add<PlayedGameView>();
        view.shadow = Kit.Piece(node, "Shadow", static (c, r) => c.Round(r, 8, Hue.Paper200.A(.85f)), 0, "played game").Node;
        view.icon = new Node("Game", node).Add<Picture>().Centred(16, 14, 21);
        view.date = Kit.Text(node, "", Fonts.Label.At(13), Hue.InkSoft, Align.Left, "Date").At(32, 0, 78, 28);
        view.gameInfo = Kit.Text(node, "", Fonts.Label.At(14), Hue.Ink, Align.Left, "Info").Inside(114, 0, 4);
        return node;
    }

    public static PlayedGameView Create(Node parent) => Env.GetPrefab<PlayedGameView>(Template, parent)!;

    public void SetData(PlayedGameDTO game)
    {
        (date.Text, gameInfo.Text) = (game.date ?? "", game.info ?? "");
        icon.Sprite = GameSigns.Of(game.gameId);
    }

    public void SetShadow(bool shown) => shadow.Active = shown;
}
