using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.Missions.Core.UI;

/// <summary>What it costs to give a mission up.</summary>
public interface IMissionsShopManager
{
    bool TryGetSkipMissionPrice(IMissionGroupData? group, out long currency, out long price);
}

/// <summary>It is free.</summary>
public class MissionsShopManager : IMissionsShopManager
{
    public bool TryGetSkipMissionPrice(IMissionGroupData? group, out long currency, out long price)
    {
        (currency, price) = (0, 0);
        return false;
    }
}

public interface IGiveUpPopupController
{
    bool HasGivenUpMission { get; }
}

public class GiveUpPopupParameters : IWindowParameters
{
    public required IMissionData MissionData { get; init; }
}

public class GiveUpPopupModel : ParameterizedWindowModel<GiveUpPopupParameters>;

/// <summary>Asks whether a mission is really to go.</summary>
[WindowLayer(WindowLayer.Dialog)]
public abstract class GiveUpPopupController<TService, TServiceModel> : WindowController<GiveUpPopupView, GiveUpPopupModel>,
    IGiveUpPopupController
    where TService : class, IMissionService where TServiceModel : class, IMissionServiceModel
{
    [Inject] readonly TService _service = null!;
    [Inject] readonly TServiceModel _serviceModel = null!;
    [Inject] readonly IMissionsShopManager _shopManager = null!;

    public bool HasGivenUpMission { get; private set; }

    protected override void OnApplyView(GiveUpPopupView view)
    {
        view.ConfirmButtonClickEvent += Confirm;
        var group = _serviceModel.MissionGroupDataList.Find(g => g.MissionDataList.Contains(Model.Parameters.MissionData));
        view.SetPrice(_shopManager.TryGetSkipMissionPrice(group, out _, out var price) ? price : null);
    }

    void Confirm()
    {
        HasGivenUpMission = true;
        _service.DeleteMission(Model.Parameters.MissionData);
        Close();
    }
}

public class GiveUpPopupView : WindowView<GiveUpPopupModel>
{
    const float Width = 396;

    Caption price = null!;
    Button confirm = null!;

    public event Action? ConfirmButtonClickEvent;

    [ViewTemplate("Missions/GiveUpPopup")]
    static Node Build()
    {
        var view = Build<GiveUpPopupView>("", Width + 48, 300, close: false);
        var body = view.Look.Content;
        Kit.Art(body, "puffin", name: "Host").At(0, 0, 100, 133);
        var words = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink).At(116, 6, Width - 116, 90);
        words.Upright = Upright.Middle;
        words.Localize("LB_MISSION_GIVE_UP_TEXT");
        view.price = Kit.Caption(body, "coin", "", Fonts.Amount.At(24), Hue.Ink, Align.Left, name: "Price").At(116, 100, Width - 116, 32);
        view.confirm = Kit.Button(body, "", ButtonHue.Red, name: "GiveUp");
        view.confirm.Node.Dock(0, 0, 0, -2, 192, 54);
        view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Blue, name: "Keep");
        view.CloseWindowButton.Node.Dock(1, 0, 0, -2, 192, 54);
        return view.Node;
    }

    protected override void OnApplyModel(GiveUpPopupModel model)
    {
        Look.Title = Text("LB_MISSION_GIVE_UP_TITLE");
        confirm.SetText(Text("LB_MISSION_GIVE_UP_BUTTON"));
        CloseWindowButton!.SetText(Text("LB_MISSION_KEEP_BUTTON"));
        confirm.Clicked = () => ConfirmButtonClickEvent?.Invoke();
    }

    /// <summary>Null is free.</summary>
    public void SetPrice(long? amount) => (price.Text, price.Node.Active) = (amount?.ToString() ?? "", amount != null);

    [ViewSample("Missions/GiveUpPopup")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<GiveUpPopupView>()!.SetPrice(null);
    }
}
