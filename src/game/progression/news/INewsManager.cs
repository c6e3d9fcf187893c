namespace Orb.Common.News;

public interface INewsManager
{
    /// <summary>Opens the news at an article; 0 for no certain one.</summary>
    void ShowNewsDialog(int articleId);
}
