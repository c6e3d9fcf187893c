using Orb.Bingo.Coins;
using Orb.Bingo.Filter;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

/// <summary>The room that a window offers.</summary>
public abstract class RoomOfferParameters : IWindowParameters
{
    public required IBingoRoom Room { get; init; }
    public string JoinPrice => CoinsExtensions.MoneyToString(Room.JoinPrice);
}

public class WindowHigherRoomParameters : RoomOfferParameters;

public class WindowRoomUnlockParameters : RoomOfferParameters;

public class WindowHigherRoomModel : ParameterizedWindowModel<WindowHigherRoomParameters>;

public class WindowRoomUnlockModel : ParameterizedWindowModel<WindowRoomUnlockParameters>;

/// <summary>Offers a room and joins it if the player wants.</summary>
public abstract class RoomOfferController<TView, TModel, TParameters> : WindowController<TView, TModel>
    where TView : RoomOfferView<TModel, TParameters>
    where TModel : ParameterizedWindowModel<TParameters>, new()
    where TParameters : RoomOfferParameters
{
    [Inject] readonly IBingoRoomsFilterManager _roomFilters = null!;

    protected override void OnApplyView(TView view) => view.OnPlayClick += Play;

    void Play()
    {
        _roomFilters.JoinRoom(Model.Parameters.Room, needToSwitchRoom: false, hideGlassPane: true, callBackOnFalse: true);
        Close();
    }
}

/// <summary>Invites a player who has outgrown the room.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowHigherRoomController : RoomOfferController<WindowHigherRoomView, WindowHigherRoomModel, WindowHigherRoomParameters>
{
    protected override void OnCloseView(WindowHigherRoomView view)
    {
        base.OnCloseView(view);
        // What else waits there was meant for the old room.
        if (State == WindowState.Close && Layer is { } layer) WindowManager.CloseWindows(layer);
    }
}

/// <summary>Offers the best room that a new level has opened.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowRoomUnlockController : RoomOfferController<WindowRoomUnlockView, WindowRoomUnlockModel, WindowRoomUnlockParameters>
{
    [Inject] readonly ExperienceConfig _experienceConfig = null!;

    protected override void OnApplyView(WindowRoomUnlockView view)
    {
        base.OnApplyView(view);
        view.ShowClose(_experienceConfig.EnableRoomUnlockCross);
    }
}

/// <summary>The open cabin with its price on a sign.</summary>
public abstract class RoomOfferView<TModel, TParameters> : WindowView<TModel> where TModel : ParameterizedWindowModel<TParameters>, new()
    where TParameters : RoomOfferParameters
{
    protected Label txtSubtitle = null!;
    protected Caption txtJoinPrice = null!;
    protected Button btnPlay = null!;

    public event Action? OnPlayClick;

    /// <summary>Keys of the texts: title, text below it, button.</summary>
    protected abstract (string Title, string Subtitle, string Play) Texts { get; }

    protected static T BuildOffer<T>(float height) where T : RoomOfferView<TModel, TParameters>, new()
    {
        var view = Build<T>("", 460, height, good: true);
        var body = view.Look.Content;
        var stage = Kit.Piece(body, "Stage", static (c, r) => Stage.Draw(c, r, () =>
        {
            Stage.Waves(c, r, 44);
            Cabin.Draw(c, r.MidX, r.Bottom - 36, 1.14f, Hue.Hex(0x74BFEA), Hue.Hex(0x205F99), open: true);
        }), 24, "room offer").At(0, 0, 412, 196).Node;
        var sign = Kit.Sign(stage, "Price").At(126, 164, 160, 48);
        view.txtJoinPrice = Kit.Caption(sign, "coin", "", Fonts.Amount.At(25), Hue.SunLight);
        view.txtSubtitle = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink, Align.Center).At(6, 216, 400, 48);
        view.txtSubtitle.Upright = Upright.Middle;
        view.btnPlay = Kit.Button(body, "", name: "Play").At(76, 270, 260, 56);
        return view;
    }

    protected static IBingoRoom SampleRoom
    {
        get
        {
            var room = Inert.Of<IBingoRoom>();
            room.JoinPrice = 5_000_000;
            return room;
        }
    }

    protected override void OnApplyModel(TModel model)
    {
        var texts = LocalizationManager.Instance;
        Look.Title = texts.GetTextValue(Texts.Title);
        txtSubtitle.Text = texts.GetTextValue(Texts.Subtitle);
        btnPlay.SetText(texts.GetTextValue(Texts.Play));
        txtJoinPrice.Text = model.Parameters.JoinPrice;
        btnPlay.Clicked = () => OnPlayClick?.Invoke();
    }
}

public class WindowHigherRoomView : RoomOfferView<WindowHigherRoomModel, WindowHigherRoomParameters>
{
    [ViewTemplate(BingoExperienceFactory.Folder + "HigherRoomWindow")]
    static Node Build() => BuildOffer<WindowHigherRoomView>(420).Node;

    protected override (string, string, string) Texts
        => ("LB_FORCE_OPEN_ROOM_TITLE", "LB_FORCE_OPEN_ROOM_DESC", "LB_FORCE_OPEN_ROOM_BTN_PLAY");

    [ViewSample(BingoExperienceFactory.Folder + "HigherRoomWindow")]
    static void Sample(Node node) => Show(node, new WindowHigherRoomParameters { Room = SampleRoom });
}

public class WindowRoomUnlockView : RoomOfferView<WindowRoomUnlockModel, WindowRoomUnlockParameters>
{
    Button btnLater = null!;

    [ViewTemplate(BingoExperienceFactory.Folder + "RoomUnlockWindow")]
    static Node Build()
    {
        var view = BuildOffer<WindowRoomUnlockView>(480);
        view.btnLater = Kit.Button(view.Look.Content, "", ButtonHue.Gray, name: "Later").At(76, 334, 260, 50);
        return view.Node;
    }

    protected override (string, string, string) Texts => ("LB_ROOM_UNLOCK_TITLE", "LB_ROOM_UNLOCK_SUB", "LB_ROOM_UNLOCK_BTN_PLAY");

    protected override void OnApplyModel(WindowRoomUnlockModel model)
    {
        base.OnApplyModel(model);
        btnLater.SetText(Text("LB_ROOM_UNLOCK_LATER"));
        btnLater.Clicked = CloseButtonClickHandler;
    }

    public void ShowClose(bool on)
    {
        if (CloseWindowButton != null) CloseWindowButton.Node.Active = on;
    }

    [ViewSample(BingoExperienceFactory.Folder + "RoomUnlockWindow")]
    static void Sample(Node node) => Show(node, new WindowRoomUnlockParameters { Room = SampleRoom });
}
