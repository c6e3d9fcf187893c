using Orb.Bingo.Avatar;
using Orb.Bingo.GameItemsShop;
using Orb.Bingo.Window.Reward;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Daubers.Reward
{
    /// <summary>The player has got a dauber for which he had to do something.</summary>
    public class DauberRewardClaimedSignal : RewardClaimedSignal
    {
        public IDauber? Dauber { get; set; }
        public override void Clear() => Dauber = null;
    }

    public class DauberRewardManager(ISignalSubscriber signals, IWindowManager windows)
        : RewardWindowManager<DauberRewardClaimedSignal, DauberRewardClaimWindowController>(signals, windows)
    {
        protected override IWindowParameters Describe(DauberRewardClaimedSignal claimed)
            => new DauberRewardClaimWindowParameters { Dauber = claimed.Dauber! };
    }

    public class DauberRewardClaimWindowParameters : RewardClaimWindowParameters
    {
        public required IDauber Dauber { get; set; }
    }

    public class DauberRewardClaimWindowModel : ParameterizedWindowModel<DauberRewardClaimWindowParameters>;

    [WindowLayer(WindowLayer.Dialog)]
    public class DauberRewardClaimWindowController : RewardClaimWindowController<DauberRewardClaimWindowView, DauberRewardClaimWindowModel>
    {
        [Inject] readonly IDaubersManager _daubersManager = null!;
        [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;

        protected override void OnApplyView(DauberRewardClaimWindowView view)
        {
            base.OnApplyView(view);
            _daubersManager.SetDauberImage(Model.Parameters.Dauber.Id, view.DauberIcon, DauberSize.None);
        }

        protected override void OnGreenButton()
        {
            Close();
            if (Model.Parameters.ShowUseNow) _gameItemsShopManager.ShowShopDauber(null);
        }
    }

    public class DauberRewardClaimWindowView : RewardClaimWindowView<DauberRewardClaimWindowModel>
    {
        public Node DauberIcon { get; private set; } = null!;

        [ViewTemplate("DauberRewardClaimWindow")]
        static Node Build()
        {
            var view = BuildReward<DauberRewardClaimWindowView>();
            view.DauberIcon = Kit.Group(view.Stage, "Dauber").At(92, 32, 160, 160);
            // As on a card, where it marks a number.
            Kit.Text(view.Stage, "7", new(Faces.Black, 74), new Ink(Hue.Paper0, Edge: Hue.Sea950, EdgeWidth: 3)).At(92, 32, 160, 160);
            view.AddConfetti();
            return view.Node;
        }

        protected override void OnApplyModel(DauberRewardClaimWindowModel model) => Tell(model.Parameters, model.Parameters.Dauber.Name);

        void Tell(RewardClaimWindowParameters parameters, string name) =>
            Tell(parameters, "LB_CONGRATULATIONS", "LB_YOU_HAVE_CLAIMED_DAUBER", name, "LB_DAUBERS_REWARD_CLAIMED_USE_NOW_BUTTON");

        [ViewSample("DauberRewardClaimWindow")]
        static void Sample(Node node)
        {
            var view = node.Get<DauberRewardClaimWindowView>()!;
            view.DauberIcon.Add<Picture>().Sprite = DauberPictures.Mark(17);
            view.Tell(new() { ShowUseNow = true }, "Pennant");
        }
    }

    public class DaubersRewardInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<DauberRewardManager>();
            Container.BindWindow<DauberRewardClaimWindowController>("DauberRewardClaimWindow");
        }
    }
}

namespace Orb.Bingo.CardSkin.Reward
{
    public class CardSkinRewardClaimedSignal : RewardClaimedSignal
    {
        public ICardSkin? CardSkin { get; set; }
        public override void Clear() => CardSkin = null;
    }

    public class CardSkinRewardManager(ISignalSubscriber signals, IWindowManager windows)
        : RewardWindowManager<CardSkinRewardClaimedSignal, CardSkinRewardClaimWindowController>(signals, windows)
    {
        protected override IWindowParameters Describe(CardSkinRewardClaimedSignal claimed)
            => new CardSkinRewardClaimWindowParameters { CardSkin = claimed.CardSkin! };
    }

    public class CardSkinRewardClaimWindowParameters : RewardClaimWindowParameters
    {
        public required ICardSkin CardSkin { get; set; }
    }

    public class CardSkinRewardClaimWindowModel : ParameterizedWindowModel<CardSkinRewardClaimWindowParameters>;

