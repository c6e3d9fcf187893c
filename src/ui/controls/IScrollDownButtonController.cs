namespace Orb.Common.Chat;

/// <summary>The button that leads back to the newest line.</summary>
public interface IScrollDownButtonController
{
    void Show(Node parent);
    void Hide();
    void DestroyButton();
}
