using Orb.Framework.Clearable;

namespace Orb.Bingo.CurrentUser.NestedBuckets;

/// <summary>The trials in which the player takes part.</summary>
public interface ICurrentUserNestedBucketsManager : IClearable, IDisposable
{
    /// <summary>Null until somebody has signed in.</summary>
    List<long>? UserNestedBuckets { get; }
}

public class CurrentUserNestedBucketsManager : ICurrentUserNestedBucketsManager
{
    readonly IMessageSubscriber _messageSubscriber;

    public CurrentUserNestedBucketsManager(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        _messageSubscriber.Subscribe<LoginOkSync>(Take);
    }

    public List<long>? UserNestedBuckets { get; private set; }

    public void Clear() => UserNestedBuckets = null;
    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    void Take(LoginOkSync message) => UserNestedBuckets = message.UserNestedBuckets;
}

public class LoginOkSync : Message, IMessageSync
{
    public int UserId;
    public List<long>? UserNestedBuckets;
}

public class SLoginOkSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
{
    protected override void Fill(LoginOkSync to, SLoginOK from)
        => (to.UserId, to.UserNestedBuckets) = (from.uid, [.. from.userNestedBuckets ?? []]);
}

public class CurrentUserNestedBucketsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserNestedBucketsManager>();
}
