using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>A frame with a picture that floats over a person in the venue.</summary>
public sealed class BubbleFrame : Component
{
    public SceneObject picture = null!;
}

/// <summary>Shows one bubble at a time over a person or a vehicle.</summary>
public sealed class Bubbles : Component, ILateUpdate
{
    const string TextType = "3", StoreHouseTag = "StoreHouse";

    static readonly Quaternion towardsCamera = Angles.ToRotation(0, 225, 0);

    readonly Queue<(string Image, float Seconds)> pending = [];
    SceneObject? frame;
    float secondsLeft;

    /// <summary>The name of the picture that is shown, or "".</summary>
    public string Image { get; private set; } = "";

    /// <summary>Shows a mood or speech bubble once the earlier ones have had their time.</summary>
    public void AddBubbleList(string image, float seconds) => pending.Enqueue((image, seconds));

    /// <summary>Replaces the current bubble.</summary>
    /// <param name="seconds">0 keeps it until it is replaced.</param>
    public void CreateBubble(string frameName, string image, float seconds)
    {
        DestroyBubble();
        frame = NewAIAssetLoad.Take(frameName);
        if (frame == null)
        {
            LogUtil_qbt.LogError("AI-- Exception bubble is null:" + frameName);
            return;
        }
        var sprite = FindSprite(image);
        if (sprite == null) LogUtil_qbt.LogError("AI-- Error! mat is null, path is " + image);
        var picture = frame.Get<BubbleFrame>()!.picture.Get<PictureRenderer>()!;
        picture.Picture = sprite;
        picture.Enabled = sprite != null;
        frame.Transform.SetParent(Transform, keepWorld: false);
        frame.Transform.LocalPosition = new(0, Define.OffSetUp, 0);
        frame.Transform.LocalScale = new Vector3(0.3f);
        frame.Transform.ScaleTo(1, Appearance.FadeSeconds);
        frame.Layer = Object.Layer;
        SceneHelper.Instance.SetMeshLayer(frame, Object.Layer);
        Image = image;
        secondsLeft = seconds > 0 ? seconds : float.PositiveInfinity;
    }

    /// <summary>Makes a tap on the current bubble open the warehouse.</summary>
    public void OpenWarehouseOnTap()
    {
        frame?.Tag = StoreHouseTag;
        frame?.Get<BoxCollider>()?.Enabled = true;
    }

    /// <summary>Shows a row's bubble in the HUD if it is one with a line of text. Returns false for any other row.</summary>
    public bool TryShowText(RowData action, string image)
    {
        if (action.GetValue("bubble_type") != TextType) return false;
        if (action.List("bubble_id").Pick() is not { } key)
        {
            Log.Error($"Error! bubbleID is Empty name:{Name} curAction: {action.GetValue("desc")}");
            return true;
        }
        var text = NameOf(key);
        ServiceUpManage.instance?.RoleExpressionInit(Transform, image, text, action.Seconds("bubble_time"));
        return true;
    }

    public void DestroyBubble()
    {
        if (frame == null) return;
        frame.Get<BoxCollider>()?.Enabled = false;
        ObjectPoolManager.Instance.Recycle(frame);
        frame = null;
        Image = "";
    }

    public void LateUpdate()
    {
        if (frame == null && pending.TryDequeue(out var next)) ShowQueued(next.Image, next.Seconds);
        if (frame == null) return;
        frame.Transform.Rotation = towardsCamera;
        secondsLeft -= World.Time.Delta;
        if (secondsLeft <= 0) DestroyBubble();
    }

    void ShowQueued(string image, float seconds)
    {
        if (seconds <= 0) return;
        if (Define.MoodList.Contains(image)) CreateBubble(Define.MoodFrameStr, image, seconds);
        else if (Define.BubbleList.Contains(image)) CreateBubble(Define.BubbleFrameStr, image, seconds);
        else Log.Error("Error! not found bubble By List");
    }
}
