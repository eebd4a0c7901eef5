#pragma once
#include "game/framework/lists/UITableView.h"

// The table view under the card game's own names.
namespace CardGame {

using SDTableView = UITableView;
using SDTableViewCell = UITableViewCell;
using SDTableViewDataSource = UITableViewDataSource;
using SDTableViewDelegate = UITableViewDelegate;

}  // namespace CardGame
