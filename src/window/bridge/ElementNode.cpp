/*
 * Shows the game's ui elements to QML and carries input back. Of gives an element its one node,
 * and the node's getters read the element directly, with neutral values where it is gone or of
 * another kind. Changed turns an update into signals and brings the child rows in line, while Gone
 * cuts the tie before the node is deleted. Input goes through Send to the Stage instead of
 * touching the element at once. Texts pass through markup, which leaves only tags that styled text
 * can show.
 */
#include "window/bridge/ElementNode.h"

#include "engine/Log.h"
#include "engine/Runtime.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Conversing.h"
#include "engine/ui/Stage.h"
#include "game/ui/second/SecondLayout.h"

#include <QFile>
#include <QQmlEngine>
#include <QRegularExpression>

using namespace ui;

namespace {
QString Q(const std::string& text) { return QString::fromStdString(text); }
} // namespace

/// In the second game a view's twin is taken, where it has one.
static QString FileOf(const View& view) {
    const QString name = Q(view.Template()), twin = name + "_VT2";
    // The twin counts only if its file is among the resources, so a view without one simply keeps
    // its own name.
    return SecondLayout::IsOn() && QFile::exists(":/qt/qml/Life/Views/" + twin + ".qml") ? twin : name;
}

ElementNode* ElementNode::Of(ui::Element& element) {
    // The cast is unchecked: whatever watches an element that comes here must be an ElementNode.
    if (auto* node = static_cast<ElementNode*>(element.WatchedBy())) return node;
    auto* node = new ElementNode(element);
    // The file is chosen once, when the node is made, and not asked for again.
    if (auto* view = element.AsView()) node->_template = view->HasPicture() ? FileOf(*view) : QString();
    // A node without a parent that is returned to QML would otherwise belong to the script engine,
    // which could collect it while the element still points to it.
    QQmlEngine::setObjectOwnership(node, QQmlEngine::CppOwnership);
    element.Watch(node);
    // Starts from the present count, so effects from before the node existed are not played at its
    // first change.
    node->_effects = element.EffectCount();
    return node;
}

ElementNode::~ElementNode() {
    // Keeps a living element from calling a deleted watcher. After Gone there is nothing left to
    // undo.
    if (_element) _element->Watch(nullptr);
}

void ElementNode::Gone() {
    // Cleared before the signal, so that whoever reads the node while handling it gets the neutral
    // values.
    _element = nullptr;
    Q_EMIT gone();
    // One turn later than the items that show it, whose bindings would else look at nothing.
    QMetaObject::invokeMethod(this, &QObject::deleteLater, Qt::QueuedConnection);
}

void ElementNode::Changed() {
    Q_EMIT moved();
    Q_EMIT changed();
    // Comes before rowWanted below, so that a row just added is already in the model when the view
    // is sent to it.
    if (_rows) _rows->Update();
    // The old count is swapped for the new one and compared with it. If it went from 3 to 5
    // between two changes, one signal goes out, with the latest effect.
    if (_element && std::exchange(_effects, _element->EffectCount()) != _element->EffectCount())
        Q_EMIT effect(Q(_element->Effect()));
    // The number of wishes is compared and not the row, so wishing for the same row again still
    // counts.
    if (auto* list = As<List>(); list && std::exchange(_wishes, list->Wishes()) != list->Wishes())
        Q_EMIT rowWanted(list->WantedRow());
}

// A missing part is warned about and gives null; has() asks the same without a warning.
ElementNode* ElementNode::part(const QString& name) {
    if (_element)
        if (ui::Element* found = _element->Find(name.toStdString())) return Of(*found);
    qWarning("%s has no part \"%s\"", qPrintable(_template), qPrintable(name));
    return nullptr;
}

ElementNode* ElementNode::tagged(const QString& tag) const {
    ui::Element* found = engine::Single<Stage>().FindTagged(tag.toStdString());
    return found ? Of(*found) : nullptr;
}

bool ElementNode::has(const QString& name) const { return _element && _element->Find(name.toStdString()); }

// Does nothing if the element is not a T. The action is copied into what the Stage receives, so it
// must capture values and no references to the caller's arguments.
template<class T, class Act> void ElementNode::Send(Act act) {
    if (T* control = As<T>())
        engine::Single<Stage>().Send([ref = Ref<T>(control), act] {
            // The control may have died before the Stage runs this, and the action is then
            // dropped.
            if (T* alive = ref.Get()) act(*alive);
        });
}

// QML has one press for both kinds, and the send that does not fit falls away.
void ElementNode::press() {
    Send<Button>([](Button& button) { button.Press(); });
    Send<Toggle>([](Toggle& toggle) { toggle.Press(); });
}
void ElementNode::touched() {
    Send<Button>([](Button& button) { button.FingerDown(); });
}

