using Orb.Framework.Core.Extensions;
using R3;

namespace Orb.Framework.Core.UI
{
    /// <summary>A typed text and whether something is wrong with it.</summary>
    public class StringWithError
    {
        public ReactiveProperty<string?> Text { get; } = new();
        public ReactiveProperty<bool> Error { get; } = new();
        public override string ToString() => Text.Value ?? "";
    }

    /// <summary>A text field with a mark beside it that shows while its text has an error.</summary>
    public class InputFieldWithError : Component
    {
        [NotCopied] readonly CompositeDisposable bindings = [];

        public InputField? InputField { get; set; }
        public Graphic? ErrorImage { get; set; }

        public string Text
        {
            get => InputField?.Text ?? "";
            set
            {
                if (InputField.Exists()) InputField.Text = value;
            }
        }

        /// <summary>The mark follows the bound text's error alone.</summary>
        public void SetError(bool error) { }

        /// <summary>Keeps the field and a text alike, both ways, as long as the field lives.</summary>
        public void Bind(StringWithError text)
        {
            var field = InputField ?? throw new InvalidOperationException($"{this} has no text field.");
            // The text's own value comes first, or an empty field would wipe it out.
            bindings.Add(text.Text.Subscribe(t => Text = t ?? ""));
            bindings.Add(field.OnValueChangedAsObservable().Subscribe(t => text.Text.Value = t));
            bindings.Add(text.Error.Subscribe(on =>
            {
                if (ErrorImage.Exists()) ErrorImage.Node.Active = on;
            }));
        }

        protected override void OnDestroy() => bindings.Dispose();
    }
}

namespace Orb.Framework.Core.Extensions
{
    public static class ReactiveInputExtension
    {
        /// <summary>The current text at once, then every change.</summary>
        public static Observable<string> OnValueChangedAsObservable(this InputField field) => Observable.Create<string>(observer =>
        {
            observer.OnNext(field.Text);
            field.Changed += observer.OnNext;
            return Disposable.Create(() => field.Changed -= observer.OnNext);
        });
    }
}
