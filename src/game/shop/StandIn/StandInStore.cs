using System.Collections;
using System.Security.Cryptography;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Issues test receipts, and keeps them in the data folder until the game has consumed them.</summary>
public sealed class StandInStore : Component
{
    const string FileName = "receipts.json", OpenReceiptsKey = "open";
    const int TokenDigits = 20;

    /// <summary>How long a restore waits for one receipt to be consumed. Longer than the game waits for a reply.</summary>
    const float ConsumeTimeoutSeconds = 20;

    SettingsStore file = null!;

    /// <summary>Each is "product#token".</summary>
    string[] OpenReceipts
    {
        get => file.GetText(OpenReceiptsKey).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        set
        {
            file.Set(OpenReceiptsKey, string.Join(' ', value));
            file.Save();
        }
    }

    public void Sell(string product)
    {
        var receipt = CreateReceipt(product);
        OpenReceipts = [.. OpenReceipts, receipt];
        Report(receipt);
    }

    /// <summary>The game never consumes a receipt of this form, so it is handed over once and not kept.</summary>
    public void SellWithFourFields(string product) => Report($"desktop#test#{CreateReceipt(product)}");

    public void SellWithBadReceipt(string product) => Report($"{product}#invalid");

    public void Consume(string token) => OpenReceipts = [.. OpenReceipts.Where(receipt => receipt.Split('#')[^1] != token)];

    /// <summary>Reports the open receipts again, one at a time, because the game tracks only one.</summary>
    public void Restore()
    {
        StopRoutines();
        StartRoutine(ReportOpenReceipts());
    }

    protected override void Awake() => file = new SettingsStore(Path.Combine(World.Host.DataFolder, FileName));

    /// <summary>The game's own random numbers can repeat after a restart, and a used token grants nothing.</summary>
    static string CreateReceipt(string product) =>
        $"{product}#test-{product}-{RandomNumberGenerator.GetString("0123456789", TokenDigits)}";

    IEnumerator ReportOpenReceipts()
    {
        foreach (var receipt in OpenReceipts)
        {
            Report(receipt);
            var deadline = World.Time.RealNow + ConsumeTimeoutSeconds;
            yield return Wait.Until(() => !OpenReceipts.Contains(receipt) || World.Time.RealNow > deadline);
        }
    }

    void Report(string receipt) => World.Service<HostBridge>().Receive(HostCallback.Purchase, receipt);
}
