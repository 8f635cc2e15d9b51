/*
 * Fills a three-page notebook: what is held, a shop list headed by an air drop, and a gem page
 * with a note and a second air drop. Setup empties and rebuilds all three pages, once during
 * construction and again at every UpdateCurrentScreen. Which page lies open is decided by request
 * entities, taken one at a time by the constructor or by OnUpdate. A tap on a held item goes out
 * as a navigation click, while a tap on something for sale raises a popup whose button does the
 * buying. Rebuilding and turning pages both stop once the current navigation point is no longer
 * the one the screen was made for.
 */
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "game/adventure/core/AdventureAnalytics.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/items/InGameShop.h"
#include "game/adventure/items/InventoryPages.h"
#include "game/adventure/items/ItemsSettings.h"
#include "game/adventure/ui/popups/RunPopups.h"
#include "game/adventure/ui/screens/BookView.h"
#include "game/adventure/ui/screens/IslandScreens.h"
#include "game/adventure/ui/screens/StatusPanels.h"
#include "game/core/EventSystem.h"
#include "game/core/LocalizationProvider.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationBlock.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/screens/HeaderView.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"

using namespace Components;

namespace Adventure {
namespace {

/// An item, held or for sale. With words for its small button only that one reacts, else the whole row.
class ShopButtonView : public ListRow {
public:
    ShopButtonView(ItemType type, std::string buttonText, const std::function<void()>& onClick) {
        const auto& items = ItemsSettings::Get();
        _buttonBig.Text = items.ItemTitle(type);
        _buttonBig.Icon = items.IconOf(type);
        _description = items.ItemDescription(type);
        // Both tests for an empty text have to come before the text is moved into the small
        // button, because a moved-from string has no dependable content.
        _buttonSmall.Active = !buttonText.empty();
        _buttonBig.Interactable = buttonText.empty();
        _buttonSmall.Text = std::move(buttonText);
        // Both buttons carry the same handler; the two flags set above decide which of them can be
        // tapped.
        _buttonBig.OnClick = _buttonSmall.OnClick = onClick;
    }

private:
    ui::Button _buttonBig{this, "button"}, _buttonSmall{this, "small"};
    ui::Text _description{this, "description"};
};

/// The card of an air drop.
class OfferView : public ui::View {
public:
    explicit OfferView(OfferPopup offer) {
        _offerButton.Text = offer.Title;
        _offerButton.Icon = offer.Icon;
        _priceText = offer.ButtonText;
        std::string description;
        // Joins the titles with line breaks between them and none at the end. Each title is copied
        // to the card before its dashes are erased, so "- Rope" keeps its dash on the card and
        // loses it in the popup. The offer came in by value, so the caller's copy is untouched.
        for (OfferItem& row : offer.DescriptionTexts) {
            description += (description.empty() ? "" : "\n") + row.Title;
            std::erase(row.Title, '-'); // the dashes of the card's list
        }
        _descriptionText = description;
        // The offer is moved away last, since the lines above still read it. The handler then owns
        // it, and every tap raises the same content. The event is sent when the card is tapped,
        // before anything is bought.
        _offerButton.OnClick = [offer = std::move(offer)] {
            AdventureAnalytics::SendEvent(AdventureEvents::ADVIslandSpecialOffer,
                                          {{AdventureEventsData::OfferType, offer.Title}});
            Raise(offer);
        };
    }

private:
    ui::Button _offerButton{this, "offer"};
    ui::Text _descriptionText{this, "description"}, _priceText{this, "price"};
};

/// A line in the book's own hand.
class BookNoteView : public ui::View {
public:
    explicit BookNoteView(std::string text) { _text = std::move(text); }

private:
    ui::Text _text{this, "text"};
};

/// The notebook: what I have, what can be bought, and the gems.
class InventoryScreenController : public ScreenController, public EventListener {
public:
    // The point is remembered at construction, which is why the first Setup passes its IsCurrent
    // check.
    InventoryScreenController() : _currentPoint(Vitora::Model::Instance().GetCurrentNavPoint()) {
        _headerView.SetData(_currentPoint->GetScreenData());
        _bookView.SetTitle(INVENTORY_PAGE, IslandText("title_inventory"));
        _bookView.SetTitle(SHOP_PAGE, IslandText("title_shop"));
        _bookView.SetTitle(GEM_PAGE, IslandText("title_crystals"));
        Setup();
        // A request that was waiting when the screen was made picks the first page; without one
        // the notebook starts at the held items. Setup has run by now, so the page is already
        // filled when it opens.
        const auto request = TakeRequest().value_or(OpenInventoryPageRequest{INVENTORY_PAGE});
        _bookView.StartWithPage(request.Page, request.LockOtherPages);
        EventSystem::Subscribe<UpdateCurrentScreen>(this, &InventoryScreenController::Setup);
    }

private:
    // Compares the pointers, not the contents: another point of the same type counts as a
    // different one.
    bool IsCurrent() const { return Vitora::Model::Instance().GetCurrentNavPoint() == _currentPoint; }

