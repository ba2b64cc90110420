using Oathfield.Campaign;

/// <summary>The player's name in the world, and the skills that he gains by using them.</summary>
public partial class sc_global_game
{
    private const int MasterScore = 100;
    private const int SkillRoseRow = 30;

    public void AddFame(int amount) => ChangeUntilFull(ref script_info.fame, amount, row: 0, Color.Green);

    public void AddRespect(int amount) => ChangeStanding(ref script_info.respect, amount, row: 1, Color.Green);

    public void AddThrone(int amount) => ChangeUntilFull(ref script_info.throne, amount, row: 2, Color.Cyan);

    public void AddLordSupport(int amount) =>
        ChangeUntilFull(ref script_info.lord_support, amount, row: 8, ColourOf(InfoColour.LordSupport));

    public void AddSkillExperience(EnumSkill skill, int exp, bool show)
    {
        const int ExperienceRow = 29;
        var learning = player.skills.skill[(int)skill];
        if (exp == 0 || learning.score >= MasterScore)
        {
            return;
        }

        int gain = Math.Clamp(exp, 0, 1000);
        int before = learning.score;
        learning.experience += gain;
        while (learning.experience > Threshold())
        {
            learning.score++;
            learning.experience -= Threshold();
        }

        learning.score = Math.Clamp(learning.score, 0, MasterScore);
        learning.experience = Math.Clamp(learning.experience, 0, Threshold());
        if (show)
        {
            ReportSkill(ExperienceRow, ColourOf(InfoColour.SkillExperience), skill, gain);
        }

        if (learning.score > before)
        {
            script_unit.SetSquadSkills();
            ReportSkill(SkillRoseRow, Color.White, skill, learning.score - before);
        }

        int Threshold() => 100 + 10 * learning.score;
    }

    public void AddSkillScore(EnumSkill skill, int amount)
    {
        var learning = player.skills.skill[(int)skill];
        if (amount == 0 || learning.score >= MasterScore)
        {
            return;
        }

        learning.score = Math.Clamp(learning.score + amount, 0, MasterScore);
        script_unit.SetSquadSkills();
        ReportSkill(SkillRoseRow, Color.White, skill, amount);
    }

    /// <summary>What has once been won in full cannot be lost.</summary>
    private void ChangeUntilFull(ref int standing, int amount, int row, Color color)
    {
        if (standing < sc_info.FullScale)
        {
            ChangeStanding(ref standing, amount, row, color);
        }
    }

    private void ChangeStanding(ref int standing, int amount, int row, Color color)
    {
        if (amount == 0)
        {
            return;
        }

        standing = Math.Clamp(standing + amount, 0, sc_info.FullScale);
        Report(row, color, amount);
    }

    private void ReportSkill(int row, Color color, EnumSkill skill, int gain) =>
        InfoAdd(Tinted(language.gwn_info[row], color) + Tinted($" <{language.skills[(int)skill]}>", Color.Green) + Signed(gain));
}
