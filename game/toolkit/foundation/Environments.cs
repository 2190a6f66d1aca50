/*
 * Names two environments; an unset value equals Development, which is zero.
 */
namespace Stellan.Beta;

public enum Environments
{
    Development = 0,
    Production = 1,
}
