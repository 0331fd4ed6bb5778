using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A person on a window's stage, dressed as in the venue.</summary>
public sealed class StaffFigure : Component
{
    RowData? shownRole;
    SceneObject? person;

    /// <summary>Null until a role is shown.</summary>
    public Animator? Animator { get; private set; }

    /// <param name="role">A row of "HotelAIRole".</param>
    public void Show(RowData? role)
    {
        if (role == shownRole) return;
        shownRole = role;
        person?.Destroy();
        Animator = null;
        if (role == null) return;

        var assets = AssetManager.Instance;
        person = new SceneObject("Person");
        person.Transform.SetParent(Transform, keepWorld: false);
        var body = assets.Find<Template>(role.GetValue("role_body"))!.Create(person.Transform);
        assets.Find<Template>(role.GetValue("role_head"))!.Create(person.Transform);
        body.Transform.Find("Mesh")!.Object.Get<Worn>()!.Outfit = assets.Find<Outfit>(role.GetValue("role_pic"));
        Animator = body.Get<Animator>()!;
        Animator.FirstState = Motion.Stand;
    }
}
