using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Draws a particle system that stands on a canvas; its units are canvas units there.</summary>
static class CanvasParticles
{
    static readonly Material light = new("Light", Material.Light);

    public static void Draw(ParticleSystem system, ICanvasPainter painter, float alpha, in Matrix3x2 motion)
    {
        if (system.Count == 0) return;
        var clip = system.ClipTo;
        if (clip != null) painter.PushClip(clip.Size, clip.FromMiddle);
        var space = (system.StaysInWorld ? Matrix3x2.Identity : RectTransform.Flat(system.Transform.LocalToWorld)) * motion;
        // Every particle is the same picture, made bigger or smaller by its place, so that it has to be drawn only once.
        var size = new Vector2(MathF.Max(system.Size.Y, 1));
        if (system.Picture is { Size: { X: > 0, Y: > 0 } native }) size *= native / MathF.Max(native.X, native.Y);
        var material = system.IsAdditive ? light : null;
        Span<CanvasVertex> corners = stackalloc CanvasVertex[4];
        foreach (ref readonly var particle in system.Particles)
        {
            var color = system.ColorOf(particle);
            new ImageShapes(corners, color.WithAlpha(color.A * alpha).Packed).Whole(size);
            var place = Matrix3x2.CreateScale(system.SizeOf(particle) / MathF.Max(system.Size.Y, 1))
                * Matrix3x2.CreateRotation(particle.Angle * Angles.ToRadians)
                * Matrix3x2.CreateTranslation(particle.Position.X, particle.Position.Y) * space;
            painter.Draw(system.Picture, corners, place, material);
        }
        if (clip != null) painter.PopClip();
    }
}
