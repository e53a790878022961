/**
 * All buildings of the main city and Zare Vurez, in the order of the build panel. Leaves out village pictures (`v_`,
 * `k_`) and the additional plots of large buildings.
 */

import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { COMMISSION } from '../../../records/garage.ts';
import { parkRent, serviceRent, zoneRent } from '../../../records/rent.ts';
import type { Service } from '../../../records/surroundings.ts';
import { percent } from '../../../records/text.ts';
import { PALACE_BONUS } from '../../../records/wallet/deeds.ts';

type Draft = Pick<CatalogItem, 'code' | 'name' | 'kind' | 'lvl' | 'cost' | 'blurb'> & Partial<CatalogItem>;

function home(lvl: number, code: string, name: string, cost: number, perk: number, blurb: string): Draft {
  return { kind: 'home', lvl, code, name, cost, perk, blurb };
}

function shop(lvl: number, code: string, name: string, cost: number, rent: number, blurb: string): Draft {
  return { kind: 'biz', lvl, code, name, cost, rent, blurb };
}

type Reach = [cost: number, radius: number];

function service(
  lvl: number,
  code: string,
  name: string,
  svc: Service,
  [cost, radius]: Reach,
  blurb: string,
): Draft {
  return { kind: 'deco', lvl, code, name, svc, cost, radius, blurb };
}

/** Clean industry has a radius of 0. */
function factory(
  lvl: number,
  code: string,
  name: string,
  [cost, radius]: Reach,
  rent: number,
  blurb: string,
): Draft {
  return { ...shop(lvl, code, name, cost, rent, blurb), svc: 'industry', zone: 'industrial', radius };
}

function decoration(
  lvl: number,
  code: string,
  name: string,
  cost: number,
  perk: number,
  blurb: string,
): Draft {
  return { kind: 'deco', lvl, code, name, cost, perk, blurb };
}

function inZone(zone: CatalogItem['zone'], draft: Draft): Draft {
  return { ...draft, zone };
}

function forHolders(hold_min: number, draft: Draft): Draft {
  return { ...draft, hold_min };
}

function big(size: 2 | 3, draft: Draft): Draft {
  return { ...draft, size };
}

function landmark(code: string, name: string, blurb: string, size: 1 | 2 | 3 = 1): Draft {
  return { kind: 'deco', lvl: NOT_FOR_SALE, cost: 0, code, name, blurb, size };
}

function trophy(code: string, name: string, perk: number, blurb: string) {
  return decoration(NOT_FOR_SALE, code, name, 0, perk, blurb);
}

function limitedHome(code: string, name: string, perk: number, blurb: string) {
  return home(NOT_FOR_SALE, code, name, 0, perk, blurb);
}

function limitedShop(code: string, name: string, rent: number, blurb: string) {
  return shop(NOT_FOR_SALE, code, name, 0, rent, blurb);
}

