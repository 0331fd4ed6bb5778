using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The treasure box that appears after a delay and flies back and forth until it is tapped.</summary>
public sealed class FlyingBox : ProductionPart
{
    const int SamplesPerCurve = 800, SamplesPerSecond = 60;

    public Button enterFlightBox = null!;

    /// <summary>The control points of the flight.</summary>
    public RectTransform[] flightBoxPoint = [];

    List<Vector3> FlyBoxPos = [];

    /// <summary>Null while the box is not armed.</summary>
    float? secondsToAppear;

    float flownSeconds;

    /// <summary>Arms the box: restarts its flight and the delay after which it appears.</summary>
    public void FlightBoxBtnFuc(int timeFlightBox)
    {
        FlyBoxPos = BezierPath.GetDrawingPoints([.. flightBoxPoint.Select(point => point.LocalPosition)], SamplesPerCurve);
        secondsToAppear = timeFlightBox;
        flownSeconds = 0;
    }

    /// <summary>Hides the box until it is armed again.</summary>
    public void Disarm()
    {
        secondsToAppear = null;
        enterFlightBox.Object.SetActive(false);
    }

    public override void Tick(float seconds)
    {
        secondsToAppear -= seconds;
        if (secondsToAppear <= 0) enterFlightBox.Object.SetActive(true);
        if (!enterFlightBox.Object.ActiveSelf) return;
        flownSeconds += seconds;
        var last = FlyBoxPos.Count - 1;
        var sample = last - Math.Abs((int)(flownSeconds * SamplesPerSecond) % (2 * last) - last);
        enterFlightBox.Transform.LocalPosition = FlyBoxPos[sample];
    }

    protected override void SetUp()
    {
        enterFlightBox.Clicked = Owner.flightBoxTra.Open;
        var firstDelay = Tables.Cost(CostRow.FirstFlyingBoxSeconds);
        if (!Player.IsForceTutorial) FlightBoxBtnFuc(firstDelay);
        Bus.On(this, Msg.TutorialFinish, _ => FlightBoxBtnFuc(firstDelay));
        Bus.On(this, Msg.TutorialFinish2, _ => FlightBoxBtnFuc(firstDelay));
        Bus.On(this, Msg.EmployerShowEnergyBall, _ =>
        {
            Owner.flightBoxTra.Hide();
            Disarm();
        });
    }
}
