namespace Orb.Common.Core
{
    /// <summary>Tells which of its toggles is on, by its place among its siblings; -1 for none.</summary>
    public class EnhancedToggleGroup : ToggleGroup
    {
        readonly List<Toggle> watched = [];

        public event Action<int, bool>? OnSelectedChanged;

        public void Init()
        {
            foreach (var toggle in Toggles) Watch(toggle);
        }

        public void RegisterToggle(Toggle toggle)
        {
            toggle.Group = this;
            Register(toggle);
            Watch(toggle);
        }

        public bool Contains(Toggle toggle) => Toggles.Contains(toggle);
        public Toggle? ActivatedToggle => Active;
        public int IndexOfActivatedToggle => Active?.Node.Index ?? -1;

        void Watch(Toggle toggle)
        {
            if (watched.Contains(toggle)) return;
            watched.Add(toggle);
            toggle.Changed += OnToggleChanged;
        }

        void OnToggleChanged(bool isOn)
        {
            Validate();
            var index = IndexOfActivatedToggle;
            // Of the two that change places, the one that is on now tells it.
            if (isOn || index < 0) OnSelectedChanged?.Invoke(index, false);
        }
    }
}

namespace Orb.Common.Client.gui.ugui
{
    /// <summary>A button that shows some nodes while it is chosen, and others while it isn't.</summary>
    public class ToggleObject : Component
    {
        public enum ToggleState { None, Active, Disable }

        public Node[] activate = [], deactivate = [];
        ToggleState state;

        public Button? Button { get; private set; }
        public bool IsToggleActive => state == ToggleState.Active;

        public ToggleState State
        {
            get => state;
            set
            {
                if (value == ToggleState.None || value == state) return;
                state = value;
                UpdateState(value);
            }
        }

        public void UpdateState(ToggleState state)
        {
            foreach (var node in deactivate) node.Active = state == ToggleState.Disable;
            foreach (var node in activate) node.Active = state == ToggleState.Active;
        }

        protected override void OnWake()
        {
            if (state != ToggleState.None) UpdateState(state);
            Button = Get<Button>();
        }
    }

    /// <summary>Keeps one of several <see cref="ToggleObject"/>s chosen.</summary>
    public class ToggleButtonGroup : Component
    {
        public ToggleObject[] toggles = [];
        ToggleObject? latestSelectedToggleObject;

        public Action<ToggleObject>? onSelectedChange { get; set; }

        protected override void OnStart()
        {
            foreach (var toggle in toggles)
            {
                if (toggle.IsToggleActive) SetActiveToggle(toggle);
                // One that is still hidden wakes with its button later.
                if ((toggle.Button ?? toggle.Get<Button>()) is { } button) button.Clicked += () => SetActiveToggle(toggle);
            }
        }

        public void SetActiveToggle(ToggleObject toggle)
        {
            if (toggle == latestSelectedToggleObject) return;
            latestSelectedToggleObject = toggle;
            foreach (var t in toggles) t.State = t == toggle ? ToggleObject.ToggleState.Active : ToggleObject.ToggleState.Disable;
            onSelectedChange?.Invoke(toggle);
        }

        public void ForceToggleActive(ToggleObject toggle) => SetActiveToggle(toggle);
        public void SetActiveToggleObjectByIndex(int index)
        {
            if (index >= 0 && index < toggles.Length) SetActiveToggle(toggles[index]);
        }

        /// <summary>Changes how all look, but not which one is chosen.</summary>
        public void UpdateTogglesState(ToggleObject.ToggleState state, bool checkDefaultState)
        {
            foreach (var toggle in toggles)
                if (!checkDefaultState || toggle.State != ToggleObject.ToggleState.None)
                    toggle.State = state;
        }
    }
}
