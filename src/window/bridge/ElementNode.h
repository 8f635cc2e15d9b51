#pragma once

#include "engine/ui/Element.h"

#include <QAbstractListModel>
#include <QObject>
#include <QPointF>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

class ElementRows;

/// The one typed element that QML sees. A view's file reaches its parts by name, `view.part("header").text`, binds to
/// what they show, and reports what the player does. Nothing is decided here: a press goes to the element, which knows
/// whether it can be reached.
class ElementNode : public QObject, public ui::Watcher {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Elements are made by the game")

    // Moves with animations, so these have a signal of their own.
    Q_PROPERTY(bool active READ active NOTIFY moved)
    Q_PROPERTY(qreal alpha READ alpha NOTIFY moved)
    Q_PROPERTY(qreal scale READ scale NOTIFY moved)
    Q_PROPERTY(qreal rotation READ rotation NOTIFY moved)
    /// In parts of the canvas: 1 is the whole width or height.
    Q_PROPERTY(QPointF offset READ offset NOTIFY moved)
    Q_PROPERTY(qreal fill READ fill NOTIFY moved)
    Q_PROPERTY(qreal value READ value NOTIFY moved)

    Q_PROPERTY(QString name READ name CONSTANT)
    /// The view's QML file.
    Q_PROPERTY(QString template READ templateName CONSTANT)
    /// Words as styled text (see `markup`); in an input, as they were typed.
    Q_PROPERTY(QString text READ text NOTIFY changed)
    Q_PROPERTY(QString label READ label NOTIFY changed)
    Q_PROPERTY(QString icon READ icon NOTIFY changed)
    Q_PROPERTY(QString color READ color NOTIFY changed)
    Q_PROPERTY(QString placeholder READ placeholder NOTIFY changed)
    Q_PROPERTY(bool interactable READ interactable NOTIFY changed)
    Q_PROPERTY(bool on READ on NOTIFY changed)
    Q_PROPERTY(bool focused READ focused NOTIFY changed)
    Q_PROPERTY(bool names READ names NOTIFY changed)
    Q_PROPERTY(int limit READ limit NOTIFY changed)
    Q_PROPERTY(qreal min READ min NOTIFY changed)
    Q_PROPERTY(qreal max READ max NOTIFY changed)
    Q_PROPERTY(qreal step READ step NOTIFY changed)
    Q_PROPERTY(bool ranged READ ranged NOTIFY changed)
    Q_PROPERTY(qreal upper READ upper NOTIFY changed)
    /// Each with `text` and `icon`.
    Q_PROPERTY(QVariantList options READ options NOTIFY changed)
    Q_PROPERTY(int chosen READ chosen NOTIFY changed)
    Q_PROPERTY(QString look READ look NOTIFY changed)
    Q_PROPERTY(QString mood READ mood NOTIFY changed)
    Q_PROPERTY(int age READ age NOTIFY changed)
    Q_PROPERTY(bool female READ female NOTIFY changed)
    Q_PROPERTY(int race READ race NOTIFY changed)
    Q_PROPERTY(bool inPrison READ inPrison NOTIFY changed)
    Q_PROPERTY(bool live READ live NOTIFY changed)
    Q_PROPERTY(qreal scroll READ scroll NOTIFY changed)
    /// The added views (rows, popups), a model with the one role `element`.
    Q_PROPERTY(QVariant rows READ rows CONSTANT)

public:
    /// The node of an element, made on first use; it goes when the element goes.
    static ElementNode* Of(ui::Element& element);
    ~ElementNode() override;

    Q_INVOKABLE ElementNode* part(const QString& name);
    Q_INVOKABLE bool has(const QString& name) const;
    /// The shown element with this tag, anywhere on the stage; null without one.
    Q_INVOKABLE ElementNode* tagged(const QString& tag) const;
    Q_INVOKABLE void press();
    /// A finger is down on it.
    Q_INVOKABLE void touched();
    /// Places in parts of the canvas.
    Q_INVOKABLE void dragBegan(qreal x, qreal y);
    Q_INVOKABLE void dragged(qreal x, qreal y);
    Q_INVOKABLE void dragEnded(qreal x, qreal y);
    Q_INVOKABLE void drag(qreal value);
    Q_INVOKABLE void dragUpper(qreal value);
    Q_INVOKABLE void open();
    Q_INVOKABLE void choose(int place);
    Q_INVOKABLE void type(const QString& text);
    Q_INVOKABLE void submit();
    Q_INVOKABLE void focusChanged(bool focused);
    /// `offset` in parts of the canvas height.
    Q_INVOKABLE void scrolled(qreal offset);
    Q_INVOKABLE void pulledAtTop();
    Q_INVOKABLE void pulledAtEnd();
    /// Places among `rows`.
    Q_INVOKABLE void rowsVisible(int first, int last);

    bool active() const;
    qreal alpha() const;
    qreal scale() const;
    qreal rotation() const;
    QPointF offset() const;
    qreal fill() const;
    qreal value() const;
    QString name() const;
    QString templateName() const;
    QString text() const;
    QString label() const;
    QString icon() const;
    QString color() const;
    QString placeholder() const;
    bool interactable() const;
    bool on() const;
    bool focused() const;
    bool names() const;
    int limit() const;
    qreal min() const;
    qreal max() const;
    qreal step() const;
    bool ranged() const;
    qreal upper() const;
    QVariantList options() const;
    int chosen() const;
    QString look() const;
    QString mood() const;
    int age() const;
    bool female() const;
    int race() const;
    bool inPrison() const;
    bool live() const;
    qreal scroll() const;
    QVariant rows();

    void Changed() override;
    void Gone() override;
    ui::Element* Element() const { return _element; }

Q_SIGNALS:
    void moved();
    void changed();
    /// A decoration asked for by name: "shake", "burst".
    void effect(const QString& name);
    void rowWanted(int place);
    void gone();

private:
    explicit ElementNode(ui::Element& element) : _element(&element) {}
    template<class T> T* As() const { return dynamic_cast<T*>(_element); }
    template<class T, class Act> void Send(Act act);

    ui::Element* _element;
    ElementRows* _rows = nullptr;
    QString _template;
    int _effects = 0, _wishes = 0;
};

/// The views among an element's children, kept in step by moving rows instead of making them anew.
class ElementRows : public QAbstractListModel {
    Q_OBJECT
public:
    explicit ElementRows(ElementNode* owner) : QAbstractListModel(owner), _owner(owner) { Update(); }
    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;
    void Update();

private:
    void Remove(qsizetype place);

    ElementNode* _owner;
    QList<ElementNode*> _nodes;
};

/// Turns the known tags `b`, `i`, `color=` and `size=` into styled text. Every other "<" is shown as it is, so that no
/// typed name and no foreign text can bring links or pictures.
QString markup(const std::string& text);
