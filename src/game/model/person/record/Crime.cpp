/*
 * Adds new crimes to a history and announces them, which restoring from a save does not.
 */
#include "game/model/person/record/Crime.h"

#include "game/core/EventSystem.h"

REGISTER_TYPE(CrimeInfo);
REGISTER_TYPE(MurderInfo);
REGISTER_TYPE(EmbezzlementInfo);

void CrimeHistoryList::Add(std::shared_ptr<Crime> crime) {
    push_back(std::move(crime));
    EventSystem::Send<CrimeHistory_NewRecord>();
}
