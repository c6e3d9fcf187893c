using Orb.Bingo.CurrentUser;
using Orb.Bingo.IAP;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.Tutorial.Old;
using Orb.Framework.Core.Signals;

// In a web page the game hands some steps to the page: it opens the windows, follows the links, and takes the money.
namespace Orb.Common.MakeWish.Web
{
    public class MakeWishManagerWeb(IJavascriptRequestManager requestManager, MakeWishConfig config) : IMakeWishManagerBase
    {
        public void ShowWindow() => requestManager.CallJsFunction(config.MakeWishOpenJs);
        public void Dispose() { }
    }
}

namespace Orb.Common.CompleteProfile.Web
{
    public class CompleteProfileManagerWeb(
        CurrentUserProxy proxy,
        CompleteProfileConfig config,
        Orb.Bingo.Game.IInvitations invitations,
        ITutorialManager tutorials,
        IJavascriptRequestManager requestManager) : CompleteProfileManagerBase(proxy, config, invitations)
    {
        public override void ShowCompleteProfile(bool isEvent, bool openOnTop, bool skipMainParamCheck)
        {
            if (tutorials.CurrentTutorial == null && (Config.EnableCompleteProfile || skipMainParamCheck))
                requestManager.CallJsFunction(Config.CompleteProfileOpenJs);
        }

        public override void ShowVerifyEmail(string? template, long id)
            => requestManager.CallJsFunction(Config.EmailVerificationOpenJs.Replace("<rewardId>", id.ToString()));
    }
}

namespace Orb.Common.Url.Web
{
    public class UrlManagerWeb(IJavascriptRequestManager requestManager) : IUrlManager
    {
        public void OpenURL(string url) => requestManager.InvokeOpenWindow(url);
    }
}

namespace Orb.Common.WheelOfFortune.Web
{
    /// <summary>The page sells the spins, and the server tells of them.</summary>
    public class WheelOfFortuneAdapterWeb(ISignalSender signalSender, IJavascriptRequestManager requestManager, IIAPManagerWeb iapManager)
        : WheelOfFortuneAdapterBase(signalSender, iapManager)
    {
        public override void BuySpin(string wheelName)
        {
            if (GetProductByWheelName(wheelName) is not { } product) return;
            base.BuySpin(wheelName);
            requestManager.CallJsFunction($"Orb.Shop.buyProduct({PageScript.Text(product.ProductId)});");
        }
    }
}
