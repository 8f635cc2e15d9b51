#pragma once
#include "engine/ui/Conversing.h"
#include "game/dating/model/Chats.h"
#include "game/dating/model/Components.h"
#include "game/dating/standin/Town.h"

class HeadlessGame;

/// What a player does inside the dating app, and what the others do to them: for tests, pictures and measurements.
namespace Swiper {

/// Empty while nobody is on the card.
std::string OnCard();
/// The first of this name that a press would reach; none without one.
template<class Control> Control* Reachable(std::string_view name);
/// The rows of the list of this name on the current screen, top to bottom.
std::vector<ui::Element*> Rows(std::string_view list);
/// Drags the front card by this part of the width, to the right above 0.
void Drag(HeadlessGame& game, float distance, double seconds = 0.1, bool letGo = true);
/// Types into the topmost input and hands it in. False when there is none.
bool Write(const std::string& text);

void OnServer(const std::function<void(DatingSim::Town&)>& work);
/// Changes what the server holds of another player, past all its checks.
void Forge(const std::string& id, const std::function<void(DatingSim::ProfileSave&)>& change);
/// Somebody new whose names, description, tag and things all begin with these words, and go on for 10,000 letters.
std::string JoinAsPest(const std::string& words);
/// As if the server had told it, whether or not it would.
void PushMessage(const std::string& sender, const std::string& text);
void PushGift(const std::string& sender);
/// Somebody new and the player like each other; the popup that tells it is closed. Gives their id.
std::string Match(HeadlessGame& game, const std::string& name);
DatingSim::ChatData OpenChat(HeadlessGame& game, const std::string& id);
/// Puts "1", "2" ... into the server's chat, an hour apart and read by both; the odd ones are the partner's.
void FillChat(const std::string& partner, int count);

} // namespace Swiper
