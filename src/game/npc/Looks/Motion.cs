namespace Quarnel;

/// <summary>The animation states that the code refers to. The action rows name all others.</summary>
public static class Motion
{
    public const string Stand = "zhanli", Walk = "xingzou", Sleep = "shuijiao", Drive = "xingshi";
    public const string Greet = "dazhaohu", Cheer = "huanghu";
}
