using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.Room;
using Orb.Bingo.Window;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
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
public class WindowRoomLockedController : WindowController<WindowRoomLockedView, WindowRoomLockedModel>;

public class WindowRoomLockedView : WindowView<WindowRoomLockedModel>
{
    [Inject] readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
    [Inject] readonly ICurrentUserExperienceRoomManager _currentUserExperienceRoomManager = null!;

    Node picture = null!;
    Label about = null!;
    Button button = null!;

    [ViewTemplate("dialogs/roomLocked/DialogRoomLocked")]
    static Node Build()
    {
        var view = Build<WindowRoomLockedView>("", 460, 300);
        var body = view.Look.Content;
        view.picture = Kit.Art(body, "puffin").Node;
        view.about = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink);
        (view.about.Rich, view.about.Upright) = (true, Upright.Middle);
        view.button = Kit.Button(body, "");
        return view.Node;
    }

    protected override void OnApplyModel(WindowRoomLockedModel model) => button.Clicked += InitiateWindowClosing;

    protected override void OnStartEvent()
    {
        var (room, level) = (Model.Parameters.Room, _currentUserExperienceManager.GetLevelExperienceData().Level);
        var (lowest, highest) = (_currentUserExperienceRoomManager.GetRoomMinLevel(room.JoinPrice, room.MinLevel), _currentUserExperienceRoomManager.GetRoomMaxLevel(room.JoinPrice, room.MaxLevel));
        Show(Text(level, lowest, highest, CoinsExtensions.MoneyToString(room.JoinPrice)) + (Model.Parameters.NeedToSwitchRoom ? " " + Get("LB_YOU_WILL_BE_SWITCHED") : ""));
    }

    static string Text(int level, int lowest, int highest, string price) =>
        level < lowest ? Get("LB_INFO_TEXT_BLOCK_ROOM").Replace("<level>", $"{lowest}").Replace("<price>", price)
        : highest >= 1 && level > highest ? Get("LB_INFO_TEXT_LEVELS_BLOCK_ROOM").Replace("<level_from>", $"{lowest}").Replace("<level_to>", $"{highest}").Replace("<price>", price)
        : Get("LB_ROOM_LOCKED");

    static string Get(string key) => LocalizationManager.Instance.GetTextValue(key);

    void Show(string text)
    {
        Look.Title = Get("LB_LOCKED");
        about.Text = text;
        button.SetText(Get("LB_OK"));
        MessageLayout.Arrange(Look, picture, about, [button]);
    }

    [ViewSample("dialogs/roomLocked/DialogRoomLocked")]
    static void Sample(Node view) => view.Get<WindowRoomLockedView>()!.Show(Text(5, 10, 0, "1,000"));
}