namespace {
// QML gives places as fractions of the window: x = 0.5 becomes half of Stage::Width. offset()
// divides by the same sizes on the way back.
Vec OnCanvas(qreal x, qreal y) { return {static_cast<float>(x) * Stage::Width, static_cast<float>(y) * Stage::Height}; }
} // namespace
void ElementNode::dragBegan(qreal x, qreal y) {
    Send<DragArea>([place = OnCanvas(x, y)](DragArea& area) { area.Begin(place); });
}
void ElementNode::dragged(qreal x, qreal y) {
    Send<DragArea>([place = OnCanvas(x, y)](DragArea& area) { area.Drag(place); });
}
void ElementNode::dragEnded(qreal x, qreal y) {
    Send<DragArea>([place = OnCanvas(x, y)](DragArea& area) { area.End(place); });
}
void ElementNode::drag(qreal value) {
    Send<Slider>([value](Slider& slider) { slider.Drag(static_cast<float>(value)); });
}
void ElementNode::dragUpper(qreal value) {
    Send<Slider>([value](Slider& slider) { slider.DragUpper(static_cast<float>(value)); });
}
void ElementNode::open() {
    Send<Dropdown>([](Dropdown& dropdown) { dropdown.Open(); });
}
void ElementNode::choose(int place) {
    Send<Dropdown>([place](Dropdown& dropdown) { dropdown.Choose(place); });
}
void ElementNode::type(const QString& text) {
    Send<Input>([text = text.toStdString()](Input& input) { input.Type(text); });
}
void ElementNode::submit() {
    Send<TextArea>([](TextArea& input) { input.Submit(); });
}

void ElementNode::focusChanged(bool focused) {
    Send<Input>([focused](Input& input) { input.Focused = focused; });
}
// The offset is a fraction of the canvas height as well, and scroll() is its inverse.
void ElementNode::scrolled(qreal offset) {
    Send<List>([offset](List& list) { list.ReportScroll(static_cast<float>(offset) * Stage::Height); });
}
void ElementNode::pulledAtTop() {
    Send<History>([](History& list) {
        if (list.OnPullAtTop) engine::Guard("pull", list.OnPullAtTop);
    });
}

void ElementNode::pulledAtEnd() {
    Send<List>([](List& list) {
        if (list.OnPullAtEnd) engine::Guard("pull", list.OnPullAtEnd);
    });
}
// Both ends are set in one action, so the list does not see a new first row with an old last one.
void ElementNode::rowsVisible(int first, int last) {
    Send<List>([first, last](List& list) {
        list.FirstVisible = first;
        list.LastVisible = last;
    });
}

// A dying element already counts as inactive, before Gone is called.
bool ElementNode::active() const { return _element && *_element->Active && !_element->Dying(); }
// Without an element the picture is fully transparent, while scale and rotation keep their resting
// values.
qreal ElementNode::alpha() const { return _element ? *_element->Alpha : 0; }
qreal ElementNode::scale() const { return _element ? *_element->Scale : 1; }
qreal ElementNode::rotation() const { return _element ? *_element->Rotation : 0; }
QPointF ElementNode::offset() const {
    if (!_element) return {};
    return {_element->Offset->X / Stage::Width, _element->Offset->Y / Stage::Height};
}
qreal ElementNode::fill() const {
    const auto* image = As<Image>();
    return image ? *image->Fill : 0;
}
qreal ElementNode::value() const {
    const auto* slider = As<Slider>();
    return slider ? *slider->Value : 0;
}

QString ElementNode::name() const { return _element ? Q(_element->Name()) : QString(); }
QString ElementNode::templateName() const { return _template; }

