namespace M_Ads;

// The second network: two placements, each loaded again as soon as it is used.
public partial class sc_ads : IPlacementListener
{
    private const float RetrySeconds = 5;

    /// <summary>Whether the class that the manager's settings name for the second network can be found.</summary>
    public static bool NETWORK2_ENABLED()
    {
        try
        {
            return instance.Alive() && Type.GetType(instance.network2.library) is not null;
        }
        catch (Exception)
        {
            // A library that is there but cannot be loaded is as good as none.
            return false;
        }
    }

    public void N2_Initialize()
    {
        try
        {
            SecondNetwork = LoadLibrary<IPlacementNetwork>(network2.library);
            if (SecondNetwork is { IsSupported: true })
            {
                SecondNetwork.Initialize(network2.android_id, test_mode, this);
            }
        }
        catch (Exception error)
        {
            Log.Error($"{error}");
        }
    }

    public void OnInitializationComplete()
    {
        Log.Info("NETWORK2_InitializationComplete");
        SecondNetwork?.Load(network2.inter_id, this);
        SecondNetwork?.Load(network2.reward_id, this);
    }

    public void OnInitializationFailed(string error, string message) => Log.Info("NETWORK2_OnInitializationFailed");

    public void AdvertisementCondition(string _placement, EnumAdCondition _condition)
    {
        if (_placement == network2.inter_id)
        {
            n2_inter_condition = _condition;
        }
        else if (_placement == network2.reward_id)
        {
            n2_reward_condition = _condition;
        }
    }

    public void AdvertisementLoad(string _placement)
    {
        Log.Info("NETWORK2_AdvertisementLoad");
        if (_placement == network2.inter_id || _placement == network2.reward_id)
        {
            SecondNetwork?.Load(_placement, this);
        }
    }

    public void OnNetwork2AdLoaded(string placement)
    {
        Log.Info("NETWORK2_AdsAdLoaded");
        AdvertisementCondition(placement, EnumAdCondition.IsReady);
    }

    public void OnNetwork2FailedToLoad(string placement, string error, string message)
    {
        Log.Info("NETWORK2_FailedToLoad");
        AdvertisementCondition(placement, EnumAdCondition.None);
        StartRoutine(LoadLater(placement));
    }

    public bool N2_InterstitialAdIsReady() => n2_inter_condition == EnumAdCondition.IsReady;

    public bool N2_RewardAdIsReady() => n2_reward_condition == EnumAdCondition.IsReady;

    public void N2_InterstitialAdShow() => SecondNetwork?.Show(network2.inter_id, this);

    public void N2_RewardAdShow() => SecondNetwork?.Show(network2.reward_id, this);

    /// <summary>A rewarded advert pays even if it was skipped.</summary>
    public void OnNetwork2ShowComplete(string placement, ShowCompletion state)
    {
        Renew(placement);
        if (placement == network2.reward_id)
        {
            GiveReward();
        }
    }

    public void OnNetwork2ShowFailure(string placement, string error, string message) => Renew(placement);

    public void OnNetwork2ShowStart(string placement)
    {
    }

    public void OnNetwork2ShowClick(string placement)
    {
    }

    private void Renew(string placement)
    {
        AdvertisementCondition(placement, EnumAdCondition.None);
        AdvertisementLoad(placement);
    }

    /// <summary>A network that refuses at once would otherwise be asked again from within its own answer, without end.</summary>
    private IEnumerator<Wait> LoadLater(string placement)
    {
        yield return Wait.RealSeconds(RetrySeconds);
        AdvertisementLoad(placement);
    }

    public class Network2
    {
        /// <summary>The type name of an <see cref="IPlacementNetwork"/>; empty for none.</summary>
        public string library = "";
        public bool only_network2;

        /// <summary>The game's id with the network, on every platform.</summary>
        public string android_id = "";
        public string IOS_id = "";
        public string inter_id = "video";
        public string reward_id = "rewardedVideo";
    }
}
