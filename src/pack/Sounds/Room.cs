namespace Quarnel.Pack.Sounds;

/// <summary>The answer of a room: eight ways between its walls, all feeding each other, the high tones dying first.</summary>
sealed class Room
{
    static readonly float[] ways = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0617f, 0.0689f, 0.0797f];

    readonly Line[] lines;

    /// <param name="seconds">Until the last of a sound has died away.</param>
    public Room(float seconds) =>
        lines = [.. ways.Select(way => new Line((int)(way * Recording.Rate), MathF.Pow(0.001f, way / seconds)))];

    sealed class Line(int length, float keep)
    {
        readonly float[] samples = new float[length];
        int at;
        float soft;

        public float Next() => soft += (samples[at] - soft) * 0.62f;

        public void Put(float value)
        {
            samples[at] = value * keep;
            at = (at + 1) % length;
        }
    }

    /// <summary>The room's answer to a sound, as long as that is.</summary>
    public Recording Answer(Recording sound)
    {
        var answer = new Recording(sound.Length);
        Span<float> echoes = stackalloc float[ways.Length];
        for (var i = 0; i < sound.Length; i++)
        {
            var sum = 0f;
            for (var n = 0; n < lines.Length; n++) sum += echoes[n] = lines[n].Next();
            for (var n = 0; n < lines.Length; n++)
                lines[n].Put((n % 2 == 0 ? sound.Left[i] : sound.Right[i]) + echoes[n] - sum * 2 / lines.Length);
            answer.Left[i] = echoes[0] - echoes[2] + echoes[4] - echoes[6];
            answer.Right[i] = echoes[1] - echoes[3] + echoes[5] - echoes[7];
        }
        return answer;
    }
}