QString ElementNode::text() const {
    // Plain text is only escaped, so its angle brackets appear as characters instead of being read
    // as tags.
    if (const auto* text = As<Text>()) return text->Plain ? Q(text->Value).toHtmlEscaped() : markup(text->Value);
    if (const auto* button = As<Button>()) return markup(button->Text);
    if (const auto* toggle = As<Toggle>()) return markup(toggle->Text);
    // What is typed goes back raw, because escaping would put entities into the field being
    // edited.
    if (const auto* input = As<Input>()) return Q(input->Text);
    return {};
}
QString ElementNode::label() const {
    const auto* control = As<Pressable>();
    return control ? Q(control->Label) : QString();
}
QString ElementNode::icon() const {
    if (const auto* image = As<Image>()) return Q(image->Picture);
    const auto* button = As<Button>();
    return button ? Q(button->Icon) : QString();
}
QString ElementNode::color() const {
    if (const auto* text = As<Text>()) return Q(text->Color);
    if (const auto* image = As<Image>()) return Q(image->Color);
    const auto* button = As<Button>();
    return button ? Q(button->Color) : QString();
}
QString ElementNode::placeholder() const {
    if (const auto* input = As<Input>()) return markup(input->Placeholder);
    const auto* dropdown = As<Dropdown>();
    return dropdown ? markup(dropdown->Placeholder) : QString();
}
bool ElementNode::interactable() const {
    const auto* control = As<Pressable>();
    return control && control->Interactable;
}
bool ElementNode::on() const {
    const auto* toggle = As<Toggle>();
    return toggle && toggle->On;
}
bool ElementNode::focused() const {
    const auto* input = As<Input>();
    return input && input->Focused;
}
bool ElementNode::names() const {
    const auto* input = As<Input>();
    return input && input->Names;
}
int ElementNode::limit() const {
    const auto* input = As<Input>();
    return input ? *input->Limit : 0;
}
qreal ElementNode::min() const {
    const auto* slider = As<Slider>();
    return slider ? *slider->Min : 0;
}
// Together with min() this leaves a range of 0 to 1 where there is no slider, and not an empty
// one.
qreal ElementNode::max() const {
    const auto* slider = As<Slider>();
    return slider ? *slider->Max : 1;
}
qreal ElementNode::step() const {
    const auto* slider = As<Slider>();
    // A step of its own wins; otherwise whole numbers move by 1, and 0 stands for no fixed step.
    return !slider ? 0 : slider->Step > 0 ? *slider->Step : slider->Whole ? 1 : 0;
}
bool ElementNode::ranged() const {
    const auto* slider = As<Slider>();
    return slider && slider->Upper->has_value();
}
// The 0 for a missing upper value looks like a real one, so ranged() has to be asked first.
qreal ElementNode::upper() const {
    const auto* slider = As<Slider>();
    return slider ? slider->Upper->value_or(0) : 0;
}
QVariantList ElementNode::options() const {
    QVariantList options;
    if (const auto* dropdown = As<Dropdown>())
        for (const Option& option : *dropdown->Options)
            options.append(QVariantMap{{"text", markup(option.Text)}, {"icon", Q(option.Icon)}});
    return options;
}
int ElementNode::chosen() const {
    const auto* dropdown = As<Dropdown>();
    // Not 0, which would be the place of the first option.
    return dropdown ? *dropdown->Chosen : -1;
}
QString ElementNode::look() const {
    const auto* face = As<Face>();
    return face ? Q(face->Look) : QString();
}
QString ElementNode::mood() const {
    const auto* face = As<Face>();
    return face ? Q(face->Mood) : QString();
}
int ElementNode::age() const {
    const auto* face = As<Face>();
    return face ? *face->Age : 0;
}
bool ElementNode::female() const {
    const auto* face = As<Face>();
    return face && face->Female;
}
int ElementNode::race() const {
    const auto* face = As<Face>();
    return face ? *face->Race : 0;
}
bool ElementNode::inPrison() const {
    const auto* face = As<Face>();
    return face && face->InPrison;
}
bool ElementNode::live() const {
    const auto* face = As<Face>();
    return face && face->Live;
}
qreal ElementNode::scroll() const {
    const auto* list = As<List>();
    return list ? *list->Scroll / Stage::Height : 0;
}
QVariant ElementNode::rows() {
    // Made when first asked for. Nodes whose children nobody lists have no model for Changed to
    // update.
    if (!_rows) _rows = new ElementRows(this);
    return QVariant::fromValue<QObject*>(_rows);
}

int ElementRows::rowCount(const QModelIndex& parent) const {
    // The model is flat, so a row has no rows of its own.
    return parent.isValid() ? 0 : static_cast<int>(_nodes.size());
}

QVariant ElementRows::data(const QModelIndex& index, int) const {
    return index.isValid() ? QVariant::fromValue(_nodes[index.row()]) : QVariant();
}

QHash<int, QByteArray> ElementRows::roleNames() const { return {{Qt::UserRole, "element"}}; }

// Turns the old rows into the wanted ones by single removals, moves and insertions, so that a view
// can keep the items of rows that stay. From A, B, C to C, A, D: B is removed, C moves to the
// front, A already fits, and D is inserted last. Without an element nothing is wanted and all rows
// go.
void ElementRows::Update() {
    QList<ElementNode*> wanted;
    if (const Element* element = _owner->Element())
        for (Element* child : element->Children())
            if (auto* view = child->AsView(); view && view->HasPicture() && !view->Dying())
                wanted.append(ElementNode::Of(*view));
    // From the back, so that a removal does not shift the places still to be checked.
    for (qsizetype i = _nodes.size(); i-- > 0;)
        if (!wanted.contains(_nodes[i])) Remove(i);
    for (int i = 0; i < wanted.size(); ++i) {
        if (i < _nodes.size() && _nodes[i] == wanted[i]) continue;
        // Places before i are settled, so a node that is found here lies behind i.
        int from = static_cast<int>(_nodes.indexOf(wanted[i]));
        if (from < 0) {
            beginInsertRows({}, i, i);
            _nodes.insert(i, wanted[i]);
            endInsertRows();
            // The next update comes a frame later, and by then the row's picture would be looking at nothing.
            connect(wanted[i], &ElementNode::gone, this, [this, node = wanted[i]] { Remove(_nodes.indexOf(node)); });
        } else {
            // The move therefore always goes towards the front, which keeps the target outside the
            // moved row, as Qt demands.
            beginMoveRows({}, from, from, {}, i);
            _nodes.move(from, i);
            endMoveRows();
        }
    }
}

