#pragma once
#include "tables/Tables.h"

// All that designers set: read anew at the start of every loading sequence, fixed until the next.
// A lookup gives nullptr if there is no such row. For a table with several keys the first ones alone give the rows
// under them, which can be looked through: `for (const auto& [fate, row] : *getCfgGeneralFateByGId(gid))`.
class ConfigData {
public:
    Tables data;
    bool initGm = false;  // whether the server's own tables have come since the loading began

    void initDataLocal();                    // from the package's database
    void initWithData(const Json& reply);    // from the server, in the desktop build
    void initWithGMData(const Json& reply);  // the tables that the server sends take the place of those read before

    // What the server sent beside the tables, as it came; nullptr if it sent none: "gm_weekend_game".
    const Json* sent(const std::string& name) const;
    const Json* getCfgOperationQuestionOpenTime() const { return sent("gm_operation_question"); }

    const CfgCombo& getComboById(int id) const;  // an empty one if there is none
    // Takes every way to write a code: "zh-TW", "en_US".
    const CfgLang* getLanguageByLang(std::string code) const;

    const auto* getCityInfoByCid(int cid) const { return data.cfg_city.find(cid); }
    const auto* getCfgLuoYangCityByCid(int cid) const { return data.cfg_luoyang_city.find(cid); }
    const auto* getBuildingInfo(int bid) const { return data.cfg_building.find(bid); }
    const auto* getGeneralByGid(int gid) const { return data.cfg_general.find(gid); }
    const auto* getCfgCityLevelByBid(int bid) const { return data.cfg_city_level.find(bid); }
    const auto* getCfgRoomByType(int mode, int type) const { return data.cfg_room.find(mode, type); }
    const auto* getCfgGLevelByLv(int level) const { return data.cfg_glevel.find(level); }
    const auto* getCfgRoleByLv(int level) const { return data.cfg_role.find(level); }
    const auto* getCfgItemById(int id) const { return data.cfg_item.find(id); }
    const auto* getCfgChargeInfoByCurrencyId(int currency) const { return data.cfg_charge.find(currency); }
    const auto* getTacticsById(int id) const { return data.cfg_tactics.find(id); }
    const auto* getSkillById(int id) const { return data.cfg_skill.find(id); }
    const auto* getCfgShopInnerById(int id) const { return data.cfg_shop_inner.find(id); }
    const auto* getCfgShopItemByid(int quality) const { return data.cfg_equip_shop.find(quality); }
    const auto* getCfgGeneralFateByGId(int gid) const { return data.cfg_general_fate.find(gid); }
    const auto* getCfgShopExpBylv(int lv) const { return data.cfg_equip_shop_level.find(lv); }
    const auto* getEquipById(int id) const { return data.cfg_equip.find(id); }
    const auto* getCfgGAdvanceById(int id) const { return data.cfg_gadvance.find(id); }
    const auto* getCfgGStarSign(int star, int quality) const { return data.cfg_gstar.find(star, quality); }
    const auto* getAttributeById(int id) const { return data.cfg_attribute.find(id); }
    const auto* getCfgMedalById(int id) const { return data.cfg_medal.find(id); }
    const auto* getCfgRecruitByType(int type) const { return data.cfg_recruit.find(type); }
    const auto* getCfgOfficeTaskById(int id) const { return data.cfg_office_task.find(id); }
    const auto* getCfgOfficeInfoByLevel(int id) const { return data.cfg_office.find(id); }
    const auto* getCfgMainTaskById(int id) const { return data.cfg_main_task.find(id); }
    const auto* getCfgGrowTaskById(int id) const { return data.cfg_grow_task.find(id); }
    const auto* getCfgGovernmentById(int govid) const { return data.cfg_government.find(govid); }
    const auto* getCfgGeneralArmytypeByGid(int gid) const { return data.cfg_general_armytype.find(gid); }
    const auto* getCfgArmytypeById(int id) const { return data.cfg_armytype.find(id); }
    const auto* getCfgEmperorQuiz(int id) const { return data.cfg_emperor_quiz.find(id); }
    const auto* getCfgAwakenAttributeById(int id) const { return data.cfg_awaken_attribute.find(id); }
    const auto* getCfgAwakenSkillById(int id) const { return data.cfg_awaken_skill.find(id); }
    const auto* getActivityOnePayByID(int id) const { return data.cfg_activity_onepay.find(id); }
    const auto* getActivitySumPayByType(int type) const { return data.cfg_activity_sumpay.find(type); }
    const auto* getCountryTagsByID(int id) const { return data.cfg_country_tag.find(id); }
    const auto* getConcubineByID(int id) const { return data.cfg_concubine.find(id); }
    const auto* getActivityUsualByID(int aid) const { return data.cfg_activity_usual.find(aid); }
    const auto* getActivityUsualPropByID(int pid) const { return data.cfg_activity_usual_prop.find(pid); }
    const auto* getActivityOneCharge(int currency, int fee) const {
        return data.cfg_activity_onecharge.find(currency, fee);
    }
    const auto* getActivityOneChargeNew(int currency, int fee) const {
        return data.cfg_activity_onecharge_new.find(currency, fee);
    }
    const auto* getActivityPrepareByID(int tid) const { return data.cfg_activity_prepare.find(tid); }
    const auto* getActivityTurntableTurnById(int id) const { return data.cfg_activity_turntable_turn.find(id); }
    const auto* getCfgActivityActiveById(int id) const { return data.cfg_activity_active.find(id); }
    const auto* getCfgActivityLimitBigPayByCurrency(int currency) const {
        return data.cfg_activity_limitbigpay.find(currency);
    }
    const auto* getCfgAchievementStoryByID(int id) const { return data.cfg_achievement_story.find(id); }
    const auto* getCfgOutwardDetailById(int id) const { return data.cfg_outward.find(id); }
    const auto* getCfgOfficeGiftByID(int office) const { return data.cfg_office_gift.find(office); }
    const auto* getChangePlatformByID(int state) const { return data.cfg_platform_change.find(state); }
    const auto* getCfgWeekendGameByMode(int mode) const { return data.cfg_weekend_game.find(mode); }
    const auto* getCfgActivityTavernById(int id) const { return data.cfg_activity_tavern.find(id); }

