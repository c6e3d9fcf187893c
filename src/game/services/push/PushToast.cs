using Orb.Bingo.Toast;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Common.Push;

/// <param name="opened">Told which button was pressed; none when the notice itself was.</param>
public class PushToastOpenData(ReceivedPush push, Action<PushButton?> opened) : ToastOpenData(toast =>
{
    opened(null);
    toast.Close();
})
{
    public ReceivedPush Push => push;
    public void Press() => opened(push.buttons[0]);
}

public class PushToastView : ToastView<ToastModel<PushToastOpenData>, PushToastOpenData>;

public class PushToastController : ToastController<PushToastView, ToastModel<PushToastOpenData>, PushToastOpenData>
{
    const float Seconds = 10;

    protected override void OnApplyView(PushToastView view)
    {
        var push = Model.OpenData.Push;
        (Model.TitleText.Value, Model.DescriptionText.Value) = (push.title, push.body);
        Model.Icon.Value = Pictures.Get("icons/bell");
        Model.GreenButtonEnabled.Value = push.buttons.Count > 0;
        if (push.buttons.Count > 0) Model.GreenButtonText.Value = push.buttons[0].text;
        Model.RedButtonEnabled.Value = false;
        Model.LifeTime = Seconds;
        base.OnApplyView(view);
    }

    protected override void ButtonGreenClick()
    {
        base.ButtonGreenClick();
        Model.OpenData.Press();
        Close();
    }
}
