namespace Verdanova.World;

/// <summary>A group of settings, by key.</summary>
public sealed class SettingGroup : Dictionary<string, object>
{
    /// <summary>Returns a value. Throws if there is no such key, or if the value has another type.</summary>
    public T Get<T>(string key) => (T)this[key];
}

/// <summary>
/// The configuration of the game, in groups of values. Values marked as unused have no effect. They are kept for code outside
/// this repository.
/// </summary>
public sealed class VNRemoteResources
{
    public static VNRemoteResources Instance { get; private set; } = new();

    public SettingGroup Ads { get; }
    public SettingGroup Cinematics { get; }
    public SettingGroup CloudSave { get; }
    public SettingGroup GamePlay { get; }
    public SettingGroup GameSetup { get; }
    public SettingGroup OrvexPoints { get; }
    public SettingGroup FastForward { get; }
    public SettingGroup FrontPageSales { get; }
    public SettingGroup Governors { get; }
    public SettingGroup Graphics { get; }
    public SettingGroup Carrow { get; }
    public SettingGroup IAP { get; }

    /// <summary>The current limited-time event. Keys can be missing, so use <see cref="NXUtils.GetValue"/>.</summary>
    public SettingGroup LimitedTimeEvents { get; }

    public SettingGroup Mining { get; }
    public SettingGroup NewGame { get; }
    public SettingGroup Performance { get; }
    public SettingGroup Research { get; }
    public SettingGroup Rewards { get; }
    public SettingGroup Ashgrove { get; }
    public SettingGroup Store { get; }
    public SettingGroup WelcomeBack { get; }
    public SettingGroup TesterMode { get; }

