using System.Text.Json.Serialization;
using Orb.Common.Announcement;
using Orb.Framework.Core.Timers;

namespace Orb.Common.News;

public enum LogType { News = 0 }

/// <summary>What the service answers.</summary>
public class NewsResponse
{
    public List<Article?>? articles;
}

public class NewsArticleLikes
{
    /// <summary>As the service knows it.</summary>
    public bool hasLiked;
    public int amount;
}

/// <summary>An event that an article tells of.</summary>
public class NewsArticleCategoryData
{
    long timeleft;

    public string? title, icon;

    /// <summary>0 isn't shown.</summary>
    public int counter;
    public bool active;

    /// <summary>Goes on counting down, and below zero.</summary>
    public int startsInSeconds
    {
        get => (int)(timeleft - Now);
        set => timeleft = value + Now;
    }

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeSeconds();
}

public class Article
{
    public int id;

    /// <summary>The article to which it belongs, or 0.</summary>
    public int parentId;
    public string? title, headerThumb, shortSummary, headerImage, category;

    /// <summary>Comes as HTML and is kept as the tags of our texts.</summary>
    public string? body;

    /// <summary>Unix seconds.</summary>
    public int publicationDate;
    public AnnouncementDTO.CallToAction? callToAction;
    public NewsArticleLikes? likes;

    /// <summary>Comes first among those of the same time.</summary>
    public bool sticky;
    public NewsArticleCategoryData? categoryData;

    /// <summary>The player hasn't seen it.</summary>
    [JsonIgnore] public bool newArticle;

    /// <summary>What the player has done in this run, if anything.</summary>
    [JsonIgnore] public bool? hasLikedLocally;

    [JsonIgnore] public bool IsEvent => categoryData != null;
    [JsonIgnore] public bool Liked => hasLikedLocally ?? likes?.hasLiked ?? false;
    [JsonIgnore] public int Likes => (likes?.amount ?? 0) + (Liked ? 1 : 0) - (likes?.hasLiked == true ? 1 : 0);
}

public interface INewsManager
{
    /// <summary>The feature is switched on.</summary>
    bool Enabled { get; }

    IReadOnlyList<Article> Articles { get; }

    /// <summary>Those that the player hasn't seen, the newest first.</summary>
    IReadOnlyList<Article> NewArticles { get; }
    event Action<IReadOnlyList<Article>>? NewArticlesCountChanged;

    void SetNewsArticlesChecked();

    /// <summary>Opens the news at an article; 0 for no particular one.</summary>
    void ShowNewsDialog(int articleId);

    /// <summary>"Today" and so on.</summary>
    string GetDayText(int publicationDate);
    Article? GetArticle(int articleId);
    void LikeArticleRequest(Article article);
}
