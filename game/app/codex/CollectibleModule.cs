namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed class CollectibleModule(ProjectManager owner) : EmptyModule(owner)
    {
        /// <summary>All entries of the collection book of one race.</summary>
        public sealed class CollectibleCollection
        {
            public Action? onPropertyChanged;

            public Sprite? Icon => null;
            public string BuffNameKey => "";
            public float BuffValue => 0;
            public int Level => 0;
            public bool CanLevelUp => false;
            public Collectible? RaceCollectible => null;
            public Collectible[] CharacterCollectibles => [];

            public void LeveUpAll() { }
        }
    }
}
