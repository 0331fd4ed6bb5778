using Quarnel.Engine;

namespace Quarnel;

public sealed partial class ServiceUpManage
{
    /// <summary>Shows a face and a line of text over a person for some seconds.</summary>
    public void RoleExpressionInit(Transform roleTf, string imgName, string sContent, float deleteTime) =>
        EffectPool.Take(nameof(BubbleExpressionItem), uiMainInterface.progressBarParent, default)?
            .Get<BubbleExpressionItem>()!.ExpressionInit(roleTf, imgName, sContent, deleteTime);

    /// <summary>Shows a guest's wish. The game does not use it.</summary>
    [HudRoute(Msg.CurrentDesiredState)]
    public void CurrentDesiredStateInit(DesiredState state, Transform roleTf) =>
        Templates.Create<CurrentDesiredState>(null, uiMainInterface.progressBarParent)?.SetStateInit(state, roleTf);
}
