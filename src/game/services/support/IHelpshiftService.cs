namespace Orb.Framework.Helpshift;

public interface IHelpshiftService
{
    void Logout();
    void ShowFAQs(string? configuration);
    void ShowConversation(string? configuration);
}
