#pragma once
#include "core/Ui.h"

// What differs from row to row. A row that leaves the sight is used again for another index.
using DrawRow = std::function<void(const Ui& row, int index)>;

// Fills a list with copies of one row's layout, as many side by side as fit:
//     fillList(ui.scroll("list_server"), "DlgServerSelectItem.csb", int(servers.size()), [this](const Ui& row, int i) {
//         row.label("lb_sname").setText(servers[i].sname);
//     });
// Only the rows that can be seen exist, so hundreds cost no more than ten. Called again, it draws all of them anew,
// with more or fewer if need be, and stays where it is scrolled to. Where each row has pictures of its own to load,
// only so many are drawn `atOnce`, the next ones a frame later.
void fillList(ScrollView& list, const std::string& layout, int count, DrawRow draw, int atOnce = 1000);

// Moves such a list as little as it takes to see that row.
void showRow(ScrollView& list, int index);
