#pragma once

#include "engine/Reflect.h"

// The kinds of things. The numbers stand in saves, the names in keys of texts.

ENUM(AssetItemType, None, RealEstate, Car, Jewelry, Motorcycle, Business)
ENUM(AssetItemPriceTier, Cheap, MidPrice, Expensive)

ENUM(CarAssetType, A, B, C, D, E, F, J, M, S)
ENUM(MotorcycleAssetType, Chopper, Cruise, Road)
ENUM(RealEstateAssetType, Caravan, Trailer, BoxHouse, ManufacturedHouse, Flat, Apartment, Studio, Condo,
     ComfortApartment, Duplex, CapitalHouse, HistoricBuilding, Ranch, Manor, Castle, FrameHouse, ModernHouse,
     DuplexGhetto, DuplexMidPrice, DuplexExpensive)
ENUM(JewelryAssetType, Necklace, Pendant, Earrings, Bracelet, Ring)
ENUM(JewelryAssetMetal, Silver, Gold, RoseGold, WhiteGold, Platinum, Brass, Titanium, Steel, Bronze)
ENUM(JewelryAssetGem, None, Amethyst, Emerald, Sapphire, Ruby, Diamond, Amber, Malachite, Garnet, Nephritis)
ENUM(BusinessType, NailSalon, Laundry, Restaurant, TravelAgency, Cinema, CarWash, StripClub, Brothel, Hotel, ITCompany,
     Factory)
