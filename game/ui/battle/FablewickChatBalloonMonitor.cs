using Corvane.EngineTools.GameObjectHelper;

namespace Wendmoor.Fablewick.UI;

/// <summary>Now and then a fighter shouts when it casts.</summary>
public sealed class FablewickChatBalloonMonitor : AbstractCharacterGameObjectMonitor<FablewickChatBalloonMonitor, FablewickChatBalloonMonitorData, string>
{
    private const float SecondsPerLetter = 0.2f;

    /// <summary>Seconds that the shortest line stays.</summary>
    [Authored(Min = 0)] public float durationMin = 0.5f;

    /// <summary>Seconds that the longest line stays.</summary>
    [Authored(Min = 0)] public float durationMax = 1.5f;

    protected override bool Validate(string request) => request != "";

    protected override FablewickChatBalloonMonitorData CreateData(CharacterGameObject character, string request)
    {
        var bank = ChatBalloonBank.Instance;
        var balloon = bank.Get(bank.defaultTemplate!, character.HudPivot.WorldPosition, Quaternion.Identity, Vector3.One);
        balloon.Go.ActiveSelf = true;
        balloon.Go.Name = $"{balloon.PoolName} ({character.Name})";
        balloon.InitializeChatBalloon(request, Math.Clamp(SecondsPerLetter * request.Length, durationMin, durationMax), () =>
        {
            if (HasSingleton) Unregister(character);
        });
        return new FablewickChatBalloonMonitorData(character, balloon);
    }

    protected override void OnAwakeRoutine()
    {
        base.OnAwakeRoutine();
        OnEnableDelegate += () =>
        {
            PingSystem.Listen<CharacterSkillCastedEvent>(this, OnSkillCast);
            PingSystem.Listen<CharacterKillEvent>(this, OnKill);
            PingSystem.Listen<CharacterDeadEvent>(this, OnDead);
            PingSystem.Listen<CharacterGameObjectReleasedEvent>(this, OnReleased);
            PingSystem.Listen<ChatBalloonBankClearEvent>(this, OnBankClear);
        };
        OnDisableDelegate += () =>
        {
            PingSystem.Unlisten<CharacterSkillCastedEvent>(this, OnSkillCast);
            PingSystem.Unlisten<CharacterKillEvent>(this, OnKill);
            PingSystem.Unlisten<CharacterDeadEvent>(this, OnDead);
            PingSystem.Unlisten<CharacterGameObjectReleasedEvent>(this, OnReleased);
            PingSystem.Unlisten<ChatBalloonBankClearEvent>(this, OnBankClear);
        };
    }

    private bool OnSkillCast(CharacterSkillCastedEvent e)
    {
        if (Chance.Float() > e.Skill.chatBalloonChance) return false;
        Register(e.Character, Localization.Get(e.Skill.WarCryKey));
        return true;
    }

    private bool OnKill(CharacterKillEvent e) => Forget(e.Damage.Target!);

    private bool OnDead(CharacterDeadEvent e) => Forget(e.Damage.Target!);

    private bool OnReleased(CharacterGameObjectReleasedEvent e) => Forget(e.GameObject);

    private bool OnBankClear(ChatBalloonBankClearEvent e)
    {
        Clear();
        return true;
    }

    private bool Forget(CharacterGameObject character)
    {
        Unregister(character);
        return true;
    }
}

/// <summary>One fighter's balloon.</summary>
public readonly struct FablewickChatBalloonMonitorData(CharacterGameObject character, ChatBalloon balloon) : ICharacterGameObjectMonitorData
{
    public void Update()
    {
        if (character.Go.IsActive && balloon.Go.IsActive) balloon.Pivot.WorldPosition = character.HudPivot.WorldPosition;
    }

    public void Dispose()
    {
        if (balloon.IsLive) balloon.OnExited();
    }
}