void ElementRows::Remove(qsizetype place) {
    // Undoes the connection made on insertion. If the node came back later it would otherwise have
    // two, and the second would try to remove a row that is no longer there.
    _nodes[place]->disconnect(this);
    const int row = static_cast<int>(place);
    beginRemoveRows({}, row, row);
    _nodes.removeAt(place);
    endRemoveRows();
}

/// Styled text knows seven sizes, and the third is the usual one: "36", or "100%".
static int FontStep(const QString& size) {
    // Points are divided as whole numbers, so "65" gives 5, and "200%" gives 6. What is no number
    // reads as 0 and is raised to 1.
    return std::clamp(size.endsWith('%') ? qRound(size.chopped(1).toShort() * 0.03) : size.toInt() / 12, 1, 7);
}

/// The island's texts have small pictures in them, and three fixed colours that are painted in the window's own.
static QString WithIslandTags(QString text) {
    static const QRegularExpression sprite(R"re(<sprite="\w+" name="(\w+)">)re"),
        layout("</?(voffset|align|font)(=[^<>]*)?>");
    static const QHash<QString, QString> pictures{
        {"Endurance", "⚡"}, {"Supplies", "🥥"}, {"Mind", "🧠"}, {"Health", "❤️"}, {"Gem", "💎"}};
    if (!text.contains('<')) return text;
    // Searched anew after each replacement, because the text has shifted. An unknown name is
    // replaced by nothing, so every turn removes one sprite and the loop ends.
    for (auto found = sprite.match(text); found.hasMatch(); found = sprite.match(text))
        text.replace(found.capturedStart(), found.capturedLength(), pictures.value(found.captured(1)));
    // Layout tags are unknown to markup and would be shown as text. The colours are matched with
    // the signs around them, so the same code in a sentence stays as it is.
    return text.remove(layout)
        .replace("=#25B800>", "=#1E6E4C>")
        .replace("=#FF586C>", "=#B4372A>")
        .replace("=#5E5E5E>", "=#6B5C80>");
}

// Escapes the whole text first and then turns back only the tags it knows; anything else stays
// visible as typed.
QString markup(const std::string& text) {
    // Looks for tags in their escaped form. The value allows no quotes or spaces, so it fits into
    // the attribute written below.
    static const QRegularExpression known(R"(&lt;(/?)(b|i|color|size)(?:=(#?[0-9A-Za-z]{1,16}%?))?&gt;)");
    QString safe = WithIslandTags(Q(text)).toHtmlEscaped();
    QString result;
    qsizetype last = 0;
    bool large = false; // what is enlarged is also bold
    for (auto match = known.globalMatch(safe); match.hasNext();) {
        auto tag = match.next();
        QString name = tag.captured(2), value = tag.captured(3);
        bool closes = !tag.captured(1).isEmpty(), font = name == "color" || name == "size";
        // Skips a closing tag with a value, a colour or size without one, and bold or italic with
        // one. Since last does not move, the skipped tag is copied later as ordinary text.
        if (closes ? !value.isEmpty() : font == value.isEmpty()) continue; // not one of ours after all
        result += QStringView(safe).mid(last, tag.capturedStart() - last);
        // The bold part was opened inside the font and must end before it. Resetting the flag
        // keeps a later closing size from ending it twice.
        if (closes && name == "size" && std::exchange(large, false)) result += "</b>";
        if (closes)
            result += font ? QString("</font>") : "</" + name + ">";
        else if (name == "color")
            result += "<font color=\"" + value + "\">";
        else if (name == "size") {
            // A size of 36 is step 3 and stays normal; 48 is step 4 and becomes bold too.
            const int step = FontStep(value);
            large = step > 3;
            result += "<font size=\"" + QString::number(step) + (large ? "\"><b>" : "\">");
        } else
            result += "<" + name + ">";
        last = tag.capturedEnd();
    }
    // The rest after the last accepted tag, or the whole text if there was none. Line breaks are
    // replaced only now, as their tag would not have survived the escaping.
    result += QStringView(safe).mid(last);
    // A bare no-break space would be an ordinary one in styled text, and "12 $" be torn apart.
    return result.replace("\n", "<br>").replace(QChar(QChar::Nbsp), "&nbsp;");
}
