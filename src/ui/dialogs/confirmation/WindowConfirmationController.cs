using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Confirmation;

/// <summary>The game's one window for notices and questions.</summary>
[WindowLayer(WindowLayer.Tooltip)]
public class WindowConfirmationController : WindowController<WindowConfirmationView, WindowConfirmationModel>
{
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(WindowConfirmationView view)
    {
        view.CloseEvent += Close;
        if (Model.Parameters.Buttons is not { Count: > 0 })
            Model.Parameters.Buttons = [new() { Label = _localizationManager.GetTextValue("LB_OK") }];
    }
}

public class WindowConfirmationModel : ParameterizedWindowModel<WindowConfirmationParameters>;

public class WindowConfirmationInstaller : Installer
{
    public override void InstallBindings() => Container.BindWindow<WindowConfirmationController>("OverlayPanel");
}
