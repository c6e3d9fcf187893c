using Orb.Bingo.Collections;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Common.GlobalEvent;
using Orb.Framework.Configs.Configs;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Dialog;

public enum LogType { DialogShare = 0 }

public enum DialogType { GoldenBall = 0, Collection = 1, CollectionItem = 2, GlobalMissionPrize = 3, Win = 4 }

public class WindowShareParameters : IWindowParameters
{
    public DialogType DialogType { get; set; }

    /// <summary>Of the collection or its item.</summary>
    public int Id { get; set; }
    public int PrizeType { get; set; }

    /// <summary>How much of the event's currency was won.</summary>
    public string? CountText { get; set; }

    /// <summary>What was won in the round, as its result numbers it.</summary>
    public int Type { get; set; }

    /// <summary>The results of the round stand below it.</summary>
    public bool OverResults { get; set; }
}

public class ShareConfig : Config
{
    [Config(Name = "ENABLE_DIALOG_WIN")]
    public bool EnableWinDialog { get; set; }
}

public class WindowShareModel : ParameterizedWindowModel<WindowShareParameters>;

/// <summary>Congratulates the player on a golden ball, a win, something collected, or a prize of the event.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowShareController : WindowController<WindowShareView, WindowShareModel>
{
    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly IGlobalEventManager _globalEventManager = null!;
    [Inject] readonly IBallsTubeFactory _ballsTubeFactory = null!;
    [Inject] readonly ShareConfig _shareConfig = null!;

    protected override void OnApplyView(WindowShareView view)
    {
        var parameters = Model.Parameters;
        OrbLog.Log(LogType.DialogShare, "Show {0} {1}", parameters.DialogType,
            parameters.DialogType == DialogType.Win ? parameters.Type : parameters.Id);
        switch (parameters.DialogType)
        {
            case DialogType.GoldenBall:
                view.ShowGoldenBall();
                ShowThemeOf(view).ReportFailure();
                break;
            case DialogType.Collection:
                view.ShowFind("LB_COLLECTION_COMPLETED",
                    image => _collectionsManager.ApplyCollectionImage(image, parameters.Id, CollectionsIconSize.BigIcon)); break;
            case DialogType.CollectionItem:
                view.ShowFind("LB_YOU_HAVE_FOUND_A_COLLECTION_ITEM",
                    image => _collectionsManager.ApplyItemImage(image, parameters.Id, CollectionsIconSize.BigIcon)); break;
            case DialogType.GlobalMissionPrize:
                view.ShowPrize(null);
                _globalEventManager.GlobalEventFactory?.GetEventCurrencySprite(view.ShowPrize);
                break;
            case DialogType.Win when _shareConfig.EnableWinDialog: view.ShowWin(parameters.Type); break;
            default: Close(); break;
        }
    }

    /// <summary>An event's golden ball is the same here as in the tube.</summary>
    async Task ShowThemeOf(WindowShareView view)
    {
        var picture = await _ballsTubeFactory.GetBallSprite(0);
        if (view.Exists()) view.SetGoldenBall(picture);
    }
}

public class WindowShareInstaller : Installer
{
    public override void InstallBindings() => Container.BindWindow<WindowShareController>("dialogs/share/WindowShare");
}
