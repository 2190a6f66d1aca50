/*
 * Declares small modules and UI types whose members give constant answers or do nothing, apart
 * from a timestamp that keeps what is assigned to it. The modules nest in the partial
 * ProjectManager and hand their owner to EmptyModule.
 */
using Engine;
namespace Stellan.Beta { public enum UILockType { } public class UIStampPopup : Component { }
 public class UIMenuOverlay { public static UIMenuOverlay? I => null; public void OpenToursWindow(){} } }
namespace Wendmoor.Fablewick {
public sealed partial class ProjectManager {
  public sealed class ServerErrorModule(ProjectManager o) : EmptyModule(o);
  public sealed class GroupsModule(ProjectManager o) : EmptyModule(o) { public bool HasMyGroup=>false; public (string Name,int x) MyGroup=>("",0); }
  /// <summary>
  /// Timestamp stays at DateTime.MinValue until a caller assigns it; Refresh doesn't change it.
  /// </summary>
  public sealed class TimerModule(ProjectManager o) : EmptyModule(o) { public System.DateTime Timestamp {get;set;} public void Refresh(){} }
  public sealed class ServerNotificationModule(ProjectManager o) : EmptyModule(o);
  public sealed class UIModule(ProjectManager o) : EmptyModule(o) , Corvane.EngineTools.GameEventSystem.IPingSender { public bool IsLimitLevelUpUnlocked => true; public bool IsNicknameUnlocked => true; }
  public sealed class PushMessageModule(ProjectManager o) : EmptyModule(o);
} }

namespace Wendmoor.Fablewick { public readonly record struct ArtifactPropertyChanged; public readonly record struct CharacterContextCollectionPropertyChanged; public readonly record struct ItemContextCollectionPropertyChanged; public readonly record struct ArtifactContextCollectionPropertyChanged; }
