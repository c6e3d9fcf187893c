using Orb.Bingo.Javascript.Request.Mobile;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.GiveAway.Mobile
{
    public interface IGiveAwayManagerMobile;

    /// <summary>
    /// Tells the player that the operator has drawn his name. The server says it with a call that a hosting page would run.
    /// </summary>
    public class GiveAwayManagerMobile : IGiveAwayManagerMobile
    {
        const string OpenDialog = "Orb.GiveAway.Overlay.openDialog";

        readonly IWindowManager _windowManager;

        public GiveAwayManagerMobile(IMessageSubscriber messages, IWindowManager windowManager)
        {
            _windowManager = windowManager;
            messages.Subscribe<CallJavascriptSyncMobile>(OnCall);
        }

        void OnCall(CallJavascriptSyncMobile call)
        {
            if (call.MethodName != OpenDialog) return;
            string Value(string name) => call.Parameters?.GetValueOrDefault(name) ?? "";
            // What comes is the address of a picture on the operator's pages; its name is known here, too.
            var image = Value("prizeImage").Split('/', '\\')[^1].Replace(".png", "");
            OrbLog.Log(LogType.GiveAway, "PrizeImage = {0}", image);
            _windowManager.Open<WindowGiveAwayController>(new WindowGiveAwayParameters
            { TopMessage = Value("topMessage"), PrizeText = Value("prizeText"), PrizeImage = image });
        }
    }
}

namespace Orb.Bingo.GiveAway
{
    public enum LogType { GiveAway = 0 }

    public class GiveAwayInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.BindWindow<WindowGiveAwayController>("dialog_giveAway");
            Container.Bind<Mobile.GiveAwayManagerMobile>();
        }
    }
}
