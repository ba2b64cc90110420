using System.Runtime.CompilerServices;

/// <summary>The clock and calendar, and the schedule of the rules that recur.</summary>
public partial class sc_global_game
{
    private const int MinutesInHour = 60;
    private const int HoursInDay = 24;
    private const int DaysInWeek = 7;
    private const int DaysInMonth = 31;
    private const int MonthsInYear = 12;

    /// <summary>The clock shows another text in every tick; each is made only once.</summary>
    private readonly Dictionary<int, string> clockFaces = [];
    private (int Day, int Month, int Year, int Language)? shownDate;

    public void NextTime()
    {
        if (++time.minute <= MinutesInHour)
        {
            return;
        }

        time.minute = 1;
        if (++time.hour <= HoursInDay)
        {
            return;
        }

        time.hour = 1;
        time.day1++;
        (time.day, time.mounth, time.year) = DayAfter(time.day, time.mounth, time.year);
        if (time.day1 >= DaysInWeek)
        {
            Profit();
            time.day1 = 0;
        }

        if (time.day1 is 0 or 3)
        {
            HeroRandomTavern();
        }
        else if (time.day1 == 6)
        {
            ProfitBuisness();
        }
    }

    public void Timer5()
    {
        if (script_info.save_info.trade_factor < 100)
        {
            script_info.save_info.trade_factor++;
        }

        Soon(nameof(CheckSpirit), nameof(CheckTask), nameof(CheckSquadStamina));
    }

    public void Timer10() => Soon(
        nameof(Deserters), nameof(SquadStaminaCamp), nameof(DeclareWarClan), nameof(RestoreWoundedUnits), nameof(RestoreWoundedHorses));

    public void Timer20() { }

    public void Timer30() => Soon(
        nameof(TrainingSquad), nameof(Rebels), nameof(AddTask), nameof(CheckFood), nameof(CheckFoodAnimals), nameof(SquadStamina),
        nameof(ObjectsCondition));

    public void Timer60() => Soon(
        nameof(Tribute), nameof(AddFlagFightSpirit), nameof(CheckWarTime), nameof(CheckDestroyState), nameof(AddPoliticalStats),
        nameof(UpdateHeroesInfo), nameof(AddProductBuisness));

    // The calendar's events by name, to be called by hand: the clock starts their rules itself.
    public void NextWeek() => Profit();
    public void Monday() => HeroRandomTavern();
    public void Thursday() => HeroRandomTavern();
    public void Sunday() => ProfitBuisness();
    public void Tuesday() { }
    public void Wednesday() { }
    public void Friday() { }
    public void Saturday() { }
    public void NextDay() { }
    public void NextMounth() { }
    public void NextYear() { }

    private static (int Day, int Month, int Year) DayAfter(int day, int month, int year) =>
        day < DaysInMonth ? (day + 1, month, year) : month < MonthsInYear - 1 ? (1, month + 1, year) : (1, 0, year + 1);

    private void ShowTime()
    {
        // The clock counts from 1 : 1 to 24 : 60. What it calls the last hour is the first of the next day.
        const int MinutesInDay = HoursInDay * MinutesInHour;
        int moment = time.hour * MinutesInHour + time.minute;
        bool pastMidnight = moment >= MinutesInDay;
        if (lab_time_0.Alive())
        {
            moment %= MinutesInDay;
            if (!clockFaces.TryGetValue(moment, out string? face))
            {
                clockFaces[moment] = face = $"{moment / MinutesInHour} : {moment % MinutesInHour:D2}";
            }

            lab_time_0.Text = face;
        }

        var (day, month, year) = pastMidnight ? DayAfter(time.day, time.mounth, time.year) : (time.day, time.mounth, time.year);
        var date = (day, month, year, sc_language.Current);
        if (date == shownDate || !lab_time_1.Alive())
        {
            return;
        }

        shownDate = date;
        int weekday = pastMidnight ? (time.day1 + 1) % DaysInWeek : time.day1;
        lab_time_1.Text = $"{language.week[weekday]} {day} {language.mounth[month]} {year}";
    }

    private void AdvanceClock()
    {
        timer += DeltaTime * time_speed;
        if (timer < 1)
        {
            return;
        }

        NextTime();
        timer = 0;
    }

    private void RunPeriods()
    {
        if (HasPassed(ref timer5, 5))
        {
            Timer5();
        }

        if (HasPassed(ref timer10, 10))
        {
            Timer10();
        }

        if (HasPassed(ref timer20, 20))
        {
            Timer20();
        }

        if (HasPassed(ref timer30, 30))
        {
            Timer30();
        }

        if (HasPassed(ref timer60, 60))
        {
            Timer60();
        }
    }

    /// <summary>Adds this tick to a timer, which starts anew when it has gone beyond its period.</summary>
    private bool HasPassed(ref float elapsed, float period)
    {
        elapsed += DeltaTime;
        if (elapsed <= period)
        {
            return false;
        }

        elapsed = 0;
        return true;
    }

    /// <summary>Each rule waits for a moment of its own, so that their work and their news do not all come in one tick.</summary>
    private void Soon(params ReadOnlySpan<string> rules)
    {
        foreach (string rule in rules)
        {
            Invoke(rule, Rand.Range(0f, 3f));
        }
    }

    /// <summary>A rule that must not happen behind an open window asks this first; it is then started again later.</summary>
    private bool IsPutOff([CallerMemberName] string rule = "")
    {
        if (pause)
        {
            Soon(rule);
        }

        return pause;
    }
}
