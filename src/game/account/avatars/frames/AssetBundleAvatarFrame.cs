using Orb.Bingo.AssetBundles;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.AvatarFrame;

public interface IAssetBundleAvatarFrame
{
    /// <summary>Puts a frame around the picture, now or when it has come.</summary>
    void GetFrame(int frameId, AvatarFrameView view);
}

/// <summary>Fetches each frame once. The one for everybody takes the place of any that can't be had.</summary>
public class AssetBundleAvatarFrame : AssetBundleBase, IAssetBundleAvatarFrame
{
    public const string AVATAR_FRAMES_PATH = "game/avatar_frames/", FRAMESKINS = "frameskins_", SKIN_FRAME_PREFAB_LABEL = "frame";

    readonly Dictionary<int, FrameSkin?> _frames = [];
    readonly Dictionary<int, List<AvatarFrameView>> _waiting = [];
    readonly AvatarFrameConfig _avatarFrameConfig;

    public AssetBundleAvatarFrame(AvatarFrameConfig avatarFrameConfig)
    {
        (_avatarFrameConfig, basePath) = (avatarFrameConfig, AVATAR_FRAMES_PATH);
        FrameSkins.Offer(id => $"{AVATAR_FRAMES_PATH}{FRAMESKINS}{id}/{SKIN_FRAME_PREFAB_LABEL}");
    }

    public override string BundleName { get => basePath + base.BundleName; set => base.BundleName = value; }

    public override Task Preload()
    {
        Load(_avatarFrameConfig.DefaultAvatarFrameId);
        return Task.CompletedTask;
    }

    public void GetFrame(int frameId, AvatarFrameView view)
    {
        view.Wanted = frameId;
        if (_frames.TryGetValue(frameId, out var frame)) view.SetAvatarFrame(frame);
        else if (_waiting.TryGetValue(frameId, out var others)) others.Add(view);
        else
        {
            _waiting[frameId] = [view];
            Load(frameId);
        }
    }

    void Load(int frameId)
    {
        BundleName = FRAMESKINS + frameId;
        LoadAsset<AvatarLook>((look, info) =>
        {
            if (look?.Frame == null)
            {
                OrbLog.LogWarning(LogType.AvatarFrame, "Couldn't get frame from {0}", frameId);
                if (frameId != _avatarFrameConfig.DefaultAvatarFrameId) UseDefault(frameId);
                else Take(frameId, null);
            }
            else Take(frameId, look.Frame);
        }, SKIN_FRAME_PREFAB_LABEL);
    }

    void UseDefault(int frameId)
    {
        var common = _avatarFrameConfig.DefaultAvatarFrameId;
        if (!_frames.ContainsKey(common)) Load(common);
        Take(frameId, _frames.GetValueOrDefault(common));
    }

    void Take(int frameId, FrameSkin? frame)
    {
        _frames[frameId] = frame;
        if (_waiting.Remove(frameId, out var views))
            foreach (var view in views.Where(v => v.Exists() && v.Wanted == frameId))
                view.SetAvatarFrame(frame);
    }
}

public enum LogType { AvatarFrame = 0 }