    // Serves requests that arrive while the notebook is already open. If the current point has
    // changed, the request stays in the world instead of being used up here. Several waiting
    // requests are taken one per call.
    void OnUpdate() override {
        if (!IsCurrent()) return;
        if (auto request = TakeRequest()) _bookView.OpenAtPage(request->Page, request->LockOtherPages);
    }

    // Consumes the first waiting request, or gives nothing if there is none. The component is
    // copied out before its entity is destroyed, because it goes with the entity.
    static std::optional<OpenInventoryPageRequest> TakeRequest() {
        const auto requests = Island().OpenInventoryRequests();
        if (requests.empty()) return std::nullopt;
        const auto request = requests.front().At<OpenInventoryPageRequest>();
        requests.front().Destroy();
        return request;
    }

    // Clearing first keeps a repeated call from doubling the rows. The guard matters because the
    // held items come from the model's current points to display, and nothing ties those to this
    // notebook once the point differs.
    void Setup() {
        if (!IsCurrent()) return;
        const auto& shop = ShopSettings::Get();
        for (int page : {INVENTORY_PAGE, SHOP_PAGE, GEM_PAGE}) _bookView.Page(page).Clear();
        SetupItemsPage(_bookView.Page(INVENTORY_PAGE));
        _bookView.Page(SHOP_PAGE).Add<OfferView>(
            AirDrop("airdrop", shop.AirDropIcon, shop.AirDropPrice, GemPurchaseType::AirDrop, shop.AirDropItems));
        SetupShopPage(_bookView.Page(SHOP_PAGE));
        _bookView.Page(GEM_PAGE).Add<BookNoteView>(shop.Text("gems_note"));
        _bookView.Page(GEM_PAGE).Add<OfferView>(AirDrop("airdrop_max", shop.AirDropMaxIcon, shop.AirDropMaxPrice,
                                                        GemPurchaseType::AirDropMax, shop.AirDropMaxItems));
    }

    // Marks where a run of rows begins and ends. Three rows get (true, false), (false, false) and
    // (false, true); a single row gets both. With no rows the loop body does not run, so front and
    // back are not asked of an empty vector.
    static void JoinOnOneSheet(const std::vector<ListRow*>& rows) {
        for (ListRow* row : rows) row->SetEdges(row == rows.front(), row == rows.back());
    }

    static void SetupItemsPage(ui::List& page) {
        const NavigationPoints points = Vitora::Model::Instance().GetNavPointsToDisplay();
        if (points.empty()) page.Add<BookNoteView>(ItemsSettings::Get().Text("nothing"));
        // Goes over the points twice, first for lasting items and then for consumables, so that
        // each kind gets its own heading and its own sheet.
        for (bool consumable : {false, true}) {
            std::vector<ListRow*> rows;
            for (const auto& point : points) {
                const ItemType type = NavigationUtils::EntityOf(*point).At<AdventureItem>().ItemType;
                if (ItemsSettings::IsItemConsumable(type) != consumable) continue;
                // The heading waits for the first match, so a kind with no items leaves no empty
                // heading behind.
                if (rows.empty())
                    page.Add<SplitterView>(ItemsSettings::Get().Text(consumable ? "item_category/consumable"
                                                                                : "item_category/non_consumable"));
                // The handler holds its own copy of the shared pointer, as the list of points is
                // local to this call. Lasting items pass an empty text, which makes the whole row
                // the button.
                rows.push_back(&page.Add<ShopButtonView>(type, consumable ? IslandText("use") : "", [point] {
                    EventSystem::Send(Messages::NavigationPointClick(point));
                }));
            }
            JoinOnOneSheet(rows);
        }
    }

