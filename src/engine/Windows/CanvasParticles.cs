/*
 * Draws each particle of a system as one quad, all sharing a size and differing in matrix and
 * color, inside the system's own clip if it has one.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Draws a particle system on a canvas, in canvas units.</summary>
static class CanvasParticles
{
    static readonly Material light = new("Light", Material.Light);

    public static void Draw(ParticleSystem system, ICanvasPainter painter, float alpha, in Matrix3x2 motion)
    {
        if (system.Count == 0) return;
        var clip = system.ClipTo;
        if (clip != null) painter.PushClip(clip.Size, clip.FromCenter);
        // Particles that stay in the world skip the system's transform; the others follow it as it
        // moves.
        var space = (system.StaysInWorld ? Matrix3x2.Identity : RectTransform.Flat(system.Transform.LocalToWorld)) * motion;
        // All particles share one quad size and are scaled by their matrix, so the sprite is rasterized only once.
        var size = new Vector2(MathF.Max(system.Size.Y, 1));
        // The longer side keeps the full size: a 200 by 100 picture at size 50 gives 50 by 25.
        if (system.Picture is { Size: { X: > 0, Y: > 0 } native }) size *= native / MathF.Max(native.X, native.Y);
        var material = system.IsAdditive ? light : null;
        Span<CanvasVertex> corners = stackalloc CanvasVertex[4];
        foreach (ref readonly var particle in system.Particles)
        {
            var color = system.ColorOf(particle);
            new ImageShapes(corners, color.WithAlpha(color.A * alpha).Packed).Whole(size);
            // Relates the particle to the shared size: 10 over a Size.Y of 40 scales by 0.25.
            var matrix = Matrix3x2.CreateScale(system.SizeOf(particle) / MathF.Max(system.Size.Y, 1))
                * Matrix3x2.CreateRotation(particle.Angle * Angles.ToRadians)
                * Matrix3x2.CreateTranslation(particle.Position.X, particle.Position.Y) * space;
            painter.Draw(system.Picture, corners, matrix, material);
        }
        if (clip != null) painter.PopClip();
    }
}
