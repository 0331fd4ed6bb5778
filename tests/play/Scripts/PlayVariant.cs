using System.Numerics;

namespace Quarnel.Play;

/// <summary>Runs a play under other conditions than those written in it.</summary>
/// <param name="Screen">Replaces the play's screen size.</param>
/// <param name="Player">Applied after the "given" steps; a play without any keeps its new player.</param>
/// <param name="LastShot">The play ends after the "shot" step with this file name.</param>
public sealed record PlayVariant(Vector2? Screen = null, Action<PlayerSetup>? Player = null, string? LastShot = null);
