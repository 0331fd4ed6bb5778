using Quarnel.Engine;

namespace Quarnel;

/// <summary>Lamps by night, and the ground before and after the great cleaning.</summary>
public sealed partial class ModelManager
{
    const string Lamp = "DG", Ground = "VQ1_dizuo/Mater", OldLook = "VQ1_dizuo/VQ1_wuding/Old";

    /// <summary>What the ground wears before the great cleaning, and after it.</summary>
    public Material? TextureOld { get; set; }

    public Material? TextureNew { get; set; }

    /// <summary>Lights the lamps of the map, or puts them out.</summary>
    public void DayNightChange(WorkType workType)
    {
        LogUtil_qbt.LogInfo("场景日夜变换" + workType);
        if (workType is WorkType.daytime or WorkType.night) Light(AllModel.Transform);

        void Light(Transform part)
        {
            foreach (var child in part.Children)
            {
                if (child.Name.Split('_')[0] == Lamp) child.Object.SetActive(workType == WorkType.night);
                Light(child);
            }
        }
    }

    void ShowGround(bool isOld)
    {
        if (AllModel.Transform.Find(Ground)?.Object.Get<MeshRenderer>() is not { } ground) return;
        if ((isOld ? TextureOld : TextureNew) is { } look) ground.SharedMaterials = [look, .. ground.SharedMaterials.Skip(1)];
        AllModel.Transform.Find(OldLook)?.Object.SetActive(isOld);
    }
}
