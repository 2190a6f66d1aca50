namespace Wendmoor.Fablewick;

/// <summary>Names that tools show in their menus.</summary>
public static class FablewickMetadata
{
    public const string OrganisationName = "Wendmoor";

    public const string PackageName = "Fablewick";

    public const string MenuPath = OrganisationName + "/" + PackageName + "/";
}
