/** Everything that players can build in their small cities, for free. */

/** The groups of the menu, with the codes in each. */
export const MCCAT: [label: string, codes: string][] = [
  ['🛣️ Roads', 'road'],
  [
    '🏡 Homes',
    'ck_cottage ck_family ck_townhouse ck_twostory ck_modern ck_bighouse house villa mansion rowhouses flats_low flats_mid penthouse',
  ],
  [
    '🏪 Shops & offices',
    'ck_shop coffee bakery restaurant supermarket ck_offsmall ck_offmid ck_offbig office bank hotel cinema gym gasstation',
  ],
  ['🏙️ Towers', 'ck_tower ck_glass ck_sky ck_spire'],
  ['🏛️ Zezo services', 'school hospital police firestation'],
  ['🏭 Industry', 'in_watertower in_warehouse in_containers in_solar in_wind in_chem in_steel'],
  [
    '🌳 Parks & nature',
    'tree t_pine t_round t_bush t_palm flowers park fountain statue pool d_playground d_gazebo d_sculpture d_bench d_planter d_hedge k_fountain k_lantern k_bench',
  ],
];

/**
 * Codes from all groups in one set, without the labels. `isCell` in `city.ts` looks up each tile's
 * code here, and `readCells` returns undefined for the whole document if a single cell fails.
 * Taking a code out of the menu therefore makes every city that still contains it unreadable, not
 * just that tile. Codes must be separated by exactly one space, because `split(' ')` turns a
 * doubled or trailing space into an empty code that would then pass as valid. The services group,
 * for example, yields four codes: school, hospital, police and firestation. The set is built once
 * on loading, so later changes to `MCCAT` don't reach it.
 */
export const cityCodes = new Set(MCCAT.flatMap(([, codes]) => codes.split(' ')));

/** Names that are missing in the main city's catalogue, or different there. */
export const MCNAME = new Map([
  ['road', 'Road'],
  ['ck_cottage', 'Cottage'],
  ['ck_family', 'Family Home'],
  ['ck_townhouse', 'Town House'],
  ['ck_twostory', 'Two-Story Home'],
  ['ck_modern', 'Modern Home'],
  ['ck_bighouse', 'Big Family House'],
  ['ck_shop', 'Corner Shop'],
  ['ck_offsmall', 'Small Office'],
  ['ck_offmid', 'Office Building'],
  ['ck_offbig', 'Business Center'],
  ['ck_tower', 'Zezo Tower'],
  ['ck_glass', 'Glass Tower'],
  ['ck_sky', 'Skyline Tower'],
  ['ck_spire', 'Sky Spire'],
  ['in_watertower', 'Water Tower'],
  ['in_warehouse', 'Warehouse'],
  ['in_containers', 'Container Yard'],
  ['in_solar', 'Solar Farm'],
  ['in_wind', 'Wind Farm'],
  ['in_chem', 'Chemical Plant'],
  ['in_steel', 'Steel Works'],
  ['park', 'Park'],
  ['tree', 'Tree'],
  ['t_pine', 'Pine'],
  ['t_round', 'Round tree'],
  ['t_bush', 'Bush'],
  ['t_palm', 'Palm'],
  ['flowers', 'Flowers'],
  ['fountain', 'Fountain'],
  ['statue', 'Statue'],
  ['pool', 'Pool'],
  ['d_playground', 'Playground'],
  ['d_gazebo', 'Gazebo'],
  ['d_sculpture', 'Sculpture'],
  ['d_bench', 'Bench'],
  ['d_planter', 'Planters'],
  ['d_hedge', 'Hedge'],
  ['k_fountain', 'Village fountain'],
  ['k_lantern', 'Lantern'],
  ['k_bench', 'Park bench'],
]);
