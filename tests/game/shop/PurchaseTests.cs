/*
 * Checks the way from the product catalogue to a finished purchase. CatalogueTests reads XML into
 * products and lets the proxy ask for it again after a failure. PurchaseTests joins the real
 * purchase classes in a container to a hand-driven Store and a FakeWeb that plays the payment
 * service. There a payment runs from store.Pay through the web's verdict to store.Confirm and the
 * manager's events, which are gathered in heard. The web's answer must be set before Pay, because
 * the verdict is expected by the time Pay returns.
 */
using System.Xml;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.IAP;
using Orb.Common.Client;
using Orb.Common.Promotions;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.Localization.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.Purchasing.Core.Proxy;
using Orb.Framework.Purchasing.EngineIap;
using Orb.Framework.Purchasing.Store;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using Orb.Game.Tests.Net.Http;

namespace Orb.Game.Tests.Shop;

public class CatalogueTests
{
    /// <summary>
    /// Gives null when the document is not a catalogue at all, otherwise the products on sale and,
    /// apart from them, the disabled ones.
    /// </summary>
    static (List<OrbaltProduct> Enabled, List<OrbaltProduct> Disabled)? Read(string products)
        => new CatalogueReader(Inert.Of<ILocalizationManager>()).Read(products);

    static string Product(string type, string id, string more = "")
        => $"<product><type>{type}</type><externalId>{id}</externalId>{more}</product>";

    [Fact]
    public void What_can_be_read_is_sold_and_nothing_else_stands_in_its_way()
    {
        // The group mixes sound products with a repeated one, a stake that is no number, a spin
        // without its wheel and flags that can't be read. One bad entry must cost only itself, not
        // the products after it.
        var (enabled, disabled) = Read($"""
            <products><group>
              {Product("playmoney", "a", """
                <totalAmount>150000</totalAmount><displayBonus>+0%</displayBonus><flag>best_deal</flag><imageIdentifier>coins_sack</imageIdentifier>
                <bonuses><bonus><type>supervip</type><bonusPercentage>20</bonusPercentage><bonusAmount>5</bonusAmount><subTotal>6</subTotal></bonus><bonus><type>campaign</type></bonus></bonuses>
                """)}
              {Product("playmoney", "a")}
              {Product("bingo_card", "b", "<stake>30</stake>")}{Product("bingo_card", "b", "<stake>50</stake>")}{Product("bingo_card", "broken", "<stake>many</stake>")}
              {Product("wof_spin", "without a wheel")}
              {Product("vip", "c", "<duration><type>days</type><value>30</value></duration>")}
              {Product("deal", "d", "<hidden>1</hidden><disabled>abc</disabled><tickDuration><type>hours</type><value>x</value></tickDuration>")}
              {Product("deal", "e", "<disabled>1</disabled>")}
            </group></products>
            """)!.Value;
        // The second "a" is dropped as a repeat, yet both "b" stay because their stakes, 30 and
        // 50, differ. "broken" and the spin are left out. "d" stays on sale, since "abc" is not
        // taken for a set disabled flag.
        Assert.Equal(["a", "b", "b", "c", "d"], enabled.Select(p => p.Definition.Id));
        Assert.Equal("e", disabled.Single().ProductId);
        var (coins, vip, deal) = (enabled[0], enabled[3], enabled[4]);
        // 150000 reads as "1,500", a hundredth of the amount, and a display bonus of "+0%" counts
        // as none.
        Assert.Equal(("1,500", true, false, 5), (coins.Text, coins.BestDeal, coins.HasDisplayBonus, coins.ProductImageId));
        // The campaign bonus carries no percentage and so doesn't count as one; the supervip bonus
        // is found with its 20.
        Assert.Equal((20, true, false), (coins.VipOrSuperVipBonus!.Percentage, coins.IsSVipBonus, coins.HasCampaignBonus));
        Assert.Equal((DurationType.Days, 30, OrbaltProduct.VipImage), (vip.DurationType, vip.Duration, vip.ProductImageId));
        Assert.StartsWith("30 days ", vip.Text);
        // A tick length of "x" becomes 0 while its unit, hours, is kept.
        Assert.Equal((true, TickDurationType.Hours, 0), (deal.Hidden, deal.TickDurationType, deal.TickDuration));
    }

