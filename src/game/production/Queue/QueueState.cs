using Quarnel.Rules;

namespace Quarnel;

/// <summary>A snapshot of an area's production queue.</summary>
public sealed class QueueState
{
    public QueueState(RegionData region)
    {
        var running = region.ProduceDatas.Where(produce => produce.SurplusTime > 0).ToList();
        var finished = region.ProduceDatas.Where(produce => produce.SurplusTime <= 0);
        var queuedIds = running.Select(produce => produce.RecipeId).Concat(region.ProduceWaitDatas);
        Queued = [.. queuedIds.Select(ProductInformationPage.Of)];
        Finished = [.. finished.Select(produce => ProductInformationPage.Of(produce.RecipeId))];
        IsWorking = running.Count > 0;
        IsQueueWait = region.ProduceDatas.Count >= Economy.MaxScheduledProductions;
        FinishTime = IsWorking ? (long)running[0].FinishTime : 0;
        SecondsLeft = IsWorking ? running[0].SurplusTime : Queued.FirstOrDefault()?.parturitionTime ?? 0;

        var mapId = region.Map.MapId.ToInt();
        var settings = Tables.Row("SceneNumber", mapId);
        var activateBoxPrice = settings.Ids("proc_line_price");
        OpenSlots = settings.Int("produce_line") + region.BuyedProduceNum;
        NextSlotPrice = region.BuyedProduceNum < activateBoxPrice.Length ? activateBoxPrice[region.BuyedProduceNum] : null;
        FinishPrice = GlobalDataManater.Economy.FinishProductionPrice(mapId, SecondsLeft);
    }

    /// <summary>The unfinished productions in slot order.</summary>
    public IReadOnlyList<ProductInformationPage> Queued { get; }

    public IReadOnlyList<ProductInformationPage> Finished { get; }

    public bool IsWorking { get; }

    /// <summary>Whether the next production goes onto the waiting list.</summary>
    public bool IsQueueWait { get; }

    /// <summary>When the running production ends, in server seconds; 0 if there is none.</summary>
    public long FinishTime { get; }

    /// <summary>Of the product in slot 0; its whole duration while it waits.</summary>
    public double SecondsLeft { get; }

    public int OpenSlots { get; }

    /// <summary>In diamonds; null when all slots are bought.</summary>
    public int? NextSlotPrice { get; }

    /// <summary>In diamonds.</summary>
    public int FinishPrice { get; }

    /// <summary>Whether the line has stopped because no place for finished goods is left.</summary>
    public bool IsCompleteProductionFull => Finished.Count >= Economy.MaxScheduledProductions;

    public bool IsFreeProductionQueue => Queued.Count < OpenSlots;
}
