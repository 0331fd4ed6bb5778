/*
 * Keeps one combined delegate for each button type and calls it on Broadcast. Adding, removing and
 * broadcasting all compare delegate types, so everyone who uses a key must agree on one CallBack
 * shape, and a mismatch throws.
 */
using Quarnel.Engine;

namespace Quarnel;

public enum BtnType { Btn_edit, Btn_drawMesh }

/// <summary>The editor's buttons, named like their objects.</summary>
public enum BtnName
{
    Btn_edit, Btn_editmap, Btn_undo, Btn_save, Btn_load, Btn_creat, Btn_delete, Btn_addRegion, Btn_saveRegion, Btn_cancelSelect,
    Btn_getmodel,
}

public delegate void CallBack();

public delegate void CallBack<T>(T first);

public delegate void CallBack<T, X>(T first, X second);

public delegate void CallBack<T, X, Y>(T first, X second, Y third);

public delegate void CallBack<T, X, Y, Z>(T first, X second, Y third, Z fourth);

public delegate void CallBack<T, X, Y, Z, W>(T first, X second, Y third, Z fourth, W fifth);

/// <summary>Connects the editor's panels to its controller. The first listener of a key fixes that key's delegate type.</summary>
public static class ButtonManager
{
    /// <summary>
    /// Looked up in the current world at each access, so listeners belong to that world and not to
    /// this static class.
    /// </summary>
    static Dictionary<BtnType, Delegate> EventTable => World.Current.Service<Table>().Listeners;

    public static void AddListener(BtnType key, Delegate callBack)
    {
        var stored = EventTable.GetValueOrDefault(key);
        if (stored != null && stored.GetType() != callBack.GetType())
            throw new InvalidOperationException(
                $"尝试为事件{key}添加不同类型的委托，当前事件所对应的委托是{stored.GetType()}，要添加的委托类型为{callBack.GetType()}");
        // Delegates are immutable, so the combined one must be stored back. With nothing stored,
        // Combine returns callBack itself.
        EventTable[key] = Delegate.Combine(stored, callBack);
    }

    public static void RemoveListener(BtnType key, Delegate callBack)
    {
        if (!EventTable.TryGetValue(key, out var stored)) throw new InvalidOperationException($"移除监听错误，没有事件{key}");
        if (stored.GetType() != callBack.GetType())
            throw new InvalidOperationException(
                $"移除监听错误：尝试为事件{key}移除不同的委托，当前委托为{stored.GetType()}，要移除的委托{callBack.GetType()}");
        // Remove returns null once the last listener is gone. Dropping the entry then frees the
        // key to take another delegate type.
        if (Delegate.Remove(stored, callBack) is { } rest) EventTable[key] = rest;
        else EventTable.Remove(key);
    }

    public static void Broadcast(BtnType key) => Find<CallBack>(key)?.Invoke();

    public static void Broadcast<T>(BtnType key, T a) => Find<CallBack<T>>(key)?.Invoke(a);

    public static void Broadcast<T, X>(BtnType key, T a, X b) => Find<CallBack<T, X>>(key)?.Invoke(a, b);

    public static void Broadcast<T, X, Y>(BtnType key, T a, X b, Y c) => Find<CallBack<T, X, Y>>(key)?.Invoke(a, b, c);

    public static void Broadcast<T, X, Y, Z>(BtnType key, T a, X b, Y c, Z d) =>
        Find<CallBack<T, X, Y, Z>>(key)?.Invoke(a, b, c, d);

    public static void Broadcast<T, X, Y, Z, W>(BtnType key, T a, X b, Y c, Z d, W e) =>
        Find<CallBack<T, X, Y, Z, W>>(key)?.Invoke(a, b, c, d, e);

    /// <summary>
    /// No listeners gives null, and the broadcast does nothing. Listeners of another shape throw: a
    /// key that holds CallBack&lt;BtnName, CallBack&lt;BtnName&gt;&gt; cannot be broadcast without
    /// arguments.
    /// </summary>
    static TShape? Find<TShape>(BtnType key) where TShape : Delegate => EventTable.GetValueOrDefault(key) switch
    {
        null => null,
        TShape listeners => listeners,
        var other => throw new InvalidOperationException($"广播事件错误：事件{key}对应的委托具有不同的类型{other.GetType()}"),
    };

    sealed class Table
    {
        public Dictionary<BtnType, Delegate> Listeners { get; } = [];
    }
}
