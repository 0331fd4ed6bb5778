namespace Quarnel;

/// <summary>The page state: which exclusive window stands over the venue.</summary>
public enum ServiceType
{
    nullPage,

    /// <summary>The build page of an area.</summary>
    only,

    /// <summary>The area page or the warehouse.</summary>
    multielement,
    facilitiesManagement,
    taskManagement,

    /// <summary>The page for recruiting managers.</summary>
    recommendPlate,
    settingPage,
    offlinePage,
    eventPromptPage,
    LimitGamble,

    /// <summary>The overview of the whole map.</summary>
    fullViewManagementPage,
}
