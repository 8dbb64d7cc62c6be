#pragma once
// What the captains of the tables do about guilds by themselves. Within seconds they answer a player; over the hours
// they leave one guild and apply to another.

class PracticeServer;

namespace GuildLife {

void AnswerSoon(PracticeServer& server, int guild, int applicant);   // if a captain of the tables leads that guild
bool InviteCaptain(PracticeServer& server, int guild, int captain);  // false while that captain is still thinking
void Welcome(PracticeServer& server, int guild);                     // a new guild gets its first applicants

}  // namespace GuildLife