    [WindowLayer(WindowLayer.Dialog)]
    public class CardSkinRewardClaimWindowController : RewardClaimWindowController<CardSkinRewardClaimWindowView,
        CardSkinRewardClaimWindowModel>
    {
        [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;

        protected override void OnGreenButton()
        {
            Close();
            if (Model.Parameters.ShowUseNow) _gameItemsShopManager.ShowShopCardSkin(null);
        }
    }

    public class CardSkinRewardClaimWindowView : RewardClaimWindowView<CardSkinRewardClaimWindowModel>
    {
        [Inject(Optional = true)] readonly ICardSkinsManager? _cardSkinsManager = null;
        Node _container = null!;

        [ViewTemplate("CardSkinRewardClaimWindow")]
        static Node Build()
        {
            var view = BuildReward<CardSkinRewardClaimWindowView>();
            view._container = Kit.Group(view.Stage, "Card").At(74, 15, 196, 190);
            view.AddConfetti();
            return view.Node;
        }

        protected override void OnApplyModel(CardSkinRewardClaimWindowModel model)
        {
            _cardSkinsManager?.SetCardSkin(model.Parameters.CardSkin.Id, _container);
            Tell(model.Parameters, model.Parameters.CardSkin.Name);
        }

        void Tell(RewardClaimWindowParameters parameters, string name) =>
            Tell(parameters, "LB_CONGRATULATIONS", "LB_YOU_HAVE_CLAIMED_CARD_SKIN", name, "LB_CARD_SKIN_REWARD_CLAIMED_USE_NOW_BUTTON");

        [ViewSample("CardSkinRewardClaimWindow")]
        static void Sample(Node node)
        {
            var view = node.Get<CardSkinRewardClaimWindowView>()!;
            var skin = CardSkinTemplates.Build(202);
            skin.SetParent(view._container);
            skin.Get<CardSkinView>()!.GenerateDummyCells();
            view.Tell(new() { ShowUseNow = true }, "Strawberry");
        }
    }

    public class CardSkinRewardInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<CardSkinRewardManager>();
            Container.BindWindow<CardSkinRewardClaimWindowController>("CardSkinRewardClaimWindow");
        }
    }
}

namespace Orb.Bingo.AvatarFrame.Reward
{
    public class AvatarFrameRewardClaimedSignal : RewardClaimedSignal
    {
        public IAvatarFrame? AvatarFrame { get; set; }
        public override void Clear() => AvatarFrame = null;
    }

    public interface IAvatarFrameRewardManager;

    public class AvatarFrameRewardManager(ISignalSubscriber signals, IWindowManager windows)
        : RewardWindowManager<AvatarFrameRewardClaimedSignal, AvatarFrameRewardClaimWindowController>(signals, windows),
            IAvatarFrameRewardManager
    {
        protected override IWindowParameters Describe(AvatarFrameRewardClaimedSignal claimed) => new AvatarFrameRewardClaimWindowParameters
        { AvatarFrame = claimed.AvatarFrame! };
    }

    public class AvatarFrameRewardClaimWindowParameters : RewardClaimWindowParameters
    {
        public required IAvatarFrame AvatarFrame { get; set; }
    }

    public class AvatarFrameRewardClaimWindowModel : ParameterizedWindowModel<AvatarFrameRewardClaimWindowParameters>;

    [WindowLayer(WindowLayer.Dialog)]
    public class AvatarFrameRewardClaimWindowController : RewardClaimWindowController<AvatarFrameRewardClaimWindowView,
        AvatarFrameRewardClaimWindowModel>
    {
        [Inject] readonly IGameItemsShopManager _gameItemsShopManager = null!;

        protected override void OnGreenButton()
        {
            Close();
            if (Model.Parameters.ShowUseNow) _gameItemsShopManager.ShowShopAvatarFrame(null);
        }
    }

    /// <summary>The player as others see him from now on.</summary>
    public class AvatarFrameRewardClaimWindowView : RewardClaimWindowView<AvatarFrameRewardClaimWindowModel>
    {
        AvatarView _avatar = null!;

        [ViewTemplate("AvatarFrameRewardClaimWindow")]
        static Node Build()
        {
            var view = BuildReward<AvatarFrameRewardClaimWindowView>();
            view._avatar = Templates.Build(AvatarView.Template, Kit.Group(view.Stage, "Player").At(106, 46, 132, 132))!.Get<AvatarView>()!;
            view._avatar.ResetPosition();
            view.AddConfetti();
            return view.Node;
        }

        protected override void OnApplyModel(AvatarFrameRewardClaimWindowModel model)
        {
            _avatar.Show(model.Parameters.AvatarFrame.Id);
            Tell(model.Parameters, model.Parameters.AvatarFrame.Name);
        }

        void Tell(RewardClaimWindowParameters parameters, string name) =>
            Tell(parameters, "LB_CONGRATULATIONS", "LB_YOU_HAVE_CLAIMED_AVATAR_FRAME", name,
                "LB_AVATAR_FRAME_REWARD_CLAIMED_USE_NOW_BUTTON");

        [ViewSample("AvatarFrameRewardClaimWindow")]
        static void Sample(Node node)
        {
            var view = node.Get<AvatarFrameRewardClaimWindowView>()!;
            var look = view._avatar.Node.GetInChildren<AvatarLook>()!;
            (look.Player, look.Frame) = ("Marlene", new(Hue.Hex(0x165871), Orb.Game.Kit.Recipes.FrameTrim.Stars));
            view._avatar.Node.Find("Level")!.Active = false;
            view.Tell(new() { ShowUseNow = true }, "Starry night");
        }
    }

    public class AvatarFrameRewardInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<AvatarFrameRewardManager>();
            Container.BindWindow<AvatarFrameRewardClaimWindowController>("AvatarFrameRewardClaimWindow");
        }
    }
}
