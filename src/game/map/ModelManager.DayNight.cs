using Quarnel.Engine;

namespace Quarnel;

/// <summary>Night lamps, and the ground's material before and after the opening clean-up.</summary>
public sealed partial class ModelManager
{
    const string Lamp = "DG", Ground = "VQ1_dizuo/Mater", OldDecor = "VQ1_dizuo/VQ1_wuding/Old";

    /// <summary>The ground's material before the clean-up.</summary>
    public Material? TextureOld { get; set; }

    public Material? TextureNew { get; set; }

    /// <summary>Switches the map's lamps on or off.</summary>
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
        if ((isOld ? TextureOld : TextureNew) is { } material)
            ground.SharedMaterials = [material, .. ground.SharedMaterials.Skip(1)];
        AllModel.Transform.Find(OldDecor)?.Object.SetActive(isOld);
    }
}
