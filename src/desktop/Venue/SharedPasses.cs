using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Venue;

/// <summary>The passes that the venue and all stages share, so that each mesh and sprite is on the GPU only once.</summary>
/// <param name="findDrawing">See <see cref="VenuePainter.FindDrawing"/>.</param>
sealed class SharedPasses(Func<Sprite, SKPicture?> findDrawing) : IDisposable
{
    public MovingPass Moving { get; } = new();

    public BillboardPass Billboards { get; } = new(new BillboardTextures(findDrawing));

    public void Dispose()
    {
        Moving.Dispose();
        Billboards.Dispose();
    }
}
