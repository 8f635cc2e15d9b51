PersonButtonView {
    price: "$" + view.part("price").text
}
