namespace Quarnel;

/// <summary>When an area is open, in minutes of the game day. Areas without hours never close.</summary>
readonly record struct OpeningHours(int Opens, int Closes)
{
    /// <summary>Parses a cell such as "9_0|21_30". "0" and "24" mean always open.</summary>
    public static OpeningHours Read(string cell) =>
        cell.Split('|') is [var opens, var closes] ? new OpeningHours(Minute(opens), Minute(closes)) : default;

    public bool IsOpenAt(int minute) => this == default || minute >= Opens && minute < Closes;

    /// <summary>True if the area opens at this minute, false if it closes, otherwise null.</summary>
    public bool? ChangeAt(int minute) => this == default ? null : minute == Opens ? true : minute == Closes ? false : null;

    static int Minute(string time) => time.Split('_') is [var hour, var minute] ? hour.ToInt() * 60 + minute.ToInt() : 0;
}
