#pragma once
#include <string>

#include "tables/lords.h"

class Screen;

// What is sold for real money, by its number: gold from 1 on, then the memberships.
namespace Product {
constexpr int mostPackages = 6, membership = 101, supremeMembership = 102;
}

// The currency that the player pays in, as `cfg_charge` numbers them.
int getChargeCurrency();
const CfgCharge* getProduct(int id);  // in that currency; nullptr if it isn't sold there

std::string priceOf(const CfgCharge& product);            // "4.99"
std::string priceWithCurrency(const CfgCharge& product);  // "$4.99"

// The server makes out the order, the store takes the money, and then the server gives what was bought.
void buyProduct(const Screen& screen, const CfgCharge& product, const std::string& name);

void askOffer();  // whether there is a gift for the next purchase
