#pragma once
#include "game/dating/views/kit/ValueViews.h"

#include <limits>
#include <map>

namespace DatingSim {

/// A row for each item of a list, in its order. Items with one id share the row of the first. The layout finds the
/// rows in the part "rows", and whether there are none in "none".
template<class Id, class Item, class Row> class AbstractCollectionView : public BoundPart<ReactiveList<Item>> {
public:
    using Items = ReactiveList<Item>;
    using BoundPart<Items>::BoundPart;

    /// Where the rows can be selected.
    std::function<void(const Item&)> Select;

    void Init(Items items) override {
        BoundPart<Items>::Init(items);
        while (!_views.empty()) Remove(Id(_views.begin()->first));
        for (const Item& item : items)
            if (IsInFirstFill(item)) Insert(item, static_cast<int>(_views.size()));
        this->Bind(items.OnAdd([this](std::size_t place, const Item& item) { Insert(item, RowPlace(place)); }));
        this->Bind(items.OnRemove([this](std::size_t, const Item& item) { Remove(GetItemId(item)); }));
        this->Bind(items.OnMove([this](std::size_t, std::size_t to, const Item& item) {
            if (Row* row = RowOf(item)) {
                PutLast(*row);
                _rows.Move(*row, RowPlace(to));
            }
        }));
        this->Bind(items.OnChange([this] { OnChanged(); }));
        OnChanged();
    }

    /// None for an item that is not shown.
    Row* RowOf(const Item& item) const {
        const auto found = _views.find(GetItemId(item));
        return found == _views.end() ? nullptr : found->second;
    }

protected:
    virtual Id GetItemId(const Item& item) const = 0;
    virtual bool IsInFirstFill(const Item&) const { return true; }
    virtual std::unique_ptr<Row> OnGetInstance(const Item&) { return std::make_unique<Row>(); }
    virtual void OnAdd(const Item&, Row&) {}
    /// Who overrides it calls this one too.
    virtual void OnChanged() { _none = _views.empty(); }

    ui::History _rows{this, "rows"};

private:
    /// Behind the row of the nearest item before this place that has one.
    int RowPlace(std::size_t place) const {
        const auto& rows = _rows.Children();
        while (place-- > 0)
            if (Row* before = RowOf(this->Model[place]))
                return static_cast<int>(std::ranges::find(rows, before) - rows.begin()) + 1;
        return 0;
    }

    void Insert(const Item& item, int place) {
        if (RowOf(item)) return;
        Row& row = static_cast<Row&>(_rows.Adopt(OnGetInstance(item), place));
        _views[GetItemId(item)] = &row;
        if constexpr (requires { row.Select; })
            row.Select = [this](const Item& selected) {
                if (auto select = Select) select(selected);
            };
        row.Init(item);
        OnAdd(item, row);
    }

    /// The row stays until the frame ends, for its own press may be what removes it.
    void Remove(const Id& id) {
        const auto found = _views.extract(id);
        if (!found) return;
        found.mapped()->Active = false;
        found.mapped()->Destroy();
        PutLast(*found.mapped());
    }

    void PutLast(Row& row) { _rows.Move(row, std::numeric_limits<int>::max()); }

    Flag _none{this, "none", true};
    std::map<Id, Row*> _views;
};

/// For items that carry their id.
template<class Item, class Row> class CollectionView : public AbstractCollectionView<decltype(Item::Id), Item, Row> {
public:
    using AbstractCollectionView<decltype(Item::Id), Item, Row>::AbstractCollectionView;

private:
    decltype(Item::Id) GetItemId(const Item& item) const override { return item.Id; }
};

/// The values of a map whose keys are their ids.
template<class Item, class Row> class AbstractDictionaryView : public CollectionView<Item, Row> {
public:
    using CollectionView<Item, Row>::CollectionView;

    void Follow(const ReactiveMap<decltype(Item::Id), Item>& map) {
        const ReactiveList<Item> items(map.Values());
        this->Init(items);
        this->Bind(map.OnAdd([items](const auto&, const Item& item) { items.Add(item); }));
        this->Bind(map.OnRemove([items](const auto& id, const Item&) {
            items.RemoveFirst([&](const Item& item) { return item.Id == id; });
        }));
    }
};

} // namespace DatingSim