    static void SetupShopPage(ui::List& page) {
        std::vector<ListRow*> rows;
        // A consumable stays listed however many are held, but a lasting item drops out once it is
        // held. The sheet is joined after the loop, when the last row is known.
        for (const ItemPrice& row : ShopSettings::Get().PriceList)
            if (ItemsSettings::IsItemConsumable(row.ItemType) || !Island().Holds(row.ItemType))
                rows.push_back(&page.Add<ShopButtonView>(row.ItemType, GemPriceText(row.Price),
                                                         [row] { ShowPurchaseItemPopup(row); }));
        JoinOnOneSheet(rows);
    }

    static void ShowPurchaseItemPopup(const ItemPrice& row) {
        const auto& items = ItemsSettings::Get();
        // The price row is copied into the action, since the popup's button is pressed after this
        // call has returned. Cancel gets no action of its own.
        ActionButtonSettings buy = Closing(IslandText("purchase_item"), [row] { BuyItem(row); });
        buy.TooDear = InGameShop::IsTooDear(row.Price);
        Raise(DefaultPopup{.HeaderText = items.ItemTitle(row.ItemType),
                           .ContentText = items.ItemDescription(row.ItemType),
                           .Icon = items.IconOf(row.ItemType),
                           .ActionsSettings = {Closing(CommonText("cancel")), buy},
                           .InfoTextSettings = {{.Title = IslandText("gem_price"), .Value = GemPriceText(row.Price)}},
                           .Accent = "leaf"});
    }

    // Makes the content shared by the card and its popup; nothing is paid until PurchaseAction
    // runs. That action copies the gems, the type and the whole list of contents, so it does not
    // lean on the caller's references.
    static OfferPopup AirDrop(const std::string& key, const ui::Sprite& icon, int gems, GemPurchaseType type,
                              const std::vector<ItemType>& contents) {
        const TextResource& words = ShopSettings::Get().Text;
        const auto& items = ItemsSettings::Get();
        OfferPopup offer{.Title = words(key + "_title"),
                         .Icon = icon,
                         .ButtonText = GemPriceText(gems),
                         .DescriptionTexts = {{.Title = words("airdrop_description")}},
                         .TooDear = InGameShop::IsTooDear(gems),
                         .PurchaseAction = [=] { BuyAirDrop(gems, type, contents); }};
        // Equal items are counted into one line: two of one item and one of another give two
        // lines, the first in the "many" form with the count 2, the second in the "single" form
        // without a count.
        for (const auto& [item, count] : AdventureUtils::ListToCounterDictionary(contents))
            offer.DescriptionTexts.push_back({count < 2 ? words("item_format_single", {items.ItemTitle(item)})
                                                        : words("item_format_many", {count, items.ItemTitle(item)}),
                                              items.ItemDescription(item), items.IconOf(item)});
        return offer;
    }

    HeaderView _headerView{this, "header"};
    GemPanelController _gems{this, "gems"};
    BookView _bookView{this, "book", 3};
    // Kept for comparison in IsCurrent. Owning it also keeps the point alive, so its address
    // cannot be taken over by a newer point.
    const std::shared_ptr<NavigationPoint> _currentPoint;
};
// The variable exists for its initializer, which registers a factory under this name before any
// screen is asked for by it.
[[maybe_unused]] const bool knownInventoryScreen = RegisterIslandScreen<InventoryScreenController>(InventoryScreenName);

} // namespace
} // namespace Adventure
