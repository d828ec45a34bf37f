#pragma once

class Screen;
struct LuoyangGuard;
struct CampKills;

// How strong the palace's garrison still is, and how many each camp has killed.
class LuoyangPanel {
public:
    explicit LuoyangPanel(const Screen& column) : column(column) {}

    void create();

private:
    void drawGuard(const LuoyangGuard& guard) const;
    void drawKills(const CampKills& kills) const;

    const Screen& column;
};