    /// <summary>Sets all values. Some of them come from <see cref="StoreContent"/>.</summary>
    VNRemoteResources()
    {
        Ads = new()
        {
            ["ad_op_max"] = 3,
            ["ad_op_min"] = 1,
            ["ad_time_interval"] = 90,
            ["ad_time_variance"] = 60,
            ["boost_percent"] = 200,
            ["chance_free_op"] = 1,
            ["chance_ad_op"] = 24,
            ["chance_boost_miningculture_credits"] = 20,
            ["chance_boost_mining_credits"] = 30,
            ["chance_boost_culture_credits"] = 30,
            ["chance_boost_birthrate"] = 10,
            ["repeatable_chance_free_op"] = 0,
            ["repeatable_chance_ad_op"] = 0,
            ["repeatable_chance_boost_miningculture_credits"] = 1,
            ["repeatable_chance_boost_mining_credits"] = 0,
            ["repeatable_chance_boost_culture_credits"] = 0,
            ["repeatable_chance_boost_birthrate"] = 0,
            ["boost_maximum_hours"] = 12,
            ["radio_button_enabled"] = false,
            ["max_op_from_ads_daily"] = 100,
        };
        Cinematics = new()
        {
            ["opening_cinematic_enabled"] = false,
        };
        CloudSave = new()
        {
            ["cloud_save_enabled"] = true,
            ["cloud_sync_interval"] = 60, // unused
            ["max_upload_size"] = 25, // unused
        };
        FastForward = new()
        {
            ["fastforward_enabled"] = true,
            ["op_per_hour"] = 5,
            ["max_hours"] = 24,
            ["max_hours_per_ad"] = 1,
            ["max_ff_ads_per_day"] = 5,
            ["ff_bulk_discount_step_size"] = 8,
            ["ff_bulk_discount_step_drop"] = 1,
        };
        FrontPageSales = new()
        {
            ["sku"] = "", // unused
            ["sale_icon"] = "", // unused
            ["popup_icon"] = "", // unused
            ["start_date"] = "", // unused
            ["end_date"] = "", // unused
        };
        GamePlay = new()
        {
            ["build_time"] = 1f,
            ["build_time_beginner"] = 0.25f,
            ["research_time"] = 1f,
            ["research_time_beginner"] = 0.25f,
            ["upgrade_time"] = 0.5f,
            ["windows_fast-forward_button"] = false, // unused
        };
        GameSetup = new()
        {
            ["faction_first_game"] = 0,
            ["game_difficulty_default"] = 2,
            ["game_difficulty_first_game"] = 2,
        };
        OrvexPoints = new()
        {
            ["expert_time_interval"] = 900,
            ["normal_time_interval"] = 1200,
            ["first_purchase_bonus_percent"] = 100,
            ["habitability_bonus_flora"] = 10,
            ["habitability_bonus_fauna"] = 20,
            ["op_promotion_id"] = "",
        };
        AddPointPack(1, "com.corvane.verdanova.orvexpoint.1", saleAmount: 20);
        AddPointPack(2, "com.corvane.verdanova.orvexpoint.5", saleAmount: 100);
        AddPointPack(3, "com.corvane.verdanova.orvexpoint.10", saleAmount: 200);
        AddPointPack(4, "com.corvane.verdanova.orvexpoint.20", saleAmount: 500);
        AddPointPack(5, "com.corvane.verdanova.orvexpoint.50", saleAmount: 1500);
        AddPointPack(6, "com.corvane.verdanova.orvexpoint.100", saleAmount: 3500);
        Governors = new()
        {
            ["activated_cooldown_minutes"] = 60,
            ["exclude_governors_from_packs"] = "",
            ["pack1_price_op"] = 0,
            ["pack1_cards"] = 3,
            ["pack1_ratio_common"] = 985,
            ["pack1_ratio_rare"] = 10,
            ["pack1_ratio_epic"] = 5,
            ["pack1_guaranteed_rare"] = 0,
            ["pack1_guaranteed_epic"] = 0,
            ["pack1_enabled"] = true,
            ["pack2_price_op"] = 75,
            ["pack2_cards"] = 20,
            ["pack2_ratio_common"] = 94,
            ["pack2_ratio_rare"] = 5,
            ["pack2_ratio_epic"] = 1,
            ["pack2_guaranteed_rare"] = 2,
            ["pack2_guaranteed_epic"] = 0,
            ["pack2_enabled"] = true,
            ["pack3_price_op"] = 650,
            ["pack3_cards"] = 200,
            ["pack3_ratio_common"] = 87,
            ["pack3_ratio_rare"] = 10,
            ["pack3_ratio_epic"] = 3,
            ["pack3_guaranteed_rare"] = 5,
            ["pack3_guaranteed_epic"] = 2,
            ["pack3_enabled"] = true,
            ["daily_governor_override"] = -1,
            ["daily_ratio_common"] = 90,
            ["daily_ratio_rare"] = 10,
            ["daily_ratio_epic"] = 0,
            ["daily_common_price"] = 5,
            ["daily_common_increase"] = 1,
            ["daily_rare_price"] = 30,
            ["daily_rare_increase"] = 5,
            ["daily_epic_price"] = 50,
            ["daily_epic_increase"] = 10,
            ["daily_card_count"] = 1,
            ["daily_enabled"] = true,
            ["usd_governor_override"] = -1,
            ["usd_ratio_common"] = 90,
            ["usd_ratio_rare"] = 10,
            ["usd_ratio_epic"] = 0,
            ["usd_pack_common_sku"] = "com.corvane.verdanova.pack.usdgovernor.20.v1",
            ["usd_pack_rare_sku"] = "com.corvane.verdanova.pack.usdgovernor.30",
            ["usd_pack_epic_sku"] = "com.corvane.verdanova.pack.usdgovernor.50",
            ["usd_pack_rotation_days"] = 7,
            ["usd_pack_card_count"] = 45,
            ["usd_pack_enabled"] = true,
        };
        Graphics = new()
        {
            ["blur_enabled"] = true,
        };
        Carrow = new()
        {
            ["carrow_enabled"] = true,
            ["thread_creation_cooldown"] = 30f, // unused
        };
        IAP = new()
        {
            ["free_planets"] = "",
        };
        LimitedTimeEvents = CreateGroup(Table.Cells("LimitedTimeEvents.txt"));
        Mining = new()
        {
            ["carbon_value"] = 4,
            ["iron_value"] = 8,
            ["silver_value"] = 33,
            ["palladium_value"] = 60,
            ["rhodium_value"] = 75,
        };
        NewGame = new()
        {
            ["starting_orvex_points"] = 20,
            ["starting_credits"] = 10000,
        };
        Performance = new()
        {
            ["language_caching"] = true, // unused
            ["save_error_debug_messages"] = false,
        };
        Research = new()
        {
            ["extra_labs_duration"] = 86400,
            ["extra_lab_cost"] = 75,
            ["extra_labs"] = 1,
        };
        Rewards = new()
        {
            ["incoming_transmission_ship"] = "button_no_margin",
            ["transmission_ship_direction"] = "going_to",
        };
        Ashgrove = new()
        {
            ["ashgrove_enabled"] = false, // unused
        };
        Store = new()
        {
            ["limited_time_event_pack_purchase_limit"] = 1,
            ["limited_time_event_pack_items"] = "Planets.Earth,OP.700,credits.2000000",
            ["starter_pack_purchase_limit"] = 1,
            ["starter_pack_window"] = 48,
            ["starter_pack_sku"] = "com.corvane.verdanova.pack.starter.4",
            ["starter_pack_items"] = "Planets.Pluto,OP.50,credits.5000000",
            ["conspiracy_pack_sku"] = "com.corvane.verdanova.pack.conspiracy.7",
            ["conspiracy_pack_items"] = "mode.flatplanet,Planets.Earth,OP.60,credits.4000000",
            ["daily_reward_number_of_days"] = 7,
            ["daily_op_sku"] = "com.corvane.verdanova.dailyop.14",
            ["daily_on_purchase_bonus"] = 50,
            ["daily_op_amount"] = GetPoints("com.corvane.verdanova.dailyop.14"),
            ["daily_op_enabled"] = true,
            ["shopify_enabled"] = true,
            ["social_media_op_reward"] = 10,
            ["fastforward_iaps_enabled"] = true,
            ["frontpage_icon_enabled"] = true,
            ["starter_pack_yuan"] = "com.corvane.verdanova.pack.oneyuan.1",
            ["starter_pack_yuansku"] = "OP.10,fastforward.10",
            ["starter_pack_threeyuan"] = "com.corvane.verdanova.pack.threeyuan.1",
            ["starter_pack_threeyuansku"] = "OP.25,fastforward.15",
            ["starter_pack_sixyuan"] = "com.corvane.verdanova.pack.sixyuan.1",
            ["starter_pack_sixyuansku"] = "OP.50,fastforward.30",
            ["starter_pack_dailybenefits"] = "com.corvane.verdanova.pack.dailybenefits",
            ["starter_pack_dailybenefitssku"] = "credits.1000000",
            ["24_hour_fastforward_pack_sku"] = "com.corvane.verdanova.pack.fastforward.5",
            ["7_day_fastforward_pack_sku"] = "pack.fastforward.20",
            ["15_day_fastforward_pack_sku"] = "com.corvane.verdanova.pack.fastforward.50",
            ["30_day_fastforward_pack_sku"] = "com.corvane.verdanova.pack.fastforward.100",
            ["24_hour_fastforward_pack_items"] = GetFastForwardItems("com.corvane.verdanova.pack.fastforward.5"),
            ["7_day_fastforward_pack_items"] = GetFastForwardItems("pack.fastforward.20"),
            ["15_day_fastforward_pack_items"] = GetFastForwardItems("com.corvane.verdanova.pack.fastforward.50"),
            ["30_day_fastforward_pack_items"] = GetFastForwardItems("com.corvane.verdanova.pack.fastforward.100"),
            ["starter_pack_one"] = "credits.2000000,OP.5",
            ["starter_pack_two"] = "credits.3000000,OP.5",
            ["starter_pack_three"] = "pack.governors",
            ["starter_pack_four"] = "credits.4000000,OP.10",
            ["starter_pack_five"] = "fastforward.15,OP.20",
            ["starter_pack_six"] = "credits.5000000,OP.20",
            ["starter_pack_seven"] = "credits.5000000,Planets.Bacchus",
        };
        WelcomeBack = new()
        {
            ["welcome_back_options"] = "op",
            ["ad_multiplier"] = 2,
            ["op_multiplier"] = 4,
            ["op_cost"] = 4,
        };
        TesterMode = new()
        {
            ["property_editor"] = false,
            ["property_editor_hidden"] = "",
            ["tutorial_killswitch_enabled"] = false,
        };
    }

