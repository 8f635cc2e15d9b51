/*
 * Lends elements out of pools kept by template name and takes them back. Provide moves ownership
 * from the pool's record to the parent, and ReturnToProvider moves it back. The record's Waiting
 * is empty while the element is in use, and ClearPool goes by that to tell which records to keep.
 */
#include "game/ui/kit/pool/TemplateInstancesProvider.h"

#include "engine/Log.h"
#include "engine/Runtime.h"

ui::Element& TemplateInstancesProvider::Provide(const std::string& templateName, const Maker& make,
                                                ui::Element& parent) {
    auto& self = engine::Single<TemplateInstancesProvider>();
    // Copies the name and maker, since the pool may use them after this call. A template that has
    // a pool keeps the maker it was first given.
    auto create = [templateName, make] {
        auto made = std::make_shared<Provideable>();
        made->Template = templateName;
        made->Waiting = make();
        made->Instance = made->Waiting.get();
        return made;
    };
    auto item = self._poolsByTemplate.try_emplace(templateName, create).first->second.GetItem();
    self._provided[item->Instance.Get()] = item;
    return parent.Adopt(std::move(item->Waiting));
}

bool TemplateInstancesProvider::ReturnToProvider(ui::Element& instance) {
    auto& self = engine::Single<TemplateInstancesProvider>();
    auto known = self._provided.find(&instance);
    if (known == self._provided.end() || !known->second->Instance) return false; // or it only lies where one lay
    const std::shared_ptr<Provideable> item = known->second;
    instance.Active = false;
    auto pool = self._poolsByTemplate.find(item->Template);
    // The pool may be gone since ClearPool. The element is then switched off but stays with its
    // parent, and the answer is still true.
    if (pool == self._poolsByTemplate.end()) {
        engine::LogWarning("No pool was found for the template " + item->Template);
    } else if (instance.Parent() && !instance.Dying()) {
        item->Waiting = instance.Parent()->Release(instance);
        pool->second.Release(item);
    }
    return true;
}

void TemplateInstancesProvider::ClearPool() {
    if (!engine::Runtime::Current().Has<TemplateInstancesProvider>()) return;
    auto& self = engine::Single<TemplateInstancesProvider>();
    self._poolsByTemplate.clear();
    std::erase_if(self._provided, [](const auto& known) { return known.second->Waiting || !known.second->Instance; });
}
