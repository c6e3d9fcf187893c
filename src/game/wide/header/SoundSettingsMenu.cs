using Orb.Bingo.Client.content;
using Orb.Common.Client;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Header
{
    public class SoundsComponentViewWeb : Component
    {
        public Toggle soundsToggle = null!;
    }

    public class SoundsComponentWeb : IHeaderComponent
    {
        readonly SoundsComponentViewWeb view;
        readonly Orb.Bingo.Client.content.header.SoundSettingsMenu menu;

        public SoundsComponentWeb(SoundsComponentViewWeb view, ISoundManager soundManager, ContentPaneWeb pane)
        {
            this.view = view;
            menu = new(soundManager, view.soundsToggle, pane);
            view.soundsToggle.Changed += _ => ShowSoundsSettings();
        }

        public void ShowSoundsSettings() => menu.ToggleVisible();
        public void Show() => view.soundsToggle.Node.Active = true;
        public void Hide() => view.soundsToggle.Node.Active = false;
    }
}

namespace Orb.Bingo.Client.content.header
{
    /// <summary>The volumes, in a menu that hangs from the header while its button is on.</summary>
    public class SoundSettingsMenu : SimplePresenter<SoundSettingsMenuView>
    {
        readonly ISoundManager _soundManager;
        readonly Toggle _button;
        readonly ContentPaneWeb _pane;

        public SoundSettingsMenu(ISoundManager soundManager, Toggle button, ContentPaneWeb pane)
        {
            (_soundManager, _button, _pane) = (soundManager, button, pane);
            view!.Init(this, button.Node);
        }

        protected override SoundSettingsMenuView CreateView(params object?[] parameters)
            => Env.GetPrefab<SoundSettingsMenuView>(SoundSettingsMenuView.Template)!;

        public void ToggleVisible()
        {
            if (_button.On == view!.Visible) return;
            if (!_button.On)
            {
                view.Hide();
                return;
            }
            view.Show(_soundManager);
            _pane.GetContentPaneWebView().AddMenuPopup(view);
        }

        public void OnClickedOutside() => _button.On = false;
        public void OnSlider(float value) => _soundManager.VolumeMaster = value;

        /// <summary>Returns what is heard now.</summary>
        public float SetMasterMuted(bool muted)
        {
            _soundManager.MasterMuted = muted;
            return muted ? 0 : _soundManager.VolumeMaster;
        }

        public void SetEffectsMuted(bool muted) => _soundManager.SfxMuted = muted;
        public void SetAnnouncementMuted(bool muted) => _soundManager.AnnouncementMuted = muted;
    }

    public class SoundSettingsMenuView : RectTransformPanel
    {
        public const string Template = "gameheader/menu_sound_settings";
        const float Width = 288, RowHeight = 49;

        Slider masterVolumeSlider = null!;
        Toggle masterVolume = null!, sfx = null!, announcement = null!;

        public bool Visible { get; private set; }

        [ViewTemplate(Template + "_windows")]
        static Node Build()
        {
            var paper = Kit.Drop(new Node(), 200, "menu_sound_settings").Node;
            paper.SetParent(null);
            paper.Dock(1, 1, -12, -66, Width, 246);
            var view = paper.Add<SoundSettingsMenuView>();
            Kit.Icon(paper, "sound-on").Centred(36, 40, 38);
            view.masterVolumeSlider = Kit.Slider(paper, name: "Volume").At(66, 25, Width - 92, 30);
            view.masterVolume = Row(paper, 0, "LB_SOUND_SETTINGS_MENU_MASTER");
            view.sfx = Row(paper, 1, "LB_SOUND_SETTINGS_MENU_EFFECTS");
            view.announcement = Row(paper, 2, "LB_SOUND_SETTINGS_MENU_ANNOUNCEMENT");
            return paper;
        }

        static Toggle Row(Node paper, int index, string text)
        {
            var row = new Node("Row", paper).At(18, 74 + index * (RowHeight + 4), Width - 36, RowHeight);
            Kit.Piece(row, "Line", static (c, r) => c.DrawRect(r, new() { Color = Hue.Brass.WithAlpha(90) }), 0, "menu line")
                .At(0, 0, Width - 36, 1.5f);
            Kit.Text(row, "", Fonts.Strong.At(17), Hue.Ink, Align.Left).At(2, 1, 180, RowHeight).Localize(text);
            return Kit.Toggle(row, name: text).At(Width - 36 - 64, 9, 62, 32);
        }

        public void Init(SoundSettingsMenu presenter, Node button)
        {
            masterVolumeSlider.Changed += value =>
            {
                presenter.OnSlider(value);
                masterVolume.On = value > 0;
            };
            masterVolume.Changed += on => SetSliderValue(presenter.SetMasterMuted(!on), fireEvent: false);
            sfx.Changed += on => presenter.SetEffectsMuted(!on);
            announcement.Changed += on => presenter.SetAnnouncementMuted(!on);
            announcement.Node.Parent!.Active = Env.GetBoolean("ENABLE_ANNOUNCEMENT_SOUNDS");
            var outside = Node.Add<HideIfClickedOutside>();
            outside.SetExtraRect(button);
            outside.OnClickedOutside += presenter.OnClickedOutside;
        }

        public void Show(ISoundManager sounds)
        {
            SetSliderValue(sounds.MasterMuted ? 0 : sounds.VolumeMaster, fireEvent: false);
            masterVolume.SetWithoutEvent(!sounds.MasterMuted);
            sfx.SetWithoutEvent(!sounds.SfxMuted);
            announcement.SetWithoutEvent(!sounds.AnnouncementMuted);
            Visible = true;
        }

        public void Hide()
        {
            Node.SetParent(Env.ParentlessRoot);
            Visible = false;
        }

        public void SetSliderValue(float value, bool fireEvent)
        {
            if (fireEvent) masterVolumeSlider.Value = value;
            else masterVolumeSlider.SetWithoutEvent(value);
        }
    }
}
