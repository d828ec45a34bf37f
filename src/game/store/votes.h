#pragma once

struct SurrenderVote;

// The player's camp may give up, and he hasn't agreed yet.
bool awaitsPlayer(const SurrenderVote& vote);
