namespace Orb.Common.Client.content.dialogs.guest;

/// <summary>One dialog of the login screen.</summary>
public interface IAbstractLoginDialogView
{
    void Init();
    void Show();
    void Hide();
    bool IsWaiting();

    /// <summary>Shuts everything off until an answer comes.</summary>
    void StartWaiting();
    void StopWaiting();

    /// <summary>Empties it.</summary>
    void Reset();
    bool IsShowing();
}

public interface ILoginScreenView
{
    void AddSubView(IAbstractLoginDialogView view);
    bool IsVisible();

    /// <summary>Shows one dialog in place of the current one.</summary>
    void SwitchView(IAbstractLoginDialogView view);
}

public interface IChooseNameView : IAbstractLoginDialogView
{
    string GetUserName();
    void SetError(string? text);
}

public interface ILoginView : IAbstractLoginDialogView
{
    string GetUserName();
    string GetPass();
    void SetError(string? text);
    void SetNameError(string text);
}
