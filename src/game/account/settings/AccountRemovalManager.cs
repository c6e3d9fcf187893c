using Orb.Common.AccountSettings;

namespace Orb.Framework.Users.AccountRemoval;

public enum RemovalResult { Succeeded = 0, Failed = 1, Canceled = 2 }

/// <summary>Ends the player's account, if he really wants it.</summary>
public interface IAccountRemovalManager
{
    Task<RemovalResult> StartAccountRemovalFlow();
}

public class AccountRemovalManager(UsersProxy _usersProxy, AccountDialogs _dialogs) : IAccountRemovalManager
{
    public async Task<RemovalResult> StartAccountRemovalFlow()
    {
        if (!await _dialogs.Confirm("LB_ACCOUNT_REMOVAL_CONFIRM_1", "LB_YES", "LB_NO")) return RemovalResult.Canceled;
        if (!await _dialogs.Confirm("LB_ACCOUNT_REMOVAL_CONFIRM_2", "LB_ACCOUNT_REMOVAL_DELETE", "LB_CANCEL"))
            return RemovalResult.Canceled;
        var outcome = await _dialogs.Wait(_usersProxy.CancelAccount());
        await _dialogs.Tell(_dialogs.Text(outcome.Success ? "LB_ACCOUNT_REMOVAL_COMPLETE" : "LB_ACCOUNT_REMOVAL_FAILED"));
        return outcome.Success ? RemovalResult.Succeeded : RemovalResult.Failed;
    }
}
