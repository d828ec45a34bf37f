#pragma once
#include "core/text.h"
#include "game/store/records/chats.h"

// How a message reads wherever it is shown: who speaks, and what he says.
TextRun tagOf(const ChatMessage::Sender& speaker, float size);  // his office or his country; empty if he wears neither
TextRun nameOf(const ChatMessage::Sender& speaker, float size, Color ink);

// The words that stand for a report which the message shares, with everybody or with one; none if it shares none.
RteList reportRuns(const ChatMessage& message, float size, Color ink, bool withOne = false);
constexpr int weeklyReport = 100;  // the type of a message that shares one
