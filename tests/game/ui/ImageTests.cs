using Orb.Bingo.Membership;
using Orb.Common.Client.gui.ugui;

namespace Orb.Game.Tests.Ui;

public class ImageTests
{
    [Fact]
    public void A_picture_is_chosen_by_name_part_of_a_name_or_number()
    {
        var image = new Node().Add<MultiImage>();
        image.SetSpriteName("silver");
        image.sprites = [.. new[] { "frame_silver", "frame_gold", "plain" }.Select(n => new Sprite(n, 10, 20, _ => { })), null];
        Assert.Equal([null, "plain", "plain", null, "frame_gold", null, "plain", null, "frame_silver", null, null], new Action[]
        {
            () => image.SetSpriteName("gold"), () => image.SetSpriteName("plain"), () => image.SetSpriteName("gold"),
            () => image.SetSpriteName(""),
            () => image.SetSpriteWithPartialName("gold", "plain"), () => image.SetSpriteWithPartialName("bronze", "plain"),
            () => image.SetSpriteWithPartialName("", "plain"),
            () => image.SetSpriteIndex(3), () => image.SetSpriteIndex(0), () => image.SetSpriteIndex(4), () => image.SetSpriteIndex(-1),
        }.Select(act =>
        {
            act();
            return image.Sprite?.Name;
        }));
    }

    [Theory]
    [InlineData(Membership.Admin | Membership.Vip, "helm")]
    [InlineData(Membership.SVip | Membership.Vip, "crown")]
    [InlineData(Membership.Normal, null)]
    public void Members_have_their_sign(Membership membership, string? icon)
    {
        var image = new Node().Add<SpecIconImage>();
        image.ApplyMembership(membership);
        Assert.Equal((icon, icon != null), (image.Sprite?.Name, image.Node.Active));
    }
}
