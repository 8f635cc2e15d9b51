#include "game/meta/daily_rewards/TimeService.h"

#include "engine/Runtime.h"
#include "engine/time/Loop.h"

std::shared_ptr<const TimeService::Answer> TimeService::Ask() {
    auto answer = std::make_shared<Answer>();
    engine::Single<engine::Loop>().Next(engine::Phase::Input,
                                        [answer] { *answer = {true, engine::Single<engine::Clock>().UtcNow()}; });
    return answer;
}

bool TimeService::IsReachable() { return true; }
