using Orb.Bingo.Coins;
using Orb.Bingo.Room.RuleSet;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

public class WindowRoomInfoExplanationParameters : IWindowParameters
{
    /// <summary>The price of a card, in ten-thousandths of a coin.</summary>
    public int JoinPrice { get; set; }

    /// <summary>The room's type bits.</summary>
    public int Type { get; set; }
    public GameMode GameMode { get; set; }
}

public class WindowRoomInfoExplanationModel : ParameterizedWindowModel<WindowRoomInfoExplanationParameters>;

/// <summary>What a room offers beyond its price.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowRoomInfoExplanationController : WindowController<WindowRoomInfoExplanationView, WindowRoomInfoExplanationModel>
{
    [Inject] readonly RoomListConfig _roomListConfig = null!;

    protected override void OnApplyView(WindowRoomInfoExplanationView view) => view.ShowParts(Model.Parameters.Type,
        _roomListConfig.EnableIconExtraTime, _roomListConfig.EnableIconExtraWinner);
}

public class WindowRoomInfoExplanationView : WindowView<WindowRoomInfoExplanationModel>
{
    const int ExtraCards = 0x2, ColorBingo = 0x8, ExtraTime = 0x10, ExtraPrizes = 0x20;
    const float Width = 400, Top = 264, RowHeight = 56, Gap = 8;

    Node colorBingo = null!, extraCards = null!, extraTime = null!, extraPrizes = null!;
    Caption cost = null!;
    Still picture = null!;

    [ViewTemplate("Carousel/RoomInfo/RoomInfoExplanationDialog")]
    static Node Build()
    {
        var view = Build<WindowRoomInfoExplanationView>("", Width + 48, 300);
        var body = view.Look.Content;
        view.picture = Kit.Framed(body, "").At(0, 0, Width, 236);
        var price = Kit.Sign(body, "Cost", bolts: false).At(40, 200, Width - 80, 58);
        Kit.Text(price, "", Fonts.Strong, Hue.Sea200, Align.Left).Inside(20, 0, 140).Localize("LB_COST");
        view.cost = Kit.Caption(price, "coin", "", Fonts.Amount, Hue.SunLight, Align.Right, 36).Inside(150, 0, 18);
        Node Part(string icon, string key)
        {
            var row = Kit.Row(body, body.Children.Count, RowHeight, name: icon).At(0, 0, Width, RowHeight).Node;
            Kit.Icon(row, icon, shadow: true).Node.Dock(0, .5f, 14, 0, 38, 38);
            Kit.Text(row, "", Fonts.Strong, Hue.Ink, Align.Left).Inside(66, 0, 12).Localize(key);
            return row;
        }
        (view.colorBingo, view.extraCards) = (Part("dice", "LB_TYPE_COLOR_BINGO"), Part("card", "LB_TYPE_EXTRA_CARDS"));
        (view.extraTime, view.extraPrizes) = (Part("clock", "LB_TYPE_SPEED"), Part("trophy", "LB_TYPE_EXTRA_CHANCE"));
        return view.Node;
    }

    protected override void OnApplyModel(WindowRoomInfoExplanationModel model)
    {
        Look.Title = Text("LB_ROOM_INFO");
        picture.Framed(CardThemes.Of(model.Parameters.JoinPrice, model.Parameters.GameMode).Art);
        cost.Text = CoinsExtensions.MoneyToString(model.Parameters.JoinPrice);
    }

    /// <summary>The window is as tall as what the room has.</summary>
    public void ShowParts(int type, bool withTime, bool withPrizes)
    {
        var y = Top;
        Show(colorBingo, ColorBingo, true);
        Show(extraCards, ExtraCards, true);
        Show(extraTime, ExtraTime, withTime);
        Show(extraPrizes, ExtraPrizes, withPrizes);
        Look.Node.SizeDelta = new(Width + 48, y + 88);

        void Show(Node part, int bit, bool enabled)
        {
            part.Active = enabled && (type & bit) != 0;
            if (!part.Active) return;
            part.At(0, y + Gap, Width, RowHeight);
            y += Gap + RowHeight;
        }
    }

    [ViewSample("Carousel/RoomInfo/RoomInfoExplanationDialog")]
    static void Sample(Node node)
    {
        Show(node, new WindowRoomInfoExplanationParameters { JoinPrice = 1_000_000 });
        node.Get<WindowRoomInfoExplanationView>()!.ShowParts(ExtraCards | ExtraTime | ExtraPrizes, true, true);
    }
}
