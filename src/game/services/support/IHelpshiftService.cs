namespace Orb.Framework.Helpshift;

/// <summary>The operator's support desk. Until it is installed, everything is passed over.</summary>
public interface IHelpshiftService
{
    void ShowConversation(string? configName);
    void ShowFAQs(string? faqConfigName);
    void ClearAnonymousUserOnLogin(bool shouldClear);
    void Login(long userId, string? userName, string? email, bool shouldClearAnonymousUser);
    void Logout();

    /// <summary>Notes a step of the player, for whoever helps him.</summary>
    void LeaveBreadCrumb(string breadCrumb);
    void ClearBreadCrumbs();
    void SetLanguage(string locale);
}

/// <summary>The desk itself: another company's product on phones, our own small one here.</summary>
public interface ISupportDesk
{
    void Install(IReadOnlyDictionary<string, object?> options, HelpshiftListener listener);
    void ShowConversation(IReadOnlyDictionary<string, object?> options);
    void ShowFAQs(IReadOnlyDictionary<string, object?>? options);
    void ShowFAQSection(string sectionId, IReadOnlyDictionary<string, object?>? options);
    void ShowSingleFAQ(string faqId, IReadOnlyDictionary<string, object?>? options);
    void ClearAnonymousUserOnLogin(bool shouldClear);
    void Login(IReadOnlyDictionary<string, string> user);
    void Logout();
    void LeaveBreadCrumb(string breadCrumb);
    void ClearBreadCrumbs();
    void SetLanguage(string locale);

    /// <summary>The number comes as an event.</summary>
    void RequestUnreadMessagesCount(bool fromServer);
    void RegisterPushToken(string token);
}
