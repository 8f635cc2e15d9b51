#pragma once

#include <algorithm>
#include <deque>
#include <functional>
#include <memory>
#include <vector>

/// Reuses what is costly to make: the item that was released longest ago comes first, as it was left.
template<class T> class Pool {
public:
    using Item = std::shared_ptr<T>;
    using Factory = std::function<Item()>;
    explicit Pool(Factory factory) : _factory(std::move(factory)) {}

    Item GetItem() {
        Item item = _free.empty() ? _factory() : _free.front();
        if (!_free.empty()) _free.pop_front();
        return _inUse.emplace_back(std::move(item));
    }
    /// Nothing happens for one that is not in use.
    void Release(const Item& item) {
        if (std::erase(_inUse, item)) _free.push_back(item);
    }
    /// Those in use and those that wait.
    std::size_t Count() const { return _inUse.size() + _free.size(); }

private:
    Factory _factory;
    std::deque<Item> _free;
    std::vector<Item> _inUse;
};
