#pragma once
#include "Table.h"
#include "activities.h"
#include "battles.h"
#include "cities.h"
#include "countries.h"
#include "generals.h"
#include "items.h"
#include "lords.h"
#include "rooms.h"
#include "stories.h"
#include "tasks.h"

// The tables that are held in memory, by name and key columns. The server may send any of them anew.
struct Tables {
    // Defined in Tables.cpp, so that the code for all these rows is compiled once.
    Tables();
    ~Tables();
    Tables(Tables&&) noexcept;
    Tables& operator=(Tables&&) noexcept;

    Table<&CfgCity::cid> cfg_city;
    Table<&CfgCity::cid> cfg_luoyang_city;
    Table<&CfgBuilding::bid> cfg_building;
    Table<&CfgCityLevel::bid> cfg_city_level;
    Table<&CfgArmy::id> cfg_army;
    Table<&CfgTactics::id> cfg_tactics;
    Table<&CfgOutward::id> cfg_outward;
    Table<&CfgLuoyangAttr::type> cfg_luoyang_attr;

    Table<&CfgGeneral::gid> cfg_general;
    Table<&CfgRecruit::type> cfg_recruit;
    Table<&CfgGlevel::level> cfg_glevel;
    Table<&CfgGstar::star, &CfgGstar::quality> cfg_gstar;
    Table<&CfgAttribute::id> cfg_attribute;
    Table<&CfgGadvance::id> cfg_gadvance;
    Table<&CfgGeneralFate::gid, &CfgGeneralFate::fate> cfg_general_fate;
    Table<&CfgGeneralArmytype::gid> cfg_general_armytype;
    Table<&CfgArmytype::id> cfg_armytype;
    Table<&CfgAwakenAttribute::id> cfg_awaken_attribute;

    Table<&CfgSkill::id> cfg_skill;
    Table<&CfgCombo::id> cfg_combo;
    Table<&CfgSkill::id> cfg_awaken_skill;
    Table<&CfgBuff::buffid> cfg_buff;

    Table<&CfgItem::id> cfg_item;
    Table<&CfgShop::id> cfg_shop;
    Table<&CfgShopInner::id> cfg_shop_inner;
    Table<&CfgEquip::id> cfg_equip;
    Table<&CfgEquipShop::quality> cfg_equip_shop;
    Table<&CfgEquipShopLevel::lv> cfg_equip_shop_level;
    Table<&CfgVictorybox::id> cfg_victorybox;

    Table<&CfgRole::level> cfg_role;
    Table<&CfgOffice::id> cfg_office;
    Table<&CfgCharge::currency, &CfgCharge::id> cfg_charge;
    Table<&CfgLang::lang> cfg_lang;
    Table<&CfgVip::id> cfg_vip;
    Table<&CfgMonarchFigure::id> cfg_monarch_figure;
    Table<&CfgOfficeGift::office> cfg_office_gift;
    Table<&CfgAdults::currency> cfg_adults;
    Table<&CfgPlatformChange::state> cfg_platform_change;

    Table<&CfgRoom::mode, &CfgRoom::type> cfg_room;
    Table<&CfgWeekendGame::mode> cfg_weekend_game;
    Table<&CfgWeekendShop::id> cfg_weekend_shop;
    Table<&CfgWeekendEmperor::rank> cfg_weekend_emperor;

    Table<&CfgGovernment::govid> cfg_government;
    Table<&CfgEmperorQuiz::id> cfg_emperor_quiz;
    Table<&CfgCountryTag::id> cfg_country_tag;
    Table<&CfgConcubine::id> cfg_concubine;

    Table<&CfgDailyTask::id> cfg_daily_task;
    Table<&CfgMedal::id> cfg_medal;
    Table<&CfgOfficeTask::id> cfg_office_task;
    Table<&CfgMainTask::id> cfg_main_task;
    Table<&CfgGrowTask::id> cfg_grow_task;
    Table<&CfgAchievement::id> cfg_achievement;
    Table<&CfgAchievementPoints::type> cfg_achievement_points;
    Table<&CfgAchievementStory::id> cfg_achievement_story;
    Table<&CfgAchievementChapter::type, &CfgAchievementChapter::param> cfg_achievement_chapter;

    Table<&CfgGuideExtra::guidetype, &CfgGuideExtra::id> cfg_guide_extra;
    Table<&CfgAdvice::id> cfg_advice;
    Table<&CfgSaying::id> cfg_saying;
    Table<&CfgQuiz::stage, &CfgQuiz::item> cfg_quiz;
    Table<&CfgOperationQuestion::type, &CfgOperationQuestion::step> cfg_operation_question;

