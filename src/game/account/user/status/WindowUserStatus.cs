using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.CurrentUser.Status.Mobile;

/// <summary>The player chooses how he wants to be seen.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowUserStatusController : WindowController<WindowUserStatusView, WindowUserStatusModel>
{
    [Inject] readonly ICurrentUserStatusManager _currentUserStatusManager = null!;

    protected override void OnApplyView(WindowUserStatusView view)
    {
        view.InitStatus(_currentUserStatusManager.GetCurrentUserPersonalStatus());
        view.OnOnlineToggle += OnOnline;
        view.OnAwayToggle += OnAway;
        view.OnBusyToggle += OnBusy;
        view.OnInvisibleToggle += OnInvisible;
    }

    void OnOnline(bool on) => Choose(on, Protocol.STATUS_FREE);
    void OnAway(bool on) => Choose(on, Protocol.STATUS_AWAY);
    void OnBusy(bool on) => Choose(on, Protocol.STATUS_BUSY);
    void OnInvisible(bool on) => Choose(on, Protocol.STATUS_INVISIBLE);

    void Choose(bool on, int status)
    {
        if (!on) return;
        _currentUserStatusManager.SetCurrentUserPersonalStatus(status);
        Close();
    }
}

public class WindowUserStatusModel : WindowModel;

public class WindowUserStatusView : WindowView<WindowUserStatusModel>
{
    const float RowHeight = 52, Step = 58;

    Toggle online = null!, away = null!, busy = null!, invisible = null!;

    public event Action<bool>? OnOnlineToggle, OnAwayToggle, OnBusyToggle, OnInvisibleToggle;

    [ViewTemplate("ChatPlayerStatus")]
    static Node Build()
    {
        var view = Build<WindowUserStatusView>("", 380, 318);
        var group = view.Look.Content.Add<ToggleGroup>();
        group.AllowOff = true;
        view.online = Row(view, group, 0, "LB_TRAY_PERSONAL_STATUS_NORMAL", Hue.Leaf);
        view.away = Row(view, group, 1, "LB_TRAY_PERSONAL_STATUS_AWAY", Hue.Sun);
        view.busy = Row(view, group, 2, "LB_TRAY_PERSONAL_STATUS_BUSY", Hue.Coral);
        view.invisible = Row(view, group, 3, "LB_TRAY_PERSONAL_STATUS_INVISIBLE", Hue.Hex(0x9DB0B8));
        return view.Node;
    }

    static Toggle Row(WindowUserStatusView view, ToggleGroup group, int index, string text, SKColor colour)
    {
        var ground = Kit.Piece(view.Look.Content, text, static (_, _) => { }).At(0, 2 + index * Step, 332, RowHeight);
        ground.HitTarget = true;
        Kit.Piece(ground.Node, "Dot", (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 10, Hue.Sea900);
            c.Disc(r.MidX, r.MidY, 8, colour);
        }, 0, ("status", colour)).Centred(30, RowHeight / 2, 22);
        Kit.Text(ground.Node, "", Fonts.Strong.At(18), Hue.Ink, Align.Left).Inside(54, 0, 56).Localize(text);
        var check = Kit.Icon(ground.Node, "check");
        check.Node.Dock(1, .5f, -14, 0, 28, 28);
        var toggle = ground.Node.Add<Toggle>();
        toggle.Group = group;
        toggle.LooksChanged += Light;
        Light(toggle);
        return toggle;

        void Light(Selectable control)
        {
            var (lit, on) = (control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected, toggle.On);
            ground.Show((c, r) => Orb.Game.Kit.Recipes.Panel.Row(c, r, lit, false, on), 8, ("status row", lit, on));
            check.Node.Active = on;
        }
    }

    protected override void OnApplyModel(WindowUserStatusModel model)
    {
        Look.Title = Text("LB_STATUS");
        Tell(online, on => OnOnlineToggle?.Invoke(on));
        Tell(away, on => OnAwayToggle?.Invoke(on));
        Tell(busy, on => OnBusyToggle?.Invoke(on));
        Tell(invisible, on => OnInvisibleToggle?.Invoke(on));
    }

    void Tell(Toggle toggle, Action<bool> changed) => toggle.Changed += on =>
    {
        if (on || toggle.Group!.AnyOn)
        {
            changed(on);
            return;
        }
        // The player has chosen what he is already.
        toggle.SetWithoutEvent(true);
        InitiateWindowClosing();
    };

    public void InitStatus(int status)
    {
        foreach (var (toggle, value) in new[]
            {
                (online, Protocol.STATUS_FREE), (away, Protocol.STATUS_AWAY), (busy, Protocol.STATUS_BUSY),
                (invisible, Protocol.STATUS_INVISIBLE)
            })
            toggle.SetWithoutEvent(status == value);
    }

    [ViewSample("ChatPlayerStatus")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowUserStatusView>()!.InitStatus(Protocol.STATUS_AWAY);
    }
}

public class CurrentUserStatusInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CurrentUserStatusManagerMobile>();
        Container.BindWindow<WindowUserStatusController>("ChatPlayerStatus");
        Container.Bind<AfkStatusManager>();
    }
}