    [Fact]
    public void Other_documents_are_no_catalogue()
    {
        // Well-formed XML with another root gives null, while broken XML throws. A document type
        // declaration throws too, so the text its entity points to never becomes part of a
        // catalogue.
        Assert.Null(Read("<html/>"));
        Assert.Throws<XmlException>(() => Read("<products>"));
        Assert.Throws<XmlException>(() => Read("""<!DOCTYPE p [<!ENTITY x SYSTEM "file:///etc/hostname">]><products>&x;</products>"""));
    }

    [Fact]
    public void A_catalogue_that_did_not_come_is_asked_for_again()
    {
        using var world = new World();
        // taken counts the signals sent, which shows how often a catalogue was passed on.
        var (web, taken) = (FakeWeb.New(), 0);
        var proxy = new InGameProductsXMLProxy((IHttpClient)(object)web, new IAPConfig(),
            Fake.Of<Orb.Common.CurrentUser.ICurrentUserManager>(("Id", _ => 7)), Inert.Of<ICurrentUserMembershipManager>(),
            Inert.Of<ILocalizationManager>(),
            Inert.Of<IWindowManager>(),
            Fake.Of<ISignalSender>(("GetSignal", _ => new InGameProductsUpdatedSignal()), ("Send", _ => ++taken)));
        // This first request finds no answer. The retry depends on time, so the world is stepped
        // 30 times afterwards; two requests and one signal show that asking stops once a catalogue
        // has come.
        proxy.UpdateInGameProducts();
        web.Answer = $"<products><group>{Product("playmoney", "a")}</group></products>";
        for (var i = 0; i < 30; i++) world.Step(1);
        Assert.Equal((2, 1), (web.Requests.Count, taken));
    }
}

/// <summary>The purchase manager between a store and a payment service that do as they like.</summary>
public sealed class PurchaseTests : IDisposable
{
    /// <summary>
    /// The payment service's two verdicts. A test that sets neither plays a service that doesn't
    /// answer.
    /// </summary>
    const string Accepted = """{"result":true}""", Refused = """{"result":false}""";

    /// <summary>
    /// A store moved by hand: Buy does nothing, and a payment arrives only when a test calls Pay,
    /// with or without a purchase before it.
    /// </summary>
    sealed class Store : IAppStore
    {
        public IStoreCustomer Customer = null!;
        public List<string> Confirmed = [];
        readonly List<StoreArticle> articles = [];
        public string Name => "Test";
        public IReadOnlyList<StoreArticle> Articles => articles;

        public void Open(IReadOnlyList<IProductDefinition> products, IStoreCustomer customer)
        {
            // Opening again replaces both customer and articles, so payments go to whoever opened
            // the store last. The desktop test relies on this when its own purchaser takes over
            // from the one made in the constructor.
            Customer = customer;
            articles.Clear();
            articles.AddRange(products.Select(p => new StoreArticle(p.Id, new ProductMetadata("€4.99", p.Id, "", "EUR", 4.99m))));
            // Called last, so that the customer finds the articles in place when it hears of the
            // opening.
            customer.Opened();
        }

        public void Fetch(IReadOnlyList<IProductDefinition> products, Action done, Action<StoreFailure, string> failed) => done();
        public void Buy(StoreArticle article) { }
        public bool IsAsking => false;

        /// <summary>It hears of the end of a purchase, and answers when it likes.</summary>
        public void Confirm(StoreArticle article, Action? heard = null)
        {
            // The transaction is noted at once, but the callback only joins the queue and runs
            // when a test takes it out. A missing callback is replaced by an empty one, so each
            // entry can be called.
            Confirmed.Add(article.TransactionId);
            Answers.Enqueue(heard ?? (() => { }));
        }

        public Queue<Action> Answers { get; } = [];

