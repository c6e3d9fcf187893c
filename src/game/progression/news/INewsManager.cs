namespace Orb.Common.News;

public class NewsArticle
{
    /// <summary>The player hasn't read it.</summary>
    public bool newArticle { get; set; }
}

public interface INewsManager
{
    event Action<IReadOnlyList<NewsArticle>>? NewArticlesCountChanged;
    bool Enabled { get; }
    IReadOnlyList<NewsArticle> Articles { get; }

    /// <summary>Opens the news at an article; 0 for no certain one.</summary>
    void ShowNewsDialog(int articleId);
}
