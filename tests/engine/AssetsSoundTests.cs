/*
 * Checks the sound mixer and the clips built from recipe text by looking at sample values. The
 * mixer tests start constant clips through Play, move playback on by mixing into a buffer or by
 * running the world, then read the output or IsPlaying. The recipe tests have Record turn XML into
 * a clip and measure its pitch or its loop seam. The test framework creates a new instance per
 * test, so each has its own world and folder.
 */
using Quarnel.Pack;

namespace Quarnel.Engine.Tests;

public sealed class AssetsSoundTests : IDisposable
{
    readonly World world = new(new SilentHost());
    readonly string folder = Directory.CreateTempSubdirectory("quarnel-sounds-").FullName;

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// A constant mono signal makes the mixed result independent of the playback position: 3276 of
    /// 32768 is heard as 0.1 at full volume.
    /// </summary>
    static AudioClip Steady(float seconds, short value) =>
        new("steady", 1, [.. Enumerable.Repeat(value, (int)(seconds * AudioClip.Rate))]);

    AudioSource Play(AudioClip clip, SoundGroup group = SoundGroup.Effects, bool loop = false)
    {
        var source = new SceneObject("source").Add<AudioSource>();
        source.Clip = clip;
        source.Group = group;
        source.Loop = loop;
        source.Play();
        return source;
    }

    /// <summary>Mixes the given duration and returns the last sample.</summary>
    float MixLastSample(float seconds = 0.02f)
    {
        world.Frame(0);
        // The output is interleaved stereo, hence two floats for each frame of the rate.
        var samples = new float[(int)(seconds * AudioClip.Rate) * 2];
        world.Service<SoundMixer>().Mix(samples);
        return samples[^1];
    }

    [Fact]
    public void Effects_and_music_have_separate_volumes()
    {
        var mixer = world.Service<SoundMixer>();
        mixer.HasOutput = true;
        Play(Steady(1, 3276), SoundGroup.Music);
        Play(Steady(1, 6553));
        // 3276 gives 0.1 and 6553 gives 0.2, so both groups add up to 0.3; muting effects leaves
        // 0.1, and half the listener volume 0.05.
        Assert.Equal(0.3f, MixLastSample(), 0.01f);
        mixer.SetVolume(SoundGroup.Effects, 0);
        Assert.Equal(0.1f, MixLastSample(), 0.01f);
        mixer.ListenerVolume = 0.5f;
        Assert.Equal(0.05f, MixLastSample(), 0.01f);
    }

    [Fact]
    public void The_limiter_prevents_clipping()
    {
        world.Service<SoundMixer>().HasOutput = true;
        for (var i = 0; i < 5; i++) Play(Steady(1, 20000));
        // Five clips of 20000 / 32768 = 0.61 sum to about 3.05, far beyond full scale.
        Assert.InRange(MixLastSample(), 0.9f, 0.951f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sound_ends_with_and_without_a_device(bool hasOutput)
    {
        world.Service<SoundMixer>().HasOutput = hasOutput;
        var (once, looping, cut) = (Play(Steady(0.5f, 100)), Play(Steady(0.5f, 100), loop: true), Play(Steady(5, 100)));
        Pass(0.4f);
        Assert.True(once.IsPlaying && looping.IsPlaying && cut.IsPlaying);
        cut.Object.Destroy();
        Pass(0.2f);
        Assert.True(!once.IsPlaying && looping.IsPlaying && !cut.IsPlaying);

        void Pass(float seconds)
        {
            // With a device, time in a sound passes by mixing; without one, world time has to end
            // it. At 0.6 s in total the half-second clip is over, while the five-second one stops
            // only because its object was destroyed.
            if (hasOutput) MixLastSample(seconds);
            else world.RunFor(seconds);
        }
    }

    AudioClip Record(string recipe)
    {
        Directory.CreateDirectory(folder + "/sounds");
        File.WriteAllText(folder + "/sounds/test.xml", $"<sounds>{recipe}</sounds>");
        using var content = new ContentSource(folder);
        return content.Load("audios/test")!.Find<AudioClip>("test")!;
    }

    [Theory]
    [InlineData("sine", "A4", 440)]
    [InlineData("string", "E2", 82.41)]
    [InlineData("string", "Bb5", 932.33)]
    public void Instruments_are_in_tune(string wave, string note, double frequency)
    {
        var clip = Record($"""
            <voice name="v"><tone wave="{wave}" decay="4" bright=".3"/></voice>
            <sound name="test" room="0"><line voice="v" step="1" plays="{note}"/></sound>
            """);
        // FrequencyOf counts one sample per frame, so an interleaved stereo clip would give a
        // wrong pitch.
        Assert.Equal(1, clip.Channels);
        Assert.Equal(frequency, FrequencyOf(clip.Samples.AsSpan(6400, 12800), frequency), frequency * 0.004);
    }

    /// <summary>Measures the frequency by autocorrelation over several periods, searching near the expected value.</summary>
    static double FrequencyOf(ReadOnlySpan<short> samples, double expected)
    {
        // Several periods make rounding to whole samples matter less: 82.41 Hz uses 4, 440 Hz the
        // maximum of 15. Below 20 Hz there would be none and the result would be NaN.
        var periods = Math.Min((int)(expected / 20), 15);
        var (best, correlation) = (0, double.MinValue);
        var around = periods * AudioClip.Rate / expected;
        for (var shift = (int)(around * 0.97); shift < around * 1.03; shift++)
        {
            var sum = 0.0;
            // Each shift sums the same number of products, so the sums are comparable; a shift
            // above 3200 would read past the end.
            for (var i = 0; i < samples.Length - 3200; i++) sum += samples[i] * (double)samples[i + shift];
            if (sum > correlation) (best, correlation) = (shift, sum);
        }
        return periods * (double)AudioClip.Rate / best;
    }

    [Fact]
    public void Music_loops_without_a_click()
    {
        var clip = Record("""
            <voice name="v"><tone attack=".05" sustain="1" release="1.2"/></voice>
            <sound name="test" beats="240" order="A B" room=".3">
              <section name="A" chords="F C7"><line voice="v" above="F3" plays="x - - - x - - -"/></section>
              <section name="B" chords="Gm7,C7"><line voice="v" above="C2" plays="1 - 5 - 1 - 5 -"/></section>
            </sound>
            """);
        Assert.Equal(3f, clip.Seconds, 0.01f);
        var samples = clip.Samples;
        // Steps in the left channel, where the modulo makes the last entry the jump from the final
        // frame back to the first.
        var steps = Enumerable.Range(0, clip.Length).Select(i => Math.Abs(samples[2 * i] - samples[(2 * i + 2) % samples.Length]))
            .ToList();
        Assert.InRange(steps[^1], 0, steps.SkipLast(1).Max());
        // The cast to int is needed because Math.Abs throws for a short of -32768.
        Assert.True(clip.Samples.Take(100).Any(sample => Math.Abs((int)sample) > 500),
            "The reverb tail must wrap around to the start");
    }
}