        public void Pay(string product, string transaction)
        {
            // An id that was never opened gets a fresh article with empty metadata, which lets a
            // test pay for an unknown product. A known product keeps one article object for all
            // its payments, so a later payment overwrites the TransactionId of the earlier one.
            var article = articles.Find(a => a.Id == product) ?? new StoreArticle(product, ProductMetadata.Empty);
            (article.Receipt, article.TransactionId) = ("paid", transaction);
            Customer.Paid(article);
        }
    }

    /// <summary>
    /// Claims that a token is loaded but never obtains a new one, so requests go ahead without a
    /// sign-in.
    /// </summary>
    sealed class NoToken : IAccessTokenService
    {
        public void SaveAccessToken(string token, long expirationDate) { }
        public bool TryLoadAccessToken() => true;
        public Task<bool> RequestAccessToken(bool force) => Task.FromResult(false);
    }

    /// <summary>
    /// Asking for products does nothing here; they arrive only through the signal that Sell sends.
    /// </summary>
    sealed class Catalogue : IInGameProductsProxy
    {
        public void UpdateInGameProducts() { }
    }

    readonly World world = new();
    readonly FakeServer server = new();
    readonly FakeWeb web = FakeWeb.New();
    readonly Store store = new();
    readonly IAPManagerMobile manager;
    readonly List<string> heard = [];

    /// <summary>
    /// The order matters: everything is bound before Start, and the listeners are attached before
    /// any payment can come. Products are announced by Sell before the service opens the store.
    /// </summary>
    public PurchaseTests()
    {
        var c = server.Container;
        c.BindInstance((IHttpClient)(object)web);
        c.BindInstance<IRestConfig>(new RestConfig(new Uri("https://service/")));
        c.BindInstance<IAccessTokenService>(new NoToken());
        c.BindInstance<ISessionInfo>(new SessionInfo());
        c.BindInstance<IAppStore>(store);
        c.BindInstance(Inert.Of<IPromotionsManager>());
        c.BindInstance(Inert.Of<ICurrentUserManager>());
        c.Bind<DefaultJsonSerializer>();
        c.Bind<WebAuthInfo>().With(20);
        foreach (var part in new[]
            {
                typeof(IAPConfig), typeof(Catalogue), typeof(Purchaser), typeof(PurchaseService), typeof(PurchaseProxy),
                typeof(PurchaseVerificationProxy), typeof(MobilePaymentDebugDataHandler), typeof(IAPManagerMobile)
            }) c.Bind(part);
        c.Start();
        manager = c.Resolve<IAPManagerMobile>();
        manager.PurchaseCompleted += (product, _) => heard.Add("got " + product.Definition.Id);
        manager.PurchaseFailed += (product, reason) => heard.Add($"no {product?.Definition.Id}: {reason}");
        Sell("cards", "coins");
        // "gone" is known to the store but was not in Sell, so it stands for a product that is no
        // longer in the catalogue.
        c.Resolve<PurchaseService>()
            .Initialize([new ProductDefinition("cards"), new ProductDefinition("coins"), new ProductDefinition("gone")]);
    }

