#pragma once
#include "Ui.h"
#include "palette.h"
#include "text.h"

// Small things that many screens do with their widgets.
namespace UICommon {

// Rich texts
RichText& createRichText(Node& panel, const RteList& runs, Vec at = {0, -1}, Vec anchor = {0, 1});  // -1: the top
Ref<RichText> createRichText1(const RteList& runs);  // natural size, not added to anything
RichText& createRichTextCenter(Node& panel, const RteList& runs, float width = 0, float height = 0);
Ref<RichText> createRichtextSize(const RteList& runs, float width);  // to be stacked by its height
void addrteToScv(ScrollView& scroll, const RteList& runs);
void setScrollText(ScrollView& scroll, Label& label, const std::string& text);  // in the middle unless it is longer
RteList setRTEEmoji(const std::string& message, const std::vector<int>& emoji, Color color = {100, 70, 32, 255});

// Texts and lines
void enableOutline(Label& label, Color color = palette("tar"), Vec offset = {2, -2});
void enableShadow(Label& label, Color color = palette("tar"), Vec offset = {2, -2});  // softer
void drawSegment(Node& on, Vec from, Vec way, Color color = {69, 56, 38, 255}, float radius = 1);
void setTextNode(Label& label, Color color);  // underlines it
Ref<LoadingBar> createProgressTimer(Size size, const std::string& picture);

// Rows of widgets, one after the other as wide as they really are
void setUIsleftPos(const std::vector<Widget*>& row, float width = 0, float gap = 0);
void setUIsleftPos2(const std::vector<Widget*>& row, float gap = 0);  // never wraps
void setUIsrightPos(const std::vector<Widget*>& row, float gap = 0);
float addTextToRealSize(Label& label, const std::string& text, float width);  // returns its height
void setTextAfterAuto(Label& label, Widget& follower, float width, float gap = 0);

std::string numberFormat(double number);  // "10K", "25M"

// Animation files; those of troops are freed after a battle.
void addArmyFile(const std::string& name);
void removeArmyFile();
void addEffectFile(const std::string& name);

}  // namespace UICommon
