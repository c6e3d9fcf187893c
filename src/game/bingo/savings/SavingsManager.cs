using Orb.Framework.Clearable;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Savings
{
    public class SavingsManager : ISavingsManager, IClearable
    {
        readonly IMessageSubscriber _messageSubscriber;

        [Inject] readonly IMessageNotifySender _messageNotifySender = null!;

        public SavingsManager(IMessageSubscriber messageSubscriber)
        {
            _messageSubscriber = messageSubscriber;
            messageSubscriber.Subscribe<SSavingsBalanceSync>(OnSavingsBalance);
        }

        public event Action<long>? SavingDepositUpdated;
        public long SavingBalance { get; private set; }

        public void SetPlayBalance(long balance)
        {
            var message = _messageNotifySender.GetMessage<CSetPlayBalanceNotify>();
            message.Balance = balance;
            _messageNotifySender.Send(message);
        }

        public void Clear() => SavingBalance = 0;
        public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

        void OnSavingsBalance(SSavingsBalanceSync m)
        {
            SavingBalance = m.Balance;
            SavingDepositUpdated?.Invoke(m.Balance);
        }
    }

    /// <summary>What the player has saved.</summary>
    public class SSavingsBalanceSync : Message, IMessageSync
    {
        public long Balance;
    }

    public class SSavingsBalanceSyncHandler() : PlatformSyncHandler<SSavingsBalanceSync, Msg.LongM>(Protocol.S_SAVINGS_BALANCE)
    {
        protected override void Fill(SSavingsBalanceSync to, Msg.LongM from) => to.Balance = from.Value;
    }

    /// <summary>What he wants to play with.</summary>
    public class CSetPlayBalanceNotify : Message, IMessageNotify
    {
        public long Balance;
    }

    public class CSetPlayBalanceNotifyHandler() : PlatformNotifyHandler<CSetPlayBalanceNotify, Msg.LongM>(Protocol.C_SET_PLAY_BALANCE)
    {
        protected override void Fill(Msg.LongM to, CSetPlayBalanceNotify from) => to.Value = from.Balance;
    }

    public class SavingsInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<Mobile.SavingsManagerMobile>();
            Container.BindWindow<Mobile.WindowSavingWalletController>("Profile/SavingWalletView");
        }
    }
}

namespace Orb.Bingo.Savings.Mobile
{
    public class SavingsManagerMobile(IMessageSubscriber messageSubscriber) : SavingsManager(messageSubscriber), ISavingsManagerMobile
    {
        [Inject] readonly IWindowManager _windowManager = null!;

        public void ShowSavingDialog() => _windowManager.Open<WindowSavingWalletController>();
    }
}
