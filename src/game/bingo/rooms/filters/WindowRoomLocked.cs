using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Room;
using Orb.Bingo.Window;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Filter;

public class WindowRoomLockedParameters : IWindowParameters
{
    public required IBingoRoom Room { get; init; }
    public bool NeedToSwitchRoom { get; init; }
}

public class WindowRoomLockedModel : ParameterizedWindowModel<WindowRoomLockedParameters>;

/// <summary>Tells a player whose level a room is not for.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowRoomLockedController : WindowController<WindowRoomLockedView, WindowRoomLockedModel>
{
    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly ICurrentUserExperienceRoomManager _currentUserExperienceRoomManager = null!;

    protected override void OnApplyView(WindowRoomLockedView view)
    {
        var (room, level) = (Model.Parameters.Room, _currentUserExperienceManager.GetLevelExperienceData().Level);
        var (lowest, highest) = (_currentUserExperienceRoomManager.GetRoomMinLevel(room.JoinPrice, room.MinLevel),
            _currentUserExperienceRoomManager.GetRoomMaxLevel(room.JoinPrice, room.MaxLevel));
        view.Explain(level, lowest, highest, CoinsExtensions.MoneyToString(room.JoinPrice), Model.Parameters.NeedToSwitchRoom);
    }
}

public class WindowRoomLockedView : WindowView<WindowRoomLockedModel>
{
    Node picture = null!;
    Label about = null!;

    [ViewTemplate("dialogs/roomLocked/DialogRoomLocked")]
    static Node Build()
    {
        var view = Build<WindowRoomLockedView>("", 460, 300, close: false);
        var body = view.Look.Content;
        view.picture = Kit.Art(body, "puffin").Node;
        view.about = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink);
        view.about.Upright = Upright.Middle;
        view.CloseWindowButton = Kit.Button(body, "");
        return view.Node;
    }

    /// <param name="switched">Another room is opened instead.</param>
    public void Explain(int level, int lowest, int highest, string price, bool switched)
    {
        var reason = level < lowest ? Text("LB_INFO_TEXT_BLOCK_ROOM").Replace("<level>", $"{lowest}").Replace("<price>", price)
            : highest >= 1 && level > highest ? Text("LB_INFO_TEXT_LEVELS_BLOCK_ROOM").Replace("<level_from>", $"{lowest}")
                .Replace("<level_to>", $"{highest}").Replace("<price>", price)
            : Text("LB_ROOM_LOCKED");
        about.Text = switched ? $"{reason} {Text("LB_YOU_WILL_BE_SWITCHED")}" : reason;
        Look.Title = Text("LB_LOCKED");
        CloseWindowButton!.SetText(Text("LB_OK"));
        MessageLayout.Arrange(Look, picture, about, [CloseWindowButton!]);
    }

    [ViewSample("dialogs/roomLocked/DialogRoomLocked")]
    static void Sample(Node view)
    {
        Show(view);
        view.Get<WindowRoomLockedView>()!.Explain(5, 10, 0, "1,000", switched: false);
    }
}
