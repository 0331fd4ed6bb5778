namespace Quarnel.Data.Tests;

public sealed class SnapshotTests
{
    [Theory]
    [InlineData("<snapshot fit='yes'/>", "needs a name")]
    [InlineData("<snapshot name='bed'/><change prefix='sofa' fit='yes'/>", "starts with sofa")]
    [InlineData("<snapshot name='bed01'/><snapshot name='bed' variants='01:gray'/>", "bed01 is already defined")]
    [InlineData("<snapshot name='coin'/>", "coin is already defined")]
    public void A_mistake_is_reported_by_every_run_until_it_is_fixed(string snapshots, string problem)
    {
        using var content = new TemporaryContent();
        content.Write("pictures/icons/coin.svg",
            "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8'><circle r='4'/></svg>");
        Assert.Empty(content.Pack().Errors);

        content.Write("pictures/shots.xml", $"<snapshots>{snapshots}</snapshots>");
        Assert.Contains(problem, Assert.Single(content.Pack().Errors));
        Assert.Contains(problem, Assert.Single(content.Pack().Errors));

        content.Write("pictures/shots.xml", "<snapshots><snapshot name='bed'/></snapshots>");
        Assert.Empty(content.Pack().Errors);
    }
}
