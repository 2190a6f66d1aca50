namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    // Where the player goes on, and what he must have by then.
    public sealed partial class GuideModule
    {
        /// <summary>Opens everything that the goals before that place open, and gives the first hero the grade that they pay.</summary>
        /// <param name="max">The place in the chain, not counted itself.</param>
        public void CheckIrregularity(int max)
        {
            int grade = 0;
            foreach (var guide in Settings.SortedValues.SkipWhile(static g => g.index < 0).TakeWhile(g => g.index < max))
            {
                guide.spec.UnlockAll(this);
                grade = Math.Max(grade, guide.spec.data is IVillageReward { HeroGrade: var earned } ? earned : 0);
            }
            var hero = CharacterFactory.Instance.Instances.GetValueOrDefault(SettingHub.I.Character.defaultCharacter.Id);
            if (hero != null && hero.Grade < grade) hero.SetGrade(grade);
        }

        /// <summary>For developers: the player stands at that goal, with all that lies before it.</summary>
        public void GoTo(GuideAsset goal)
        {
            Current?.Deactivate();
            (Data!.CurrentAssetID, Data.Index) = (goal.ID, goal.index);
            CheckIrregularity(goal.index);
            Begin(goal, goal.index);
            onPropertyChanged?.Invoke();
        }

        /// <summary>The goal that was saved, repaired; none for a new player.</summary>
        private GuideAsset? FindSaved()
        {
            var chain = Settings.SortedValues;
            string id = Data!.CurrentAssetID;
            var saved = chain.Find(g => g.ID == id);
            if (saved == null && id.Length > 0) saved = FindSuccessor(chain, id);
            // A coupon may bring a second hero while the first reward still waits: that goal is noted by then.
            else if (saved == null && !ActiveBackendData.HasItem(GuideModuleData.Id) && CharacterFactory.Instance.Instances.Count > 1) saved = FindByProgress(chain);
            if (saved != null) CheckIrregularity(saved.index);
            return saved;
        }

        /// <summary>Where a goal is gone another has taken its place. What was counted for it means nothing there; a reward that waits, waits.</summary>
        private GuideAsset FindSuccessor(List<GuideAsset> chain, string id)
        {
            var guide = chain.Find(g => g.formerly.Contains(id)) ?? chain[Math.Clamp(Data!.Index, 0, chain.Count - 1)];
            (Data!.CurrentAssetID, Data.Index) = (guide.ID, guide.index);
            ActiveBackendData.SetItemString(GuideModuleData.Id, nameof(GuideAssetInstance.Detail), "");
            return guide;
        }

        /// <summary>An account that is older than the goals: nothing that it used may close, and it goes on behind the last land it has come through.</summary>
        private GuideAsset FindByProgress(List<GuideAsset> chain)
        {
            Owner.UI.UnlockAll();
            int next = chain.FindLastIndex(static g => g.spec.data is ILandLevelGoal { Land: var land, Level: var level } && land.GetLevel(level).IsLevelCleared()) + 1;
            var guide = chain[Math.Min(next, chain.Count - 1)];
            (Data!.CurrentAssetID, Data.Index) = (guide.ID, guide.index);
            return guide;
        }
    }
}