    const auto& getCfgAllRoom() const { return data.cfg_room; }
    const auto& getAllCfgTactics() const { return data.cfg_tactics; }
    const auto& getCfgShope() const { return data.cfg_shop; }
    const auto& getCfgGeneralFateAll() const { return data.cfg_general_fate; }
    const auto& getDailyTaskAll() const { return data.cfg_daily_task; }
    const auto& getCfgOfficeInfo() const { return data.cfg_office; }
    const auto& getCfgLoginInfo() const { return data.cfg_login; }
    const auto& getCfgActivity7days() const { return data.cfg_activity_7days; }
    const auto& getCfgActivityGold() const { return data.cfg_activity_gold; }
    const auto& getCfgActivityOnline() const { return data.cfg_activity_online; }
    const auto& getCfgActivityRookie() const { return data.cfg_activity_rookie; }
    const auto& getCfgActivityRookieNew() const { return data.cfg_activity_rookie_new; }
    const auto& getCfgArmytype() const { return data.cfg_armytype; }
    const auto& getCfgBuff() const { return data.cfg_buff; }
    const auto& getCfgVipInfo() const { return data.cfg_vip; }
    const auto& getCountryTags() const { return data.cfg_country_tag; }
    const auto& getAchievement() const { return data.cfg_achievement; }
    const auto& getAchievementPlot() const { return data.cfg_achievement_story; }
    const auto& getAchievement_point() const { return data.cfg_achievement_points; }
    const auto& getGuideExtra() const { return data.cfg_guide_extra; }
    const auto& getActivityUsualAward() const { return data.cfg_activity_usual_award; }
    const auto& getActivityLimitSumpay() const { return data.cfg_activity_limitsumpay; }
    const auto& getActivityTurntableTime() const { return data.cfg_activity_turntable_time; }
    const auto& getContinuePayDay() const { return data.cfg_activity_continuepay_day; }
    const auto& getContinuePayDays() const { return data.cfg_activity_continuepay_days; }
    const auto& getCfgActivityActive() const { return data.cfg_activity_active; }
    const auto& cfgActivityActivePoint() const { return data.cfg_activity_active_point; }
    const auto& getCfgVictorybox() const { return data.cfg_victorybox; }
    const auto& getCfgActivityAnniversary() const { return data.cfg_activity_anniversary; }
    const auto& getAdultChargeByCurrency() const { return data.cfg_adults; }
    const auto& getCfgAchievementChapter() const { return data.cfg_achievement_chapter; }
    const auto& getCfgOutWard() const { return data.cfg_outward; }
    const auto& getCfgWeekendShop() const { return data.cfg_weekend_shop; }
    const auto& getCfgMonarchFigure() const { return data.cfg_monarch_figure; }
    const auto& getCfgDayCharge() const { return data.cfg_activity_daycharge; }
    const auto& getCfgActivityLimitRookieRank() const { return data.cfg_activity_limitrookierank; }
    const auto& getCfgOperationQuestionByType() const { return data.cfg_operation_question; }

private:
    void add(const Json& reply);

    std::map<std::string, Json> lists;
};