    /// <summary>Resets all values, by replacing <see cref="Instance"/> and its groups.</summary>
    public void DefineResources() => Instance = new();

    /// <summary>
    /// Creates a group from a table that was written by hand. The first cell of each row is the key. The other cells form the
    /// value, separated by spaces.
    /// </summary>
    public static SettingGroup CreateGroup(IEnumerable<string[]> rows)
    {
        var group = new SettingGroup();
        foreach (var cells in rows)
        {
            var key = cells[0];
            var value = string.Join(' ', cells[1..]);
            var isNew = group.TryAdd(key, value);
            if (!isNew)
                group[$"{key}, again"] = value; // reported later as an unknown key
        }
        return group;
    }

    /// <summary>Adds a pack of premium points. During a sale, the same product contains a different number of points.</summary>
    /// <param name="position">The position of the pack in the store, starting with 1.</param>
    void AddPointPack(int position, string sku, int saleAmount)
    {
        var values = OrvexPoints;
        var prefix = $"op_{position}_";
        values[prefix + "enabled"] = true;
        values[prefix + "sku"] = sku;
        values[prefix + "amount"] = GetPoints(sku);
        values[prefix + "flag"] = "";
        values[prefix + "sale_limit"] = 1;
        values[prefix + "sale_sku"] = sku;
        values[prefix + "sale_amount"] = saleAmount;
        values[prefix + "sale_flag"] = "";
    }

    /// <summary>Returns the number of premium points in a product. 0 if the product isn't in the store.</summary>
    static int GetPoints(string product) => StoreContent.Find(product)?.Points ?? 0;

    /// <summary>Returns what a pack contains: fast-forward hours and premium points, as in "fastforward.24,OP.5".</summary>
    static string GetFastForwardItems(string pack)
    {
        var hours = Numbers.ToInvariantString(StoreContent.Find(pack)?.Hours ?? 0);
        var points = Numbers.ToInvariantString(GetPoints(pack));
        return $"fastforward.{hours},OP.{points}";
    }
}
