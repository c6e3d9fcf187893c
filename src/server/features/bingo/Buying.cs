namespace Orb.Server;

/// <summary>Sells bingo cards: for vouchers first, then for coins, with a free card after each full pack.</summary>
public sealed class Buying(Game game) : Feature(game)
{
    sealed class Habit
    {
        /// <summary>Buys as many cards as the last time, round after round.</summary>
        public bool ByItself;
        public long Round;
        public int Cards;

        /// <summary>Rounds with cards since he has last daubed a number.</summary>
        public int Unmarked;
    }

    /// <summary>Whoever has daubed nothing in this many rounds is away, and buys no more by himself.</summary>
    const int Away = 2;

    public override void Register(Answers on)
    {
        on.Player<Msg.Int>(BingoProtocol.C_BUY_CARD, (player, m) => Buy(player, 1, m.Value));
        on.Player<Msg.Int>(BingoProtocol.C_BUY_CARDS, (player, m) => Buy(player, m.Value));
        foreach (short id in new[] { BingoProtocol.C_BUY_CARD, BingoProtocol.C_BUY_CARDS })
            on.Refusal(id, (from, _) => from.Send(BingoProtocol.MS_BUY_CARD_FAILED));
        on.Player<Msg.Bool>(BingoProtocol.C_AUTOBUY, (player, m) => HabitOf(player).ByItself = m.Value);
    }

    static Habit HabitOf(Player player) => player.Note<Habit>();

    /// <summary>A sale has begun.</summary>
    public void BuyByThemselves(Room room)
    {
        foreach (var player in room.Players.Where(p => p.Joined).ToList())
        {
            if (HabitOf(player) is not { ByItself: true, Cards: > 0 and var cards } habit) continue;
            // As many as he can pay.
            int bought = !room.Rules.Auto && habit.Unmarked >= Away ? 0 : Buy(player, Math.Clamp(Affordable(player), 1, cards));
            if (bought > 0) player.Send(new Msg.Int(BingoProtocol.S_AUTOBOUGHT, bought));
            else
            {
                // He is away, or has too few coins: nobody wants to hear that in each round.
                habit.ByItself = false;
                player.Send(BingoProtocol.MS_RESET_AUTOBUY);
            }
        }
    }

    int Affordable(Player player)
        => (int)Math.Min(int.MaxValue, player.Balance(Unit.Coins) / player.Room!.CardPrice + Held(player.Account, player.Room).Count());

    /// <summary>The player has daubed a number: he is here.</summary>
    public static void Marked(Player player) => HabitOf(player).Unmarked = 0;

    /// <summary>Gives how many were bought.</summary>
    int Buy(Player player, int count, int place = -1)
    {
        var room = player.Room!;
        var round = room.Round;
        if (!player.Joined) return 0;
        if (room.Phase != Phase.Buying)
        {
            player.Send(BingoProtocol.MS_BUY_CARD_FAILED);
            return 0;
        }
        var hand = round.Hands.GetValueOrDefault(player.Id) ?? new Hand(player.Account);
        count = Math.Min(count, room.Rules.MaxCards - FreePlaces(room) - hand.Bought);
        if (count < 1) return 0;
        var payments = Held(player.Account, room).Concat(Enumerable.Repeat(Payment.Coins, count)).Take(count).ToList();
        var cards = Deal(room, hand, payments, place);
        Game.Feature<Collections>().Hide(room, hand, cards);
        var booked = Ledger.Book(player.Account, $"cards:{round.Id}:{cards[0].Place}",
            [(Unit.Coins, -payments.Count(p => p == Payment.Coins) * room.CardPrice), (Unit.Experience, count * Experience(room))], () =>
            {
                foreach (var used in payments.Where(p => p >= Payment.Voucher).GroupBy(p => p))
                    Game.Feature<Vouchers>().Change(player.Account, (VoucherType)used.Key, room.CardPrice, -used.Count());
                Game.Feature<KeptRounds>().Keep(round, hand.Account, cards);
            });
        if (booked != Booked.Done)
        {
            player.Send(new Msg.Int(BingoProtocol.S_NOT_ENOUGH_PLAYMONEY, count));
            return 0;
        }

        round.Hands[player.Id] = hand;
        foreach (var (slot, card) in cards) hand.Cards[slot] = card;
        Remember(player, round, count);
        Game.Feature<Missions>().Count(player.Account, MissionCount.Card, cards.Count, room.Rules.Price);
        foreach (var voucher in payments.Where(p => p >= Payment.Voucher).Distinct())
            Game.Feature<Vouchers>().Tell(player, (VoucherType)voucher, room.CardPrice);
        foreach (var (slot, card) in cards)
            player.Send(Daubing.Describe(slot, card, round, card.Payment == Payment.Free ? 0 : Experience(room)));
        Game.Feature<PlayerList>().TellBalances(player);
        Game.Feature<Pots>().Tell(room);
        return count;
    }

