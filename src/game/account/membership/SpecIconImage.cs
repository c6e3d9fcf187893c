using Orb.Bingo.Membership;
using Orb.Common.Client.data;
using Orb.Game.Kit;

namespace Orb.Common.Client.data
{
    public enum SpecIconSize { giga = 0, large = 1, medium = 2, mediumextra = 3, small = 4, smallextra = 5, tiny = 6, tinyextra = 7 }
}

namespace Orb.Common.Client.gui.ugui
{
    /// <summary>Marks staff and members. It takes no place for others.</summary>
    public class SpecIconImage : Picture
    {
        static readonly float[] sizes = [96, 64, 40, 46, 24, 28, 16, 20];
        static readonly (Membership Flag, string Icon)[] icons =
            [(Membership.Employee, "anchor"), (Membership.Admin, "helm"), (Membership.SVip, "crown"), (Membership.Vip, "vip")];

        public SpecIconSize Size { get; init; } = SpecIconSize.smallextra;

        public void ApplyMembership(Membership membership)
        {
            var icon = icons.FirstOrDefault(i => membership.HasFlag(i.Flag)).Icon;
            Sprite = icon == null ? null : Pictures.Get("icons/" + icon);
            Node.Active = Sprite != null;
        }

        // Never squeezed.
        public override float MinWidth => PreferredWidth;
        public override float MinHeight => PreferredHeight;
        public override float PreferredWidth => Sprite == null ? 0 : sizes[(int)Size];
        public override float PreferredHeight => PreferredWidth;
    }
}