    public void Dispose()
    {
        // Transaction data is kept statically, so whatever a refused purchase left behind would
        // otherwise reach the next test.
        TransactionData.DeleteAllTransactionData();
        server.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// Fills the shared signal object and sends it, as a newly read catalogue would. Only "cards"
    /// has a stake, 30, which the first purchase test looks for in the stored data.
    /// </summary>
    void Sell(params string[] products)
    {
        var signals = server.Container.Resolve<Orb.Framework.Core.Signals.ISignalSender>();
        var signal = signals.GetSignal<InGameProductsUpdatedSignal>();
        signal.Products =
            [.. products.Select(id => new OrbaltProduct(new ProductDefinition(id)) { ProductId = id, Stake = id == "cards" ? 30 : 0 })];
        signals.Send(signal);
    }

    [Fact]
    public void A_purchase_that_was_not_accepted_keeps_all_that_is_known_of_it()
    {
        // A refusal must leave the transaction open: the store gets no confirmation, and the stake
        // of 30 stays stored under T1 so that a later try can still use it.
        web.Answer = Refused;
        manager.Purchase("cards", -1, true);
        store.Pay("cards", "T1");
        Assert.Equal(["no cards: Purchase verification failed"], heard);
        Assert.Empty(store.Confirmed);
        Assert.Equal(new Dictionary<string, string> { ["stake"] = "30" }, TransactionData.GetTransactionData("T1"));

        web.Answer = Accepted;
        // No Purchase call comes before this payment, so the manager has to work from what it
        // stored. Success confirms T1 and removes its data.
        store.Pay("cards", "T1"); // at the next sign-in
        Assert.Equal(("got cards", "T1"), (heard[^1], store.Confirmed.Single()));
        Assert.Empty(TransactionData.GetTransactionData("T1"));
        store.Pay("cards", "T1"); // the store hasn't heard
        // The two entries are the refusal and the success; the third payment with T1 adds none, so
        // nothing is granted twice.
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void An_earlier_purchase_that_comes_back_is_not_taken_for_the_present_one()
    {
        web.Answer = Accepted;
        // "cards" is now the purchase in hand, and T2 for "coins" arrives in between. It must be
        // reported as coins and leave the cards purchase waiting for T3.
        manager.Purchase("cards", -1, true);
        store.Pay("coins", "T2");
        Assert.Equal(["got coins"], heard);
        store.Pay("cards", "T3");
        Assert.Equal(["got coins", "got cards"], heard);
        store.Pay("gone", "T4"); // sold no more, paid all the same
        Assert.Equal("got gone", heard[^1]);
        // "unknown" was neither announced nor opened, so T5 is not confirmed and the list ends at
        // T4.
        store.Pay("unknown", "T5");
        Assert.Equal(["T2", "T3", "T4"], store.Confirmed);
    }

    [Fact]
    public void The_payment_service_is_asked_once_more_and_not_again()
    {
        manager.Purchase("coins", -1, true);
        store.Pay("coins", "T6"); // no answer
        web.Answer = Accepted;
        // Sends the unanswered payment to the service again, and this time it is accepted and
        // confirmed.
        Assert.True(manager.TryForceVerification());
        Assert.Equal(["T6"], store.Confirmed);
        // With && the check holds as soon as one of the two further calls refuses; it doesn't fix
        // which.
        Assert.False(manager.TryForceVerification() && manager.TryForceVerification());

        manager.Purchase("coins", -1, true);
        Assert.True(manager.TryForceVerification()); // nothing is paid yet: nothing is asked, and what waits goes on waiting
        Assert.Equal("shop", Preferences.GetText("triggeredBy"));
        // The call above already used up the one forced try of this purchase, even though there
        // was nothing to ask about.
        Assert.False(manager.TryForceVerification());
    }

    [Fact]
    public void A_desktops_store_has_the_last_word()
    {
        var completed = new List<string>();
        var purchaser = new Orb.Bingo.IAP.UWP.Purchaser(store, server.Container.Resolve<Orb.Framework.Core.Signals.ISignalSender>());
        // The service has no purchase handlers, so the test finishes the purchase itself with
        // Complete.
        var service = new PurchaseService(purchaser, new Lazy<IReadOnlyList<Orb.Framework.Purchasing.Core.IPurchaseHandler>>([]));
        service.PurchaseCompletedEvent += (product, transaction) => completed.Add($"{product.Definition.Id} {transaction}");
        service.Initialize([new ProductDefinition("cards"), new ProductDefinition("coins")]);
        store.Pay("cards", "T7");
        service.Complete("cards");
        // This second payment puts T8 on the same article before the store has answered for T7.
        // Completion must therefore report the transaction it was started with, not the one the
        // article carries by then.
        store.Pay("cards", "T8");
        Assert.Empty(completed);
        // The first pair of parentheses takes the oldest callback, the second runs it. Only now
        // may the purchase count as completed.
        store.Answers.Dequeue()();
        Assert.Equal(["cards T7"], completed);
    }
}
