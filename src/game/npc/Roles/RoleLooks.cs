/*
 * Turns the presentation columns of a role's current row into what the player sees and hears. When
 * a row loads, AIAction first has the animation, effect and sound set, then starts the row, and
 * only then asks for the bubble and the progress bar, so a row that destroys the role or moves it
 * on shows neither. Durations and animation speeds follow the role's SpeedUpRate. The mute state
 * and the audio source outlive the row.
 */
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Shows what a role's row asks for: animation, effect, sound, bubble and progress bar.</summary>
sealed class RoleLooks(AIAction role)
{
    const string WarehouseBubble = "4";
    const float MaxSoundDistance = 20;

    AudioSource? audioSource;
    /// <summary>
    /// Kept apart from the audio source, which exists only from the first sound on, so that an
    /// earlier mute still applies to it.
    /// </summary>
    bool isMuted;

    public Appearance Appearance { get; } = role.Object.GetOrAdd<Appearance>();

    public Bubbles Bubbles { get; } = role.Object.GetOrAdd<Bubbles>();

    /// <summary>An empty name freezes the pose.</summary>
    public RowAnimation Animation => field ??= new(role.Walker, Play);

    /// <param name="cell">A template name, optionally followed by "|" and an offset.</param>
    public void SetEffect(string cell)
    {
        // "name|1_0_2" gives the effect "name" at offset 1, 0, 2; without exactly one "|" the
        // offset is the default.
        var parts = cell.Split('|');
        if (!Appearance.SetEffect(parts[0], parts is [_, var offset] ? offset.ToVector3Array('_') : default))
            LogUtil_qbt.LogError($"AI-- effect error:{parts[0]},action:{role.ActionId},name:{role.Name}");
    }

    /// <param name="cell">A loop flag and a sound name joined by "#"; empty stops the sound.</param>
    public void SetSound(string cell)
    {
        if (cell == "") audioSource?.Stop();
        // A cell without exactly one "#" ends here; unless it is empty, the previous sound plays
        // on.
        if (cell.Split('#') is not [var loop, var name]) return;
        audioSource ??= role.Object.Add<AudioSource>();
        audioSource.MaxDistance = MaxSoundDistance;
        // A muted sound still plays, at volume 0, so that unmuting makes it audible in the middle
        // of a row.
        audioSource.Volume = isMuted ? 0 : 1;
        audioSource.Loop = loop.ToInt() != 0;
        audioSource.Clip = AssetManager.Instance.LoadAsset<AudioClip>(GameConfigs.GetAudioPath(name));
        audioSource.Play();
    }

    public void SetSoundState(bool mute)
    {
        isMuted = mute;
        audioSource?.Volume = mute ? 0 : 1;
    }

    /// <summary>Replaces the previous bubble with the row's. A mood takes the place of a speech bubble.</summary>
    public void SetBubble(RowData row)
    {
        Bubbles.DestroyBubble();
        if (row.List("bubble_name").Pick() is { } image && !Bubbles.TryShowText(row, image))
        {
            Bubbles.CreateBubble(Define.BubbleFrameStr, image, row.Seconds("bubble_time"));
            if (row.GetValue("bubble_type") == WarehouseBubble) Bubbles.OpenWarehouseOnTap();
        }
        SetMood(row.GetValue("mood_name"), row.Seconds("mood_time"));
    }

    public void ShowProgressBar(RowData row)
    {
        var type = (BarType)row.Int("circle_type");
        if (type is not (BarType.Earning or BarType.Plain or BarType.DeskMoney)) return;
        var point = role.CurPoint;
        var area = MapTables.Area(point?.regionName ?? "");
        if (type == BarType.Earning && area == null)
        {
            LogUtil_qbt.LogError("AI-- rowData null:" + role.ActionId);
            return;
        }
        // At a rate of 2, a bar of 10 seconds fills in 5.
        var seconds = ServiceBar.SecondsOf(row, area) / role.SpeedUpRate;
        ServiceBar.Show(role.Transform, seconds, area, earns: type == BarType.Earning);
        // The drop uses the point read above, because the role may hold another one when the delay
        // ends.
        if (type == BarType.DeskMoney && point != null)
            role.After(seconds,
                () => AIFactory.Instance.Money.DropMoneyOnDesk(point.regionName, role.Transform, point.relationID));
    }

    public void Dismiss()
    {
        Bubbles.DestroyBubble();
        Appearance.Dismiss();
    }

    void SetMood(string face, float seconds)
    {
        if (face != "") Bubbles.CreateBubble(Define.MoodFrameStr, face, seconds);
    }

    void Play(string name)
    {
        if (name == "") Appearance.SetAnimationSpeed(0);
        else if (name == Motion.Drive) Appearance.SetAnimationSpeed(1);
        else Appearance.Play(name, SpeedOf(name), AIFactory.AnimateCrossTime);
    }

    /// <summary>
    /// At a rate of 2 and a walking speed of 1.5, a walk plays at 3 and other animations at 2.
    /// </summary>
    float SpeedOf(string animation) => role.SpeedUpRate * (Walker.IsWalkAnimate(animation) ? role.WalkAnimationSpeed : 1);
}
