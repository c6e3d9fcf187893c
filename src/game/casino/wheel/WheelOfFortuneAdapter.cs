using Orb.Bingo.IAP;
using Orb.Common.Client;
using Orb.Common.Promotions;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Purchasing.Core.Products;

namespace Orb.Common.WheelOfFortune
{
    /// <summary>A spin is about to be bought.</summary>
    public class OpenWheelOfFortuneShopSignal : Signal
    {
        public string WheelName { get; set; } = "";
    }

    /// <summary>What the wheels ask of the game server and of the store.</summary>
    public interface IWheelOfFortuneAdapter
    {
        /// <summary>The player has paid. His spins come with the server's next report.</summary>
        event Action? PurchaseCompleted;
        bool IsBuyingWheel { get; set; }

        void Update(bool isReconnecting);
        void BuySpin(string wheelName);
        void SpinWheel(long wheelId, bool isDoubleOrNothingSpin);
        void SpinFinished(string wheelName, long spinId);
        OrbaltProduct? GetProductByWheelName(string wheelName);
    }

    public class WheelOfFortuneAdapterBase(ISignalSender signalSender, IIAPManagerBase iapManager) : IWheelOfFortuneAdapter
    {
        protected readonly ISignalSender _signalSender = signalSender;
        protected readonly IIAPManagerBase _IAPManager = iapManager;

        public event Action? PurchaseCompleted;
        public bool IsBuyingWheel { get; set; }

        protected void InvokePurchaseComplete() => PurchaseCompleted?.Invoke();

        public virtual void Update(bool isReconnecting) => Env.GetClient().AddMsg(new CWheelOfFortuneReqSettings());

        public virtual void BuySpin(string wheelName)
        {
            var signal = _signalSender.GetSignal<OpenWheelOfFortuneShopSignal>();
            signal.WheelName = wheelName;
            _signalSender.Send(signal);
        }

        public virtual void SpinWheel(long wheelId, bool isDoubleOrNothingSpin)
            => Env.GetClient().AddMsg(new CWOFSpin(wheelId, isDoubleOrNothingSpin));

        public virtual void SpinFinished(string wheelName, long spinId) => Env.GetClient().AddMsg(new CWOFSpinFinished(wheelName, spinId));

        public virtual OrbaltProduct? GetProductByWheelName(string wheelName)
            => _IAPManager.Products.FirstOrDefault(p => p.Type == OrbaltPurchaseType.WheelOfFortune && p.WheelTypeRaw == wheelName);
    }
}

namespace Orb.Common.WheelOfFortune.Mobile
{
    /// <summary>Buys spins in the store.</summary>
    public class WheelOfFortuneAdapterMobile(ISignalSender signalSender, IIAPManagerMobile iapManager)
        : WheelOfFortuneAdapterBase(signalSender, iapManager)
    {
        public override void BuySpin(string wheelName)
        {
            if (GetProductByWheelName(wheelName) is not { } product) return;
            // The last purchase may never have heard how it ended.
            End();
            IsBuyingWheel = true;
            iapManager.PurchaseCompleted += OnCompleted;
            iapManager.PurchaseFailed += OnFailed;
            base.BuySpin(wheelName);
            iapManager.Purchase(product.ProductId, promotionId: -1, triggeredByShop: false);
        }

        void OnCompleted(OrbaltProduct product, Promotion? promotion)
        {
            End();
            InvokePurchaseComplete();
        }

        void OnFailed(IProduct? product, string reason) => End();

        void End()
        {
            IsBuyingWheel = false;
            iapManager.PurchaseCompleted -= OnCompleted;
            iapManager.PurchaseFailed -= OnFailed;
        }
    }
}
