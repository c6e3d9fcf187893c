using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.Lobby;
using Orb.Common.Client.gui.scripts;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.RoomList.Web;

/// <summary>The head of a block: price, jackpot, what the rooms offer, and for which levels they are.</summary>
public class RoomListItemHeaderView : RoomListItemView
{
    internal const string Template = "item_roomlist_header";
    const float PotLeft = 230, Facts = 86, Icon = 34;

    Still window = null!;
    PictureLook modeIcon = null!;
    Label coinsLabel = null!, voucherLabel = null!, superbingoLabel = null!, bannerText = null!;
    Caption starText = null!;
    BarLook superbingoSlider = null!;
    Node voucherIcon = null!, pot = null!, extratimeIcon = null!, extrawinnerIcon = null!, extracardsIcon = null!;

    [Inject] readonly RoomListConfig config = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var view = Build<RoomListItemHeaderView>("item_roomlist_header", RoomBlock.Head, out var body);
        view.window = Kit.Piece(body, "Window", static (_, _) => { }).At(10, 9, 82, 57);
        view.modeIcon = view.Explained("auto-buy", () => Text(view.IsAutomatic ? "LB_AUTOSCRATCH_ROOMS" : "LB_MANUALSCRATCH_ROOMS"));
        view.modeIcon.Node.Parent!.At(72, 44, 32, 32);
        var sign = Kit.Sign(body, "Price", 12, bolts: false).At(102, 16, 116, 42);
        view.coinsLabel = Kit.Text(sign, "", Fonts.Amount.At(25), Hue.SunLight).At(34, 0, 76, 42);
        Kit.Icon(sign, "coin").Centred(21, 21, 31);
        view.voucherIcon = Kit.Sea(sign, "Vouchers", 9, 1).At(68, 30, 58, 22);
        Kit.Icon(view.voucherIcon, "ticket").Centred(15, 11, 21);
        view.voucherLabel = Kit.Text(view.voucherIcon, "", Fonts.Label.At(13), Hue.Cream, Align.Left).Inside(28, 0, 4);

        view.pot = Kit.Paper(body, "Jackpot", 11, shadow: false);
        view.superbingoLabel = Kit.Text(view.pot, "", Fonts.Label.At(14), Hue.Ink).Inside(8, 4, 8, 26);
        view.superbingoSlider = Kit.Bar(view.pot, 0).Inside(8, 28, 26, 8);
        Kit.Icon(view.pot, "chest", shadow: true).Node.Dock(1, 0, -6, 2, 28, 28);

        view.extracardsIcon = view.Offer("card", "LB_TYPE_EXTRA_CARDS");
        view.extrawinnerIcon = view.Offer("trophy", "LB_TYPE_EXTRA_CHANCE");
        view.extratimeIcon = view.Offer("clock", "LB_TYPE_SPEED");

