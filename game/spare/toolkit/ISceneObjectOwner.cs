/*
 * Exposes an owner's scene object; through covariance, an owner of a subtype fits too.
 */
namespace Corvane.EngineTools.SceneObjectBankSystem;

public interface ISceneObjectOwner<out TSceneObject>
{
    TSceneObject SceneObject { get; }
}
