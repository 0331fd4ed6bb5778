using Quarnel.Engine;

namespace Quarnel;

public enum CableCarType
{
    Null,

    /// <summary>In the station, free for a guest.</summary>
    Ready,

    /// <summary>First in the queue before the station.</summary>
    Wait,

    /// <summary>Second in the queue.</summary>
    Finish,
    Moving,

    /// <summary>In the station while a guest boards.</summary>
    WaitGetIn,
}

/// <summary>
/// Runs the cars of a cable way. A car's position is its animation time: 0 and 1 are the station, 0.5 is the top. A car leaves
/// when a guest has boarded, drops the guest at the top, and queues in front of the station on its return.
/// </summary>
public sealed class CableCars : Component, IUpdate, IMsgReceiver
{
    const string LoopState = "VQ1_lanche";

    /// <summary>
    /// Animation times at which a car departs, drops its guest, and waits third, second and first in the queue.
    /// </summary>
    const float SetOff = 0.015f, Top = 0.5f, ThirdPlace = 0.905f, QueueBegin = 0.93f,
        SecondPlace = 0.94f, SecondStop = 0.95f, FirstPlace = 0.99f;

    Animator[] cars = [];

    public CableCarType[] cableCarType { get; private set; } = [];

    /// <summary>The name of the guest in each car; "" for an empty car.</summary>
    public string[] LancheUserName { get; private set; } = [];

    /// <summary>1 for a car whose guest has not yet got off.</summary>
    public int[] getOffSwitch { get; private set; } = [];

    public IReadOnlyList<Animator> Cars => cars;

    /// <summary>Tells a guest to board a car in the station.</summary>
    public void Board(int car, string guest)
    {
        LancheUserName[car] = guest;
        cableCarType[car] = CableCarType.WaitGetIn;
        Bus.Fire(Msg.CanEnterOrLeaveVehicle, 0, car, guest);
    }

    /// <summary>A guest has boarded: every car advances.</summary>
    public bool OnMsgHandler(string msgName, object[] args)
    {
        for (var car = 0; car < cars.Length; car++)
        {
            switch (cableCarType[car])
            {
                case CableCarType.WaitGetIn:
                    getOffSwitch[car] = 1;
                    Run(car, CableCarType.Moving, SetOff);
                    break;
                case CableCarType.Wait:
                    Run(car, CableCarType.Ready, FirstPlace);
                    break;
                case CableCarType.Finish:
                    Run(car, CableCarType.Wait, SecondPlace);
                    break;
            }
        }
        return false;
    }

    public void Update()
    {
        for (var car = 0; car < cars.Length; car++) Move(car, cars[car].Current.NormalizedTime);
    }

    /// <summary>Copies the positions and passengers of the cable way that this one replaces.</summary>
    public void TakeOver(CableCars old)
    {
        cableCarType = old.cableCarType;
        LancheUserName = old.LancheUserName;
        getOffSwitch = old.getOffSwitch;
        for (var car = 0; car < cars.Length; car++)
        {
            cars[car].Play(LoopState, old.cars[car].Current.NormalizedTime);
            cars[car].Enabled = old.cars[car].Enabled;
        }
    }

    protected override void Awake()
    {
        cars = [.. Transform.Children.Select(child => child.Object.Get<Animator>()).OfType<Animator>()];
        LancheUserName = [.. cars.Select(_ => "")];
        getOffSwitch = new int[cars.Length];
        cableCarType = new CableCarType[cars.Length];
        for (var car = 0; car < cars.Length; car++)
        {
            if (car == 0) Run(car, CableCarType.Ready, 0);
            else if (car == 1) Run(car, CableCarType.Wait, FirstPlace);
            else Run(car, CableCarType.Finish, SecondPlace);
        }
        cars[0].Enabled = false;
        ModelManager.Instance.CableWay = this;
        Bus.Subscribe(this, Msg.MakeVehicleWorking);
    }

    protected override void OnDestroy() => Bus.UnsubscribeAll(this);

    void Run(int car, CableCarType state, float from)
    {
        cableCarType[car] = state;
        cars[car].Play(LoopState, from);
        cars[car].Enabled = true;
    }

    void Move(int car, float rounds)
    {
        var place = rounds > 1 ? rounds % 1 : rounds;
        switch (cableCarType[car])
        {
            case CableCarType.Ready or CableCarType.WaitGetIn:
                if (rounds > 1) cars[car].Enabled = false;
                break;
            case CableCarType.Finish when !Is(CableCarType.Wait):
                cableCarType[car] = CableCarType.Wait;
                cars[car].Enabled = true;
                break;
            case CableCarType.Finish:
                if (place > SecondStop) cars[car].Enabled = false;
                break;
            case CableCarType.Wait when place > FirstPlace:
                if (Is(CableCarType.Ready) || Is(CableCarType.WaitGetIn)) cars[car].Enabled = false;
                else cableCarType[car] = CableCarType.Ready;
                break;
            case CableCarType.Moving:
                if (place > Top && getOffSwitch[car] == 1) LetOff(car);
                cars[car].Enabled = place < ThirdPlace || !Is(CableCarType.Finish);
                if (place > QueueBegin) cableCarType[car] = Is(CableCarType.Wait) ? CableCarType.Finish : CableCarType.Wait;
                break;
        }
    }

    void LetOff(int car)
    {
        var guest = LancheUserName[car];
        LancheUserName[car] = "";
        getOffSwitch[car] = 0;
        Bus.Fire(Msg.CanEnterOrLeaveVehicle, 1, car, guest);
    }

    bool Is(CableCarType state) => Array.IndexOf(cableCarType, state) >= 0;
}
