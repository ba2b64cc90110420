/// <summary>The sets of game modes that the battle's rules speak of.</summary>
public static class GameModes
{
    /// <summary>The number of entries in every per-mode table.</summary>
    public const int Count = 13;

    extension(EnumGameMod mode)
    {
        /// <summary>No scores, chat or player records; somebody else ends the battle.</summary>
        public bool IsCampaignLike =>
            mode is EnumGameMod.Empty or EnumGameMod.Battle or EnumGameMod.CustomBattle or EnumGameMod.Arena or EnumGameMod.LevelInterior;

        /// <summary>Rounds, scores and player records.</summary>
        public bool IsTeamMode => !mode.IsCampaignLike;

        /// <summary>Two armies with reserves, run by the field-battle controller.</summary>
        public bool IsFieldBattle => mode is EnumGameMod.Battle or EnumGameMod.CustomBattle;

        public bool HasBots => mode is not (EnumGameMod.Empty or EnumGameMod.Battle or EnumGameMod.CustomBattle or EnumGameMod.Arena);

        public bool HasRounds => mode is not (EnumGameMod.Empty or EnumGameMod.Battle or EnumGameMod.Arena);

        public bool HasGameObjects => mode is not (EnumGameMod.Empty or EnumGameMod.Arena or EnumGameMod.LevelInterior);

        /// <summary>The fallen come back during the round.</summary>
        public bool HasRespawn => mode is >= EnumGameMod.BattleOfNations and <= EnumGameMod.OneKick;

        /// <summary>Every death costs the fallen soldier's team a point.</summary>
        public bool CountsDeaths => mode is not (EnumGameMod.Empty or EnumGameMod.Battle or EnumGameMod.Standard
            or EnumGameMod.CaptureFlag or EnumGameMod.Bomb or EnumGameMod.CustomBattle);
    }
}
