namespace Orb.Server;

/// <summary>Levels, what they open and what they give.</summary>
public sealed class Levels(Game game) : Feature(game)
{
    /// <summary>The one table that everybody climbs.</summary>
    public const sbyte Segment = 1;
    const short BankCurrency = 2;

    public override int Order => -90;

    public override void Register(Answers on) => on.Player(Protocol.C_CLAIM_LEVEL_UP_GIFT, ClaimGift);

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        values["BANK_CURRENCY"] = BankCurrency.ToString();
        if (Content.Quiet) (values["ENABLE_CASINO_GAMES_LOCKED_BY_LEVEL"], values["BINGO_BET_UNLOCK_LEVEL"]) = ("false", "1");
        // Clients explain with it why a room is closed.
        var locks = Content.Rules.RuleSets.Select(r => (long)r.Price).Distinct().Order()
            .Select(price => (price, Content.Levels.Levels.First(l => l.MaxPrice >= price).Level));
        values["ROOM_VALUE_X_UNLOCK_LEVEL"] =
            string.Join(';', locks.Where(l => l.Level > 1).Select(l => $"{l.price * Ledger.Coin}:{l.Level}"));
    }

    public override void Loaded(Player player) => Tell(player);

    /// <summary>Also when he becomes a member: his hourly gifts are others then.</summary>
    public void Tell(Player player) => player.Send(Table(player.Account));

    SLpsData Table(Account account) => new()
    {
        segments = new()
        {
            [Segment] = new()
            {
                id = Segment,
                settings =
                [
                    new()
                    {
                        currency = BankCurrency, coeffs = [1, 1, 1, 1, 1, 1], totalMultiplier = 1, vipMultiplier = 1, svipMultiplier = 1
                    }
                ],
                levels = [.. Content.Levels.Levels.Select(level => Describe(level, account))],
            },
        },
    };

    Level Describe(LevelData level, Account account) => new()
    {
        num = (short)level.Level, exp = level.Points,
        settings =
        [
            new()
            {
                currency = BankCurrency, maxStake = level.MaxPrice * Ledger.Coin, levelUpGift = Gift(level, false),
                levelUpGiftVIP = Gift(level, true), levelUpGiftSVIP = Gift(level, true),
            },
        ],
        // For players, members and super members. Clients tell these what members get.
        hourlyGifts =
        [
            HourlyGifts(level, 1),
            HourlyGifts(level, account.SuperVip ? Content.Levels.SuperMemberFactor : Content.Levels.MemberFactor),
            HourlyGifts(level, Content.Levels.SuperMemberFactor)
        ],
    };

    static HourlyGift[] HourlyGifts(LevelData level, double factor)
        => [new() { day = 1, amount = (long)(level.HourlyGift * Ledger.Coin * factor) }];

    long Gift(LevelData level, bool member) => (long)(level.Gift * Ledger.Coin * (member ? Content.Levels.MemberFactor : 1));

    /// <summary>What the player gets every hour.</summary>
    public long HourlyGift(Account account) => (long)(Data(account).HourlyGift * Ledger.Coin
        * (account.SuperVip ? Content.Levels.SuperMemberFactor : account.Vip ? Content.Levels.MemberFactor : 1));

    LevelData Data(Account account)
    {
        long points = Ledger.Balance(account, Unit.Experience) / 100;
        return Content.Levels.Levels.Last(l => l.Points <= points || l.Level == 1);
    }

    public int Of(Account account) => Data(account).Level;
    public long MaxPrice(Account account) => Data(account).MaxPrice;

    /// <summary>Whether the player has reached the level that this setting names.</summary>
    public bool Opens(Account account, string setting)
        => Content.Quiet || !Content.Parameters.TryGetValue(setting, out string? level) || Of(account) >= int.Parse(level);

    /// <summary>Whether the player may be where the game daubs by itself.</summary>
    public bool OpensAutomatic(Account? account)
        => (account == null ? 1 : Of(account)) >= int.Parse(Content.Parameters["AUTOMATIC_ROOMS_UNLOCK_LEVEL"]);

    /// <summary>
    /// The gift of the lowest level that the player has reached and not been paid for. The statistics go first, or the client asks again.
    /// </summary>
    void ClaimGift(Player player)
    {
        long claimed = Ledger.Statistic(player.Account, Protocol.STAT_LAST_CLAIMED_LEVEL);
        if (claimed < Of(player.Account))
        {
            var level = Content.Levels.Levels.First(l => l.Level > claimed);
            Ledger.Book(player.Account, "level-up:" + level.Level,
                [(Unit.Coins, Gift(level, player.Account.Vip))],
                () => Ledger.SetStatistic(player.Account, Protocol.STAT_LAST_CLAIMED_LEVEL, level.Level));
            claimed = level.Level;
        }
        var list = Game.Feature<PlayerList>();
        list.TellStatistics(player, player.Id);
        list.TellBalances(player);
        player.Send(new Msg.Int(Protocol.S_LEVEL_UP_GIFT_CLAIMED, (int)claimed));
    }
}
