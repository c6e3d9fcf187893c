using Orb.Framework.ToastNotifications.ExternalData;
using R3;

namespace Orb.Framework.ToastNotifications.Toast;

public interface IToastModel
{
    ReactiveProperty<ToastState> State { get; }
    Action<IToastController>? ClickEvent { get; }

    /// <summary>The place in the stack; 0 is the newest notice.</summary>
    int Order { get; set; }

    /// <summary>It never closes by itself.</summary>
    bool IsImmortal { get; set; }

    /// <summary>Seconds; 0 is forever.</summary>
    float LifeTime { get; set; }
    bool IsClickable { get; }

    /// <summary>How far it must be pushed aside to close, in pixels of the screen.</summary>
    int NeededSwipeDelta { get; }
}

/// <summary>What a notice shows. Derived models add what their kind needs.</summary>
public class ToastModel<TOpenData> : IToastModel where TOpenData : IToastOpenData
{
    float lifeTime;

    public ToastModel() => lifeTime = DefaultLifetime;

    public TOpenData OpenData { get; private set; } = default!;
    public ReactiveProperty<ToastState> State { get; } = new(ToastState.None);
    public Action<IToastController>? ClickEvent { get; private set; }
    public int Order { get; set; }

    public virtual float DefaultLifetime => 5;
    public virtual bool IsClickable => true;
    public virtual int NeededSwipeDelta => 200;
    public float LifeTime { get => lifeTime; set => lifeTime = Math.Max(0, value); }

    public virtual bool IsImmortal
    {
        get => LifeTime <= 0;
        set
        {
            if (value != IsImmortal) LifeTime = value ? 0 : DefaultLifetime;
        }
    }

    public virtual void SetInputData(TOpenData openData)
    {
        (OpenData, ClickEvent) = (openData, openData.ClickEvent);
        if (openData.Lifetime is { } lifetime) LifeTime = lifetime;
    }
}
