#include "LatestNews.h"

#include "GameSocket.h"

void LatestNews::came() { message = the<GameSocket>().heard(); }
bool LatestNews::isNewerThanAnswer() const { return the<GameSocket>().wasToldSinceTheCall(message); }
