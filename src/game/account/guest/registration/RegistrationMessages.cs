namespace Orb.Common.Guest.Registration
{
    /// <summary>Makes an account of one's own out of a guest's.</summary>
    public class CGuestRegisterNotify : Message, IMessageNotify
    {
        public string? NewName, Email, Password, IngameComParam, IngameComPostfix;
        public sbyte Gender;
        public bool Newsletter;

        public override void Clear() => (NewName, Email, Password, IngameComParam, IngameComPostfix, Gender, Newsletter) =
            (null, null, null, null, null, 0, false);
    }

    public class CGuestRegisterNotifyHandler() : PlatformNotifyHandler<CGuestRegisterNotify, CGuestRegister>(Protocol.C_GUEST_REGISTER)
    {
        protected override void Fill(CGuestRegister to, CGuestRegisterNotify from) =>
            (to.newName, to.email, to.password, to.ingamecomParam, to.ingamecomPostfix, to.gender, to.newsletter) =
            (from.NewName, from.Email, from.Password, from.IngameComParam, from.IngameComPostfix, from.Gender, from.Newsletter);
    }

    /// <summary>The answer to a guest who wants an account of his own.</summary>
    public class GuestRegisterResultSync : Message, IMessageSync
    {
        public bool Success, Retry;
        public string? EncryptedPassword, ErrorMessage;

        public override void Clear() => (Success, Retry, EncryptedPassword, ErrorMessage) = (false, false, null, null);
    }

    public class SGuestRegisterResultHandler()
        : PlatformSyncHandler<GuestRegisterResultSync, SGuestRegisterResult>(Protocol.S_GUEST_REGISTER_RESULT)
    {
        protected override void Fill(GuestRegisterResultSync to, SGuestRegisterResult from) =>
            (to.Success, to.EncryptedPassword, to.Retry, to.ErrorMessage) =
            (from.success, from.encryptedPassword, from.retry, from.errorMessage);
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

        public override void Clear() => (NewUserName, AccessToken, IngameComParam, IngameComPostfix, InviteRequestIds, Logout, Age) =
            (null, null, null, null, null, false, 0);
    }

    public class FacebookRegisterNotifyHandler()
        : PlatformNotifyHandler<CFacebookRegisterNotify, CFacebookRegister>(Protocol.C_FACEBOOK_REGISTER)
    {
        protected override void Fill(CFacebookRegister to, CFacebookRegisterNotify from) =>
            (to.newUserName, to.accessToken, to.ingamecomParam, to.ingamecomPostfix, to.logout, to.age, to.inviteRequestIds) =
            (from.NewUserName, from.AccessToken, from.IngameComParam, from.IngameComPostfix, from.Logout, from.Age, from.InviteRequestIds);
    }
}
