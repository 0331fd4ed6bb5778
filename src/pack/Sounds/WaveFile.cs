/*
 * Builds a single sound from the content folder and writes it as 16-bit PCM. Save looks for the
 * recipe that lists the sound among its assets, builds it and hands the clip to Write; an unknown
 * name or a template error goes to the error stream and gives exit code 1.
 */
using System.Runtime.InteropServices;
using System.Text;
using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>Exports a game sound as a WAV file.</summary>
static class WaveFile
{
    /// <summary>Returns the process exit code.</summary>
    public static int Save(string name, string file)
    {
        var content = new ContentFolder(AllContent.RequireFolder());
        var recipe = AllContent.Plan(content).Find(recipe => recipe.Assets.Contains(("sound", name)));
        if (recipe == null)
        {
            Console.Error.WriteLine($"There is no sound \"{name}\"");
            return 1;
        }
        try
        {
            // The recipe is built before Write creates the file, so a template error leaves an
            // existing file as it was. Other exceptions, such as a failed write, pass through to
            // the caller.
            Write(recipe.Build(new Sources(content)).Find<AudioClip>(name)!, file);
            return 0;
        }
        catch (TemplateException error)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    static void Write(AudioClip clip, string file)
    {
        using var writer = new BinaryWriter(File.Create(file), Encoding.ASCII);
        var samples = MemoryMarshal.AsBytes(clip.Samples.AsSpan());
        // Bytes per moment of sound over all channels: 2 in mono, 4 in stereo.
        var frame = clip.Channels * sizeof(short);
        // The u8 literals are written as bare bytes; a string would get a length prefix, which
        // breaks the header.
        writer.Write("RIFF"u8);
        // The size of all that follows this field: 4 bytes for WAVE, 24 for the format chunk, 8
        // for the data chunk's header, then the samples.
        writer.Write(36 + samples.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)clip.Channels);
        writer.Write(AudioClip.Rate);
        writer.Write(AudioClip.Rate * frame);
        writer.Write((short)frame);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(samples.Length);
        writer.Write(samples);
    }
}
