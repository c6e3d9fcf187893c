using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser;

/// <summary>An amount of one player.</summary>
public abstract class PlayerAmountSync : Message, IPlayerRatingSync
{
    public int UserId;
    protected long Amount;

    internal long Value => Amount;
    public override void Clear() => (UserId, Amount) = (0, 0);

    public void Take(SPlayerList.Entry player) => (UserId, Amount) = (player.uid, Of(player));
    public void Take(SUpdatePlayerRating rating) => (UserId, Amount) = (rating.uid, Of(rating));

    protected abstract long Of(SPlayerList.Entry player);
    protected abstract long Of(SUpdatePlayerRating rating);
}

/// <summary>Keeps one amount of the current player.</summary>
public abstract class CurrentUserBalance<TMessage> : IClearable, IDisposable where TMessage : PlayerAmountSync
{
    const long Unknown = -1;

    readonly ICurrentUserManager _currentUserManager;
    readonly IMessageSubscriber _messageSubscriber;

    protected CurrentUserBalance(ICurrentUserManager currentUserManager, IMessageSubscriber messageSubscriber)
    {
        (_currentUserManager, _messageSubscriber) = (currentUserManager, messageSubscriber);
        _messageSubscriber.Subscribe<TMessage>(Take);
    }

    protected long Amount { get; private set; } = Unknown;

    public void SetBalance(long amount)
    {
        Amount = amount;
        RaiseChanged(amount);
    }

    protected abstract void RaiseChanged(long amount);

    public void Clear() => Amount = Unknown;
    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void Take(TMessage message)
    {
        if (message.UserId == _currentUserManager.Id && message.Value != Amount) SetBalance(message.Value);
    }
}
