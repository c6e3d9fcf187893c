namespace Orb.Common.Guest.Registration
{
    /// <summary>Makes an account of one's own out of a guest's.</summary>
    public class CGuestRegisterNotify : Message, IMessageNotify
    {
        public string? NewName, Email, Password, IngameComParam, IngameComPostfix;
        public sbyte Gender;
        public bool Newsletter;

        public override void Clear()
        {
            NewName = null;
            Email = null;
            Password = null;
            IngameComParam = null;
            IngameComPostfix = null;
            Gender = 0;
            Newsletter = false;
        }
    }

    public class CGuestRegisterNotifyHandler() : PlatformNotifyHandler<CGuestRegisterNotify, CGuestRegister>(Protocol.C_GUEST_REGISTER)
    {
        protected override void Fill(CGuestRegister to, CGuestRegisterNotify from)
        {
            to.newName = from.NewName;
            to.email = from.Email;
            to.password = from.Password;
            to.ingamecomParam = from.IngameComParam;
            to.ingamecomPostfix = from.IngameComPostfix;
            to.gender = from.Gender;
            to.newsletter = from.Newsletter;
        }
    }

    /// <summary>The answer to a guest who wants an account of his own.</summary>
    public class GuestRegisterResultSync : Message, IMessageSync
    {
        public bool Success, Retry;
        public string? EncryptedPassword, ErrorMessage;

        public override void Clear()
        {
            Success = false;
            Retry = false;
            EncryptedPassword = null;
            ErrorMessage = null;
        }
    }

    public class SGuestRegisterResultHandler()
        : PlatformSyncHandler<GuestRegisterResultSync, SGuestRegisterResult>(Protocol.S_GUEST_REGISTER_RESULT)
    {
        protected override void Fill(GuestRegisterResultSync to, SGuestRegisterResult from)
        {
            to.Success = from.success;
            to.EncryptedPassword = from.encryptedPassword;
            to.Retry = from.retry;
            to.ErrorMessage = from.errorMessage;
        }
    }
}

namespace Orb.Common.Facebook
{
    /// <summary>Makes an account for an identity from elsewhere.</summary>
    public class CFacebookRegisterNotify : Message, IMessageNotify
    {
        public string? NewUserName, AccessToken, IngameComParam, IngameComPostfix, InviteRequestIds;
        public bool Logout;
        public sbyte Age;

        public override void Clear()
        {
            NewUserName = null;
            AccessToken = null;
            IngameComParam = null;
            IngameComPostfix = null;
            InviteRequestIds = null;
            Logout = false;
            Age = 0;
        }
    }

    public class FacebookRegisterNotifyHandler()
        : PlatformNotifyHandler<CFacebookRegisterNotify, CFacebookRegister>(Protocol.C_FACEBOOK_REGISTER)
    {
        protected override void Fill(CFacebookRegister to, CFacebookRegisterNotify from)
        {
            to.newUserName = from.NewUserName;
            to.accessToken = from.AccessToken;
            to.ingamecomParam = from.IngameComParam;
            to.ingamecomPostfix = from.IngameComPostfix;
            to.logout = from.Logout;
            to.age = from.Age;
            to.inviteRequestIds = from.InviteRequestIds;
        }
    }
}