        var facts = Kit.Sea(body, "Levels", 11, 1);
        facts.Dock(1, 1, -9, -10, Facts, 55);
        view.bannerText = Kit.Text(facts, "", Fonts.Small.At(12.5f), Hue.Sea200).Inside(5, 6, 5, 29);
        view.starText = Kit.Caption(facts, "star", "", Fonts.Label, Hue.Cream, iconSize: 22, gap: 3).Inside(4, 25, 4, 5);
        return view.Node;
    }

    Node Offer(string icon, string text)
    {
        var node = Explained(icon, () => Text(text)).Node.Parent!;
        node.Add<CanvasGroup>();
        return node;
    }

    /// <summary>A sign that says what it means when the pointer rests on it.</summary>
    PictureLook Explained(string icon, Func<string> text)
    {
        var node = Kit.Piece(content, icon, static (c, r) => c.Disc(r.MidX, r.MidY, r.Width / 2, Hue.Paper0), 0, "room offer").Node;
        node.Add<HitArea>();
        node.Add<PointerEnterExitDispatcher>().OnEnter += e => parent.Explain(e, node, text());
        return Kit.Icon(node, icon).Centred(16, 16, 25);
    }

    protected override void BuildLock(Node shade)
    {
        var padlock = Kit.Icon(shade, "lock", shadow: true, name: "Padlock").Centred(51, 37, 38).Node;
        Locks(shade, padlock, padlock);
    }

    protected override void UpdateGround(HutTheme theme, bool closed)
    {
        ground.Show((c, r) => RoomBlock.Top(c, r, theme, closed), 24, ("room block head", theme, closed));
        window.Show((c, r) => RoomBlock.Window(c, r, theme.Art, closed), 8, ("room block window", theme.Art, closed));
    }

    protected override void LoadTheme(AssetBundleThemeLobby themes, Action<Sprite?> callback, string theme)
        => themes.LoadBlockHeader(callback, theme);

    (int Least, int Most) Levels
    {
        get
        {
            var (room, rooms) = (roomWrapper!.GetRoom(), presenter.CurrentUserExperienceRoomManager);
            var price = roomWrapper.GetJoinPrice();
            return (rooms.GetRoomMinLevel(price, room.MinLevel), rooms.GetRoomMaxLevel(price, room.MaxLevel));
        }
    }

    bool IsBelowLeastLevel => presenter.CurrentUserExperienceManager.GetLastClaimedLevel() < Levels.Least;
    protected override string AnimLocked => IsBelowLeastLevel ? ANIM_LOCKED : ANIM_LOCKED_LOW;

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        var (row, normal) = (roomWrapper!, roomWrapper!.GetMaskType() == BingoRoomWrapper.MaskType.Normal);
        var offers = normal && !parent.IsMixed;
        modeIcon.Node.Parent!.Active = parent.IsMixed;
        modeIcon.Source = IsAutomatic ? "icons/auto-buy" : "icons/dauber";
        coinsLabel.Text = CoinsExtensions.MoneyToString(row.GetJoinPrice());
        pot.Active = normal && row.GetJackpotLimit() > 0;
        ShowJackpot(row.GetSliderPercent() / 100f);
        superbingoLabel.Text =
            $"{CoinsExtensions.MoneyToString(row.GetJackpot())} / {CoinsExtensions.MoneyToString(row.GetJackpotLimit())}";
        ShowOffers(
            (extracardsIcon, offers, row.ShowExtraCardsIcon()),
            (extrawinnerIcon, offers && config.EnableIconExtraWinner, row.ShowExtraWinnerIcon()),
            (extratimeIcon, offers && config.EnableIconExtraTime, row.ShowExtraTimeIcon()));
        var vouchers = row.GetNumOfVouchers();
        voucherIcon.Active = vouchers > 0;
        if (vouchers > 0) voucherLabel.Text = "x" + vouchers.ToString(CultureInfo.InvariantCulture);
        UpdateLockedContainer();
    }

    /// <summary>Gold that begins to glow when the pot is nearly full.</summary>
    void ShowJackpot(float filled)
    {
        superbingoSlider.Value = filled;
        superbingoSlider.Tone = filled < .5f
            ? Hue.SunLight.Mix(Hue.Sun, 2 * filled)
            : Hue.Sun.Mix(Hue.Coral, MathF.Pow(2 * filled - 1, 3));
    }

    /// <summary>The jackpot takes what the icons leave.</summary>
    void ShowOffers(params ReadOnlySpan<(Node Icon, bool Shown, bool On)> offers)
    {
        var right = Facts + 18;
        foreach (var (icon, shown, on) in offers)
        {
            icon.Active = shown;
            if (!shown) continue;
            icon.Dock(1, 1, -right, -22, 32, 32);
            icon.Get<CanvasGroup>()!.Alpha = on ? 1 : .5f;
            right += Icon;
        }
        pot.Inside(PotLeft, 12, right + 6, RoomBlock.Head - 63);
    }

    void UpdateLockedContainer()
    {
        var (least, most) = Levels;
        bannerText.Text = Text(IsBelowLeastLevel ? "LB_CARD_STATE_LOCKED" : "LB_LEVEL");
        starText.Text = most == int.MaxValue ? $"{Math.Max(1, least)}+" : $"{Math.Max(1, least)}–{most}";
    }

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        node.At(20, 100, 560, RoomBlock.Head);
        var view = node.Get<RoomListItemHeaderView>()!;
        view.UpdateGround(Mobile.CardThemes.Of(250_0000), false);
        (view.coinsLabel.Text, view.superbingoLabel.Text) = ("250", "31,050 / 50,000");
        view.ShowJackpot(.62f);
        (view.bannerText.Text, view.starText.Text, view.voucherLabel.Text) = (Text("LB_LEVEL"), "12–39", "x3");
        view.ShowOffers((view.extracardsIcon, true, true), (view.extrawinnerIcon, false, false), (view.extratimeIcon, true, false));
    }
}