    static void Remember(Player player, Round round, int count)
    {
        var habit = HabitOf(player);
        if (habit.Round != round.Id) habit.Unmarked++;
        habit.Cards = habit.Round == round.Id ? habit.Cards + count : count;
        habit.Round = round.Id;
    }

    public bool HasFreeCard(Account account, Room room) => Held(account, room).Any();

    /// <summary>Those for this way to daub go before those for all rooms.</summary>
    IEnumerable<Payment> Held(Account account, Room room) => new[]
            { room.Rules.Auto ? Payment.AutomaticVoucher : Payment.ManualVoucher, Payment.Voucher }
        .SelectMany(v => Enumerable.Repeat(v, Game.Feature<Vouchers>().Amount(account, (VoucherType)v, room.CardPrice)));

    /// <summary>Dear cards bring more, but not in proportion.</summary>
    internal static int Experience(Room room) => 5 + (int)Math.Sqrt(room.Rules.Price);

    /// <summary>The last places of a player, which fill by themselves.</summary>
    static int FreePlaces(Room room)
    {
        if (room.Data.FreeCards is not [var pack, var free]) return 0;
        int all = pack + free, packs = (room.Rules.MaxCards + free) / all;
        return room.Rules.MaxCards >= packs * all ? packs * free : room.Rules.MaxCards - packs * pack;
    }

    static List<(int Place, BingoCard Card)> Deal(Room room, Hand hand, List<Payment> payments, int wanted)
    {
        var cards = new List<(int Place, BingoCard Card)>();
        int bought = hand.Bought, firstFree = room.Rules.MaxCards - FreePlaces(room);
        foreach (var payment in payments)
        {
            Add(payment, wanted, 0, firstFree);
            if (room.Data.FreeCards is not [var pack, var free] || ++bought % pack != 0) continue;
            for (int i = 0; i < free; i++) Add(Payment.Free, -1, firstFree, room.Rules.MaxCards);
        }
        return cards;

        void Add(Payment payment, int place, int from, int to)
        {
            var places = Enumerable.Range(from, to - from).Where(p => !hand.Cards.ContainsKey(p) && cards.All(c => c.Place != p)).ToList();
            if (places.Count > 0)
                cards.Add((places.Contains(place) ? place : places[0], BingoCard.Deal(room.Rules.NinetyBall, Random.Shared, payment)));
        }
    }

    /// <summary>The round doesn't take place.</summary>
    public void PayBack(Round round)
    {
        Db.Transaction(() =>
        {
            foreach (var hand in round.Hands.Values) PayBack(round, hand);
            Game.Feature<Bets>().PayBack(round.Id);
            Game.Feature<KeptRounds>().Forget(round);
        });
        foreach (var hand in round.Hands.Values)
            Game.Feature<Missions>().Count(hand.Account, MissionCount.Card, -hand.Cards.Count, round.Room.Rules.Price);
        foreach (int id in round.Hands.Keys)
        {
            if (Game.Players.GetValueOrDefault(id) is not { } player) continue;
            foreach (var type in Enum.GetValues<VoucherType>()) Game.Feature<Vouchers>().Tell(player, type, round.Room.CardPrice);
            Game.Feature<PlayerList>().TellBalances(player);
        }
    }

    void PayBack(Round round, Hand hand)
    {
        var (account, price) = (hand.Account, round.Room.CardPrice);
        int paid = hand.Cards.Values.Count(c => c.Payment == Payment.Coins);
        long experience = Math.Min(Ledger.Balance(account, Unit.Experience), hand.Bought * Experience(round.Room));
        Ledger.Book(account, "called-off:" + round.Id, [(Unit.Coins, paid * price), (Unit.Experience, -experience)], () =>
        {
            foreach (var card in hand.Cards.Values.Where(c => c.Payment >= Payment.Voucher))
                Game.Feature<Vouchers>().Change(account, (VoucherType)card.Payment, price, 1);
        });
    }
}
