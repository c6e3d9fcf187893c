using System.Security.Cryptography;

namespace Orb.Server;

/// <summary>A playing card; ranks go from 2 to 14, the ace.</summary>
public readonly record struct PlayingCard(int Suit, int Rank)
{
    const string Ranks = "23456789TJQKA", Suits = "scdh";

    public bool Red => Suit > 1;

    /// <param name="worth">What it counts in the game.</param>
    public com.orbalt.client.data.card.Card ToCard(int worth) => new((com.orbalt.client.data.card.Card.Suit)Suit, Rank, worth);

    /// <summary>As "Th": the ten of hearts.</summary>
    public static PlayingCard Parse(string text)
        => text.Length == 2 && Ranks.Contains(char.ToUpperInvariant(text[0])) && Suits.Contains(text[1])
            ? new(Suits.IndexOf(text[1]), Ranks.IndexOf(char.ToUpperInvariant(text[0])) + 2)
            : throw new ArgumentException($"No card: {text}");

    public override string ToString() => $"{Ranks[Rank - 2]}{Suits[Suit]}";
}

/// <summary>Everything that chance decides in the side games. Nobody can foresee it, but trials may say what comes next.</summary>
public sealed class Luck
{
    readonly Queue<int> numbers = [];
    readonly Queue<PlayingCard> cards = [];

    public void Bring(IEnumerable<int> next)
    {
        foreach (int n in next) numbers.Enqueue(n);
    }
    public void Bring(IEnumerable<PlayingCard> next)
    {
        foreach (var c in next) cards.Enqueue(c);
    }

    /// <summary>From 0 up to, but not including, a number.</summary>
    public int Next(int below) => numbers.TryDequeue(out int brought) && brought >= 0 && brought < below
        ? brought
        : RandomNumberGenerator.GetInt32(below);

    /// <summary>This many different numbers from 1 to the last one.</summary>
    public List<int> Draw(int count, int last, IReadOnlyCollection<int>? without = null)
    {
        var drawn = new List<int>(count);
        while (drawn.Count < count)
        {
            int number = Next(last) + 1;
            if (!drawn.Contains(number) && without?.Contains(number) != true) drawn.Add(number);
        }
        return drawn;
    }

    /// <summary>A card of this many decks, of which these have already gone.</summary>
    public PlayingCard Card(IReadOnlyCollection<PlayingCard> gone, int decks = 1)
    {
        if (cards.TryDequeue(out var brought)) return brought;
        while (true)
        {
            // Each copy of a card that has gone makes the next one of its kind less likely.
            int at = RandomNumberGenerator.GetInt32(52 * decks);
            var card = new PlayingCard(at % 4, at / 4 % 13 + 2);
            if (at / 52 >= gone.Count(c => c == card)) return card;
        }
    }
}