const drafts: Draft[] = [
  decoration(1, 'road', 'Road', 0, 0, 'Free. Homes, shops and services need one beside them.'),
  decoration(1, 'path', 'Path', 0, 0, 'A free footpath to stroll from door to door.'),
  decoration(1, 'driveway', 'Driveway', 1_000, 0, 'Park one of your cars here for everyone to see.'),

  home(1, 'tent', 'Tent', 2_000, 40, 'A dry night for little money. Your first bit of comfort.'),
  home(1, 'cabin', 'Cabin', 4_500, 90, 'Small, warm and yours. Every shop you own earns a little more.'),
  home(1, 'custom', 'Designed House', 5_000, 0, 'The more rooms, the more comfort.'),
  inZone(
    'green',
    big(
      2,
      home(
        1,
        'house3d',
        'Dream House',
        5_000,
        0,
        'A house like no other, drawn wall by wall, garden and all.',
      ),
    ),
  ),
  home(2, 'ck_cottage', 'Cottage', 7_000, 145, 'Roses by the door and customers for the shops nearby.'),
  home(3, 'house', 'House', 10_000, 210, 'Room for a family. You can pay it off in eight weeks.'),
  home(4, 'ck_family', 'Family Home', 14_000, 300, 'Children in the garden, customers for the shops nearby.'),
  home(4, 'ck_townhouse', 'Town House', 18_000, 390, 'Tall and narrow: much comfort on one plot.'),
  home(5, 'rowhouses', 'Row Houses', 24_000, 530, 'Three front doors, one plot, a whole street of regulars.'),
  home(6, 'ck_twostory', 'Two-Story Home', 32_000, 720, 'A floor for living and a floor for dreaming.'),
  home(7, 'villa', 'Villa', 42_000, 960, 'A pool and a view. All your shops feel the good life.'),
  home(8, 'ck_modern', 'Modern Home', 55_000, 1_220, 'Glass, light and a comfort that shows in your rent.'),
  home(9, 'flats_low', 'Garden Flats', 70_000, 1_480, 'Many homes on one plot, with a shared garden.'),
  home(10, 'ck_bighouse', 'Big Family House', 90_000, 1_800, 'Grandparents, cousins and a dog.'),
  home(13, 'mansion', 'Mansion', 130_000, 2_200, 'Wide stairs, quiet rooms, and rent that rises everywhere.'),
  home(14, 'flats_mid', 'City Flats', 180_000, 2_500, 'Six floors of comfort where land is dear.'),
  home(19, 'penthouse', 'Penthouse', 320_000, 3_300, 'Above the noise: the comfort of three houses.'),
  home(25, 'palace', 'Palace', 800_000, 4_500, 'The finest home in the city. Nothing gives more comfort.'),
  inZone('island', home(9, 'beachvilla', 'Beach Villa', 90_000, 900, 'Wake up by the sea.')),
  forHolders(
    2_000_000,
    home(11, 'whalevilla', 'Whale Mansion', 150_000, 2_100, 'Comfort for holders of 2M $KORL.'),
  ),

  shop(1, 'lemonade', 'Lemonade Stand', 5_000, 500, 'Cheap, cheerful, and it pays every day.'),
  shop(1, 'ck_shop', 'Corner Shop', 7_500, 700, 'Milk, bread and gossip. Earns while you sleep.'),
  shop(
    2,
    'coffee',
    'Coffee Bar',
    10_000,
    850,
    'Good mornings, good rent. Nobody argues before the second cup.',
  ),
  shop(3, 'bakery', 'Bakery', 14_000, 1_050, 'Fresh rolls bring the whole street, in slippers.'),
  shop(4, 'pawn', 'Pawn Shop', 19_000, 1_250, 'Old watches, new coins. A steady earner for a small plot.'),
  shop(4, 'gasstation', 'Gas Station', 26_000, 1_450, 'Every car in town stops here sooner or later.'),
  shop(
    5,
    'restaurant',
    'Restaurant',
    36_000,
    1_650,
    'A full house every night, and somebody else washes up.',
  ),
  shop(6, 'gym', 'Gym', 48_000, 1_800, 'Members pay every month, even the lazy ones.'),
  shop(7, 'supermarket', 'Supermarket', 65_000, 1_950, 'Homes nearby fill the trolleys, and your till.'),
  shop(8, 'ck_offsmall', 'Small Office', 85_000, 2_000, 'Quiet tenants who pay on time.'),
  shop(
    8,
    'carshop',
    'Car Dealer',
    100_000,
    2_050,
    `The owner gets ${percent(COMMISSION)} of every car that others buy here.`,
  ),
  shop(10, 'cinema', 'Cinema', 140_000, 2_200, 'Popcorn, premieres and a queue around the block.'),
  shop(11, 'office', 'Office', 190_000, 2_350, 'Ten floors of tenants on a single plot.'),
  inZone('harbor', shop(12, 'marina', 'Marina', 230_000, 2_400, 'Yachts pay well for a berth.')),
  shop(14, 'bank', 'Bank', 300_000, 2_700, 'Other people save, you earn.'),
  shop(
    16,
    'hotel',
    'Hotel',
    360_000,
    3_000,
    `Guests from every map. The Harbor pays hotels ${percent(zoneRent.harborHotel)} more.`,
  ),
  shop(18, 'ck_offmid', 'Office Building', 480_000, 3_400, 'A good address that companies queue up for.'),
  shop(20, 'casino', 'Casino', 650_000, 4_000, 'The house always wins, and it is your house.'),
  shop(21, 'ck_offbig', 'Business Center', 900_000, 4_700, 'Where the big names hang their signs.'),
  shop(24, 'exchange', 'Trading Tower', 1_250_000, 5_500, 'Screens, phones and shouting: the sound of rent.'),
  shop(26, 'ck_tower', 'Zezo Tower', 1_700_000, 6_500, 'A landmark with your name on the door.'),
  shop(27, 'ck_glass', 'Glass Tower', 2_400_000, 7_700, 'It mirrors the city, and most of it pays you.'),
  shop(28, 'skyscraper', 'Skyscraper', 3_400_000, 9_100, 'More rent from one plot than from a whole street.'),
  shop(30, 'ck_sky', 'Skyline Tower', 4_800_000, 11_000, 'You can see it from every map.'),
  shop(31, 'ck_spire', 'Sky Spire', 7_000_000, 13_000, 'The tallest rent in the city.'),
  inZone(
    'island',
    shop(
      9,
      'tikibar',
      'Tiki Bar',
      120_000,
      1_700,
      `Cold drinks, warm sand, ${percent(zoneRent.island)} more rent.`,
    ),
  ),
  inZone(
    'island',
    shop(
      13,
      'resort',
      'Resort',
      420_000,
      3_200,
      `Holiday guests all year, ${percent(zoneRent.island)} more rent.`,
    ),
  ),
  forHolders(
    500_000,
    shop(13, 'korltower', 'KORL Tower', 260_000, 2_800, 'A tower for holders of 500K $KORL.'),
  ),
  forHolders(
    10_000_000,
    shop(22, 'diamondspire', 'Diamond Spire', 1_200_000, 6_000, 'A sharp roof for holders of 10M $KORL.'),
  ),
  big(2, shop(8, 'taxico', 'Taxi Company', 240_000, 5_600, 'A yard of yellow cars that never stand still.')),
  big(2, shop(17, 'mall', 'Shopping Mall', 900_000, 11_000, 'Forty shops under one roof, and one landlord.')),
  big(3, shop(29, 'techcampus', 'Tech Campus', 6_500_000, 44_000, 'Bright minds, splendid rent.')),

  service(
    1,
    'park',
    'Park',
    'park',
    [3_000, 2],
    `Up to three parks each add ${percent(parkRent.each)} to the shops around them.`,
  ),
  service(
    3,
    'police',
    'Police Station',
    'police',
    [8_000, 4],
    `Safe streets and ${percent(serviceRent.police)} more rent nearby.`,
  ),
  service(
    4,
    'firestation',
    'Fire Station',
    'fire',
    [8_000, 4],
    `Fewer fires and ${percent(serviceRent.fire)} more rent nearby.`,
  ),
  service(
    5,
    'school',
    'School',
    'school',
    [14_000, 4],
    `Clever customers and ${percent(serviceRent.school)} more rent nearby.`,
  ),
  service(
    6,
    'hospital',
    'Hospital',
    'hospital',
    [22_000, 5],
    `Healthy customers and ${percent(serviceRent.hospital)} more rent nearby.`,
  ),
  service(
    8,
    'metro',
    'Metro Station',
    'transit',
    [40_000, 5],
    `Crowds at your door and ${percent(serviceRent.transit)} more rent.`,
  ),

  factory(3, 'in_watertower', 'Water Tower', [12_000, 0], 900, 'Clean water, clean money: no pollution.'),
  factory(4, 'in_containers', 'Container Yard', [24_000, 1], 1_350, 'Boxes come, boxes go, all of them pay.'),
  factory(5, 'in_warehouse', 'Warehouse', [42_000, 1], 1_700, 'Plain walls, good rent. Keep shops away.'),
  factory(7, 'in_solar', 'Solar Farm', [70_000, 0], 1_850, 'Earns from sunshine and pollutes nothing.'),
  factory(8, 'factory', 'Factory', [90_000, 2], 2_000, 'Good rent, black smoke. Keep shops two plots away.'),
  factory(10, 'in_wind', 'Wind Farm', [150_000, 0], 2_100, 'Earns from the breeze and pollutes nothing.'),
  factory(12, 'in_steel', 'Steel Works', [200_000, 3], 2_400, 'Glows all night, pays all day, smokes far.'),
  factory(15, 'in_chem', 'Chemical Plant', [320_000, 3], 3_100, 'Top rent where nobody wants to live.'),
  big(2, factory(11, 'parcelhub', 'Parcel Hub', [420_000, 1], 8_100, 'Vans come and go all night.')),
  big(2, factory(22, 'powerplant', 'Power Plant', [1_300_000, 3], 14_000, 'Lights up the city.')),

  decoration(1, 'flowers', 'Flowers', 300, 200, 'A splash of colour that makes people stop and shop.'),
  decoration(1, 'tree', 'Tree', 500, 300, 'Shade for shoppers: every shop beside it earns more.'),
  decoration(1, 't_bush', 'Bush', 400, 250, 'Green and modest. Shops beside it earn a little more.'),
  decoration(2, 't_round', 'Round tree', 800, 350, 'A full crown that makes a street feel like home.'),
  decoration(2, 'd_hedge', 'Hedge', 900, 400, 'Neat edges for a neat neighbourhood.'),
  decoration(3, 'd_bench', 'Bench', 1_200, 400, 'Who sits down stays longer, and buys more.'),
  decoration(3, 't_pine', 'Pine', 1_500, 450, 'Green all winter, just like your rent.'),
  decoration(3, 'd_planter', 'Planters', 1_800, 500, 'Fresh flowers that lead people to your doors.'),
  decoration(4, 'lamp', 'Street Lamp', 2_000, 500, 'Light at night keeps the shops beside it busy.'),
  decoration(4, 'fountain', 'Fountain', 4_000, 650, 'Everyone meets here, and then goes shopping.'),
  decoration(4, 'd_foodcart', 'Food Cart', 5_000, 700, 'The smell alone fills the shops beside it.'),
  decoration(5, 'd_busstop', 'Bus Stop', 6_500, 750, 'New customers every ten minutes.'),
  decoration(6, 't_palm', 'Palm', 7_500, 750, 'Holiday mood for the whole street.'),
  decoration(6, 'palm', 'Tall Palm', 8_500, 800, 'Sways over the beach and brings people in.'),
  decoration(7, 'd_playground', 'Playground', 11_000, 850, 'Children play, parents shop.'),
  decoration(8, 'pool', 'Pool', 16_000, 1_000, 'A cool dip between two shops.'),
  decoration(10, 'd_gazebo', 'Gazebo', 24_000, 1_100, 'Music on Sundays, visitors all week.'),
  decoration(12, 'd_sculpture', 'Sculpture', 36_000, 1_250, 'Nobody understands it, everybody looks.'),
  decoration(18, 'statue', 'Statue', 70_000, 1_450, 'The founder of your empire: you.'),
  decoration(23, 'helipad', 'Helipad', 150_000, 1_800, 'Guests who land here do not ask for prices.'),
  decoration(32, 'goldbull', 'Golden Bull', 2_500_000, 2_250, 'Touch its horns for luck.'),

  trophy('trophy_gold', 'Gold Trophy', 1_500, 'First place of the week. Shops beside it earn 15% more.'),
  trophy('trophy_silver', 'Silver Trophy', 1_200, 'Second place of the week. Shops beside it earn 12% more.'),
  trophy('trophy_bronze', 'Bronze Trophy', 1_000, 'Third place of the week. Shops beside it earn 10% more.'),
  trophy('trophy_zezo', 'Zezo of the Week Trophy', 1_200, 'The most loved city of the week stood here.'),
  trophy('trophy_fire', 'Top Burner Trophy', 1_200, 'For the player who burned the most $KORL in a week.'),

  limitedShop('lt_pyramid', 'Pyramid', 4_000, 'A limited building, bought and traded for $KORL.'),
  limitedShop('lt_rocket', 'Rocket', 5_000, 'A limited building, always ready for the moon.'),
  limitedShop('lt_bullhq', 'Bull Headquarters', 6_500, 'A limited building with horns and a corner office.'),
  limitedShop('lt_whaletower', 'Whale Tower', 8_000, 'A limited building for those who make waves.'),
  limitedHome('dd_mansion', 'Diamond Mansion', 1_500, 'Its deed is a token: who holds it lives here.'),
  limitedHome('dd_oceanvilla', 'Ocean Villa', 1_800, 'Its deed is a token: who holds it owns the view.'),
  limitedShop('dd_vault', 'Diamond Vault', 5_000, 'Whoever holds its deed gets the rent.'),
  limitedShop('dd_diamond', 'Diamond Tower', 6_500, 'Whoever holds its deed gets the rent.'),
  limitedShop('dd_spire', 'Diamond District Spire', 8_000, 'Whoever holds its deed gets the rent.'),

  landmark('cr_house2', 'Own Creation', 'Made by a player, block by block or wall by wall.', 2),
  landmark('cr_house3', 'Own Creation', 'Made by a player, block by block or wall by wall.', 3),
  big(2, limitedShop('cr_biz2', 'Own Shop', 500, 'A shop in a building that a player has made.')),
  big(3, limitedShop('cr_biz3', 'Own Shop', 1_000, 'A shop in a building that a player has made.')),

  landmark(
    'bullpalace',
    'Dezove Raza Zerova',
    `One of ten. Its owner earns ${percent(PALACE_BONUS)} more on every map.`,
    2,
  ),

  landmark('tradehouse', 'Trade House', 'Buy $KORL here with any coin on any chain.'),
  landmark('avaxshop', 'AVAX Shop', 'Burn $KORL and get city coins.'),
  landmark('nyse', 'Wall Street', 'Ring the opening bell every day for free coins.'),
  landmark('citybank', 'Korl Zezo Bank', 'Borrow coins, save coins, or buy a home in parts.', 3),
  landmark('nasdaqtower', 'Nasdaq Tower', 'Trade stocks, funds and crypto with city coins.', 3),
  landmark('cityhall', 'Zezo Hall', 'Visit the cities of all players.', 3),
  landmark('realtor', 'Korl Realty', 'Find a plot or a home, or sell yours.', 3),
  landmark('tradecenter', 'Trade Center', 'Buy and sell limited buildings.', 3),
  landmark('buildercentre', 'Builder Centre', 'Design houses, art, pets and more.', 3),
  landmark('launchhq', 'Rampway Headquarters', 'New tokens start here.', 3),
  landmark('tradefloorhq', 'Bourseway Headquarters', 'Swap any token on many chains.', 3),
  landmark('zirozida', 'ZiroZida', 'The big store of the city, with its own car park.', 3),
  landmark('bullparks', 'Ruro Redur', 'The way into your own theme park.'),
  landmark('korlhotel', 'KORL Hotel', 'Five rooms to walk, talk and dance in.'),
  landmark('nftstudio', 'NFT Studio', 'Draw, mint and trade art.'),
  landmark('stadium', 'Divo Stadium', 'Bulls against Bears, every week.', 3),
  landmark('terminal', 'Korl Zezo Airport', 'Fly to all the other maps.'),
  landmark('beachhut', 'Divo Beach Rentals', 'Jet skis and kayaks by the hour.'),
  landmark('lighthouse', 'Lighthouse', 'Shows ships the way home.'),
  landmark('sq_clock', 'Town Square', 'Wait under the clock: everybody does.'),
  landmark('sq_mast', 'The Pier', 'A ship’s mast, a boat and a bench with a view.'),
  landmark('sq_gate', 'Ruro Redur Gate', 'Balloons first, then the rides.'),
  landmark('sq_market', 'Market Square', 'Fruit, cheese and something hot from the pan.'),
  landmark('sq_arts', 'Arts Plaza', 'Sculptures, and a wall that is never the same.'),
  landmark('sq_lanterns', 'Old Town Square', 'Old lanterns, old benches, new friends.'),
  landmark('sq_green', 'Green Park', 'A gazebo for the band, a slide for the rest.'),
  landmark('sq_barbecue', 'Suburbs BBQ', 'Bring sausages. The fire is always lit.'),
  landmark('hq1', 'Clan House', 'The first home of a clan. Every level helps all its members.'),
  landmark('hq2', 'Clan Hall', 'A clan that grows together.'),
  landmark('hq3', 'Clan Tower', 'The seat of a great clan.'),
];

const plain = { svc: null, radius: 0, rent: 0, perk: 0, hold_min: 0, size: 1, zone: null } as const;

export const catalogue: CatalogItem[] = drafts.map((draft, index) => ({
  ...plain,
  ...draft,
  sort: (index + 1) * 10,
}));

export const itemByCode = new Map(catalogue.map((item) => [item.code, item]));

/** The price of the cheapest business. */
export const FIRST_SHOP = Math.min(
  ...catalogue.flatMap(({ kind, cost }) => (kind === 'biz' && cost ? cost : [])),
);