    Table<&CfgLogin::day> cfg_login;
    Table<&CfgActivity7days::day> cfg_activity_7days;
    Table<&CfgActivityGold::id> cfg_activity_gold;
    Table<&CfgActivityOnline::minute> cfg_activity_online;
    Table<&CfgActivityRank::type, &CfgActivityRank::rank> cfg_activity_rank;
    Table<&CfgActivityRookie::id> cfg_activity_rookie;
    Table<&CfgActivityRookie::id> cfg_activity_rookie_new;
    Table<&CfgActivityUsual::aid> cfg_activity_usual;
    Table<&CfgActivityUsualAward::id> cfg_activity_usual_award;
    Table<&CfgActivityUsualProp::pid> cfg_activity_usual_prop;
    Table<&CfgActivityOnepay::id> cfg_activity_onepay;
    Table<&CfgActivitySumpay::type, &CfgActivitySumpay::id> cfg_activity_sumpay;
    Table<&CfgActivityLimitsumpay::id> cfg_activity_limitsumpay;
    Table<&CfgActivityOnecharge::currency, &CfgActivityOnecharge::fee> cfg_activity_onecharge;
    Table<&CfgActivityOnechargeNew::currency, &CfgActivityOnechargeNew::fee, &CfgActivityOnechargeNew::id>
        cfg_activity_onecharge_new;
    Table<&CfgActivityPrepare::tid> cfg_activity_prepare;
    Table<&CfgActivityTurntableTime::time> cfg_activity_turntable_time;
    Table<&CfgActivityTurntableTurn::id> cfg_activity_turntable_turn;
    Table<&CfgActivityContinuepayDay::day> cfg_activity_continuepay_day;
    Table<&CfgActivityContinuepayDays::days> cfg_activity_continuepay_days;
    Table<&CfgActivityActive::id> cfg_activity_active;
    Table<&CfgActivityActivePoint::id> cfg_activity_active_point;
    Table<&CfgActivityAnniversary::id> cfg_activity_anniversary;
    Table<&CfgActivityLimitbigpay::currency, &CfgActivityLimitbigpay::id> cfg_activity_limitbigpay;
    Table<&CfgActivityTv::id> cfg_activity_tv;
    Table<&CfgActivityDaycharge::id> cfg_activity_daycharge;
    Table<&CfgActivityLimitrookierank::rank> cfg_activity_limitrookierank;
    Table<&CfgActivityTavern::id> cfg_activity_tavern;
    RECORD(cfg_city, cfg_luoyang_city, cfg_building, cfg_city_level, cfg_army, cfg_tactics, cfg_outward,
           cfg_luoyang_attr, cfg_general, cfg_recruit, cfg_glevel, cfg_gstar, cfg_attribute, cfg_gadvance,
           cfg_general_fate, cfg_general_armytype, cfg_armytype, cfg_awaken_attribute, cfg_skill, cfg_combo,
           cfg_awaken_skill, cfg_buff, cfg_item, cfg_shop, cfg_shop_inner, cfg_equip, cfg_equip_shop,
           cfg_equip_shop_level, cfg_victorybox, cfg_role, cfg_office, cfg_charge, cfg_lang, cfg_vip,
           cfg_monarch_figure, cfg_office_gift, cfg_adults, cfg_platform_change, cfg_room, cfg_weekend_game,
           cfg_weekend_shop, cfg_weekend_emperor, cfg_government, cfg_emperor_quiz, cfg_country_tag, cfg_concubine,
           cfg_daily_task, cfg_medal, cfg_office_task, cfg_main_task, cfg_grow_task, cfg_achievement,
           cfg_achievement_points, cfg_achievement_story, cfg_achievement_chapter, cfg_guide_extra, cfg_advice,
           cfg_saying, cfg_quiz, cfg_operation_question, cfg_login, cfg_activity_7days, cfg_activity_gold,
           cfg_activity_online, cfg_activity_rank, cfg_activity_rookie, cfg_activity_rookie_new, cfg_activity_usual,
           cfg_activity_usual_award, cfg_activity_usual_prop, cfg_activity_onepay, cfg_activity_sumpay,
           cfg_activity_limitsumpay, cfg_activity_onecharge, cfg_activity_onecharge_new, cfg_activity_prepare,
           cfg_activity_turntable_time, cfg_activity_turntable_turn, cfg_activity_continuepay_day,
           cfg_activity_continuepay_days, cfg_activity_active, cfg_activity_active_point, cfg_activity_anniversary,
           cfg_activity_limitbigpay, cfg_activity_tv, cfg_activity_daycharge, cfg_activity_limitrookierank,
           cfg_activity_tavern)
};

// Replaces each table that `from` has, as a list of its rows.
void merge(Tables& tables, const Json& from);

// All tables of an open file, in the form that `merge` takes.
class Connection;
Json readTables(const Connection& file);

// The tables that stay in the file. A screen reads the few rows that it needs.
struct AskedTables {
    std::vector<CfgDialog> cfg_dialog;
    std::vector<CfgGuide> cfg_guide;
    std::vector<CfgAutoname> cfg_autoname_first_cn, cfg_autoname_middle_cn, cfg_autoname_last_cn;
    std::vector<CfgAutoname> cfg_autoname_first_tw, cfg_autoname_middle_tw, cfg_autoname_last_tw;
    std::vector<CfgRivalLine> cfg_rival_line;
    RECORD(cfg_dialog, cfg_guide, cfg_autoname_first_cn, cfg_autoname_middle_cn, cfg_autoname_last_cn,
           cfg_autoname_first_tw, cfg_autoname_middle_tw, cfg_autoname_last_tw, cfg_rival_line)
};
