import { SLOPES } from '../records/coaster-runs.ts';
import { FRONTS } from '../records/fronts.ts';
import { type Piece, ROOMS } from '../records/hotel.ts';
import { PAGES, type Page } from './pages.ts';

/** Lists every picture of the city, with its model and its atlas page. */

/** One picture of a subject. */
export interface View {
  /** The sprite's name in the game. */
  readonly code: string;
  /** Quarter turns to the left, seen from above. */
  readonly turn: number;
  /** The variant, such as a growth stage, a walking step or the open sides of a street. */
  readonly part: string;
}

export interface Subject {
  /** The path of the model in `art/models/`, without its extension. */
  readonly recipe: string;
  /** Plots along each side, or 0 for objects without a plot of their own. */
  readonly plots: number;
  readonly views: readonly (View & { readonly page: Page })[];
}

/** A view of any subject. `ending` is appended to the subject's code. */
type Side = Omit<View, 'code'> & { readonly ending: string };

/** In order of their quarter turns, for models that face +x. */
const FACINGS = ['px', 'nz', 'nx', 'pz'] as const;
const WALKING_STEPS = [0, 1, 2, 3, 4, 5, 6, 7];
const OPEN_SIDES = 'X N E S W NE NS NW ES EW SW NES NEW NSW ESW NESW'.split(' ');

const front: Side[] = [{ ending: '', turn: 0, part: '' }];
const frontAndBack: Side[] = [...front, { ending: '@b', turn: 2, part: '' }];
/** Outside of opening hours, without the guests' cars. */
const closed: Side[] = frontAndBack.map(({ ending, turn }) => ({
  ending: `_closed${ending}`,
  turn,
  part: 'closed',
}));
const streets = OPEN_SIDES.map((part): Side => ({ ending: `_${part}`, turn: 0, part }));
/** In one cycle, the wheel turns by two cabins, as their colours alternate. */
const wheeling = animationFrames(24);
/** Animation frames of a ride. The game loops them. */
const moving = animationFrames(8);
/** Rides that swing far need twice as many frames to look smooth. */
const swinging = animationFrames(16, 0.5);
/** Sixteen directions, turning left from +x. */
const circling = Array.from(
  { length: 16 },
  (_, step): Side => ({ ending: `_${step}`, turn: step / 4, part: '' }),
);
/** The same for each slope, from the steepest descent to the steepest ascent. */
const racing = SLOPES.flatMap((_, slope) =>
  circling.map(({ ending, turn }): Side => ({ ending: `${ending}_${slope}`, turn, part: `${slope}` })),
);
/** Skiers in three directions, each in four colours. */
const skiing = [2.6, 3, 3.4].flatMap((turn, bend) =>
  [0, 1, 2, 3].map((colour): Side => ({ ending: `_${bend}_${colour}`, turn, part: `${colour}` })),
);
/** Chairs of the ski lift, up and down, in six colours. */
const hanging = heading('nz', 'pz').flatMap(({ ending, turn }) =>
  [0, 1, 2, 3, 4, 5].map((colour): Side => ({ ending: `${ending}_${colour}`, turn, part: `${colour}` })),
);
/** The game draws the awning over the stall, tinted in the owner's colour. */
const stalls: Side[] = [...front, { ending: '_awning', turn: 0, part: 'awning' }];
/** Animals in a meadow: four walking steps, and grazing. */
const grazing = ['0', '1', '2', '3', 'eat'].flatMap((part) =>
  heading('nx', 'px').map((side): Side => ({ ...side, ending: `_${part}${side.ending}`, part })),
);
/** The number of lit letters in the hotel's name. */
const lighting = animationFrames(10);
const growth = ['1', '2', '3', '4'].map((part): Side => ({ ending: part, turn: 0, part }));
const rooms = [0, 1, 2, 3].map((turn): Side => ({ ending: `_${turn}`, turn, part: '' }));
/** Street lamps. Their arms point away from the pavement, the first one towards -z. */
const arms = [0, 1, 2, 3].map((arm): Side => ({ ending: `_${arm}`, turn: (arm + 1) % 4, part: '' }));
/** The gate for each rotation of the map. Number 2 shows the front. */
const gates = [0, 1, 2, 3].map((gate): Side => ({ ending: `${gate}`, turn: (gate + 2) % 4, part: '' }));
const driving = heading(...FACINGS);
const walking = driving.flatMap(({ ending, turn }) =>
  WALKING_STEPS.map((step): Side => ({ ending: `${ending}_${step}`, turn, part: `${step}` })),
);
const resting = driving.flatMap(({ ending, turn }) =>
  ['i', 'sit'].map((part): Side => ({ ending: `${ending}_${part}`, turn, part })),
);
/** High-resolution views for close-ups. */
const closeUps = (sides: readonly Side[]) => sides.map((side) => ({ ...side, ending: `${side.ending}@hd` }));
/** Close-ups for shops. */
const near: Side[] = [{ ending: '_near', turn: 0, part: '' }];
/** Head and shoulders, for lists of players. */
const faces: Side[] = [{ ending: '_face', turn: -0.5, part: 'face' }];
/** Standing on a stage, for profiles. */
const onStage: Side[] = [{ ending: '_stage', turn: -0.3, part: 'i' }];
/** Indexes in the look editor. */
const TOPS = [0, 1, 2, 3];
const HAIR = [0, 1, 2, 3, 4, 5, 6];
/** Under a hat, buns and spikes look like short hair, and a mohawk is hidden. */
const HAIR_UNDER_HATS = [0, 1, 2, 5];
const bodies = (sides: readonly Side[]) =>
  TOPS.flatMap((top) =>
    sides.map(
      ({ ending, turn, part }): Side => ({ ending: `_${top}${ending}`, turn, part: `${top} ${part}` }),
    ),
  );
/** Every hair style, with and without glasses. */
const heads = (hair: number[], sides: readonly Side[]) =>
  hair.flatMap((style) =>
    ['', 'g'].flatMap((glasses) =>
      sides.map(
        ({ ending, turn }): Side => ({
          ending: `_${style}${glasses}${ending}`,
          turn,
          part: `${style}${glasses}`,
        }),
      ),
    ),
  );
/** Trains also cross the screen horizontally, to the east (`e`) or west (`w`). */
const rolling: Side[] = [
  { ending: 'nx', turn: 2, part: '' },
  { ending: 'px', turn: 0, part: '' },
  { ending: 'e', turn: 0.5, part: '' },
  { ending: 'w', turn: 2.5, part: '' },
];

/** Returns animation frames. Their parts count up in steps of `apart`. */
function animationFrames(pictures: number, apart = 1): Side[] {
  return Array.from({ length: pictures }, (_, index) => ({
    ending: `_${index}`,
    turn: 0,
    part: `${index * apart}`,
  }));
}

function heading(...facings: (typeof FACINGS)[number][]): Side[] {
  return facings.map((facing) => ({ ending: `_${facing}`, turn: FACINGS.indexOf(facing), part: '' }));
}

/** Pages for views from behind. The default is `back`. */
const BACK_PAGES: Partial<Record<Page, Page>> = { village: 'village', places: 'placesBack' };

/** Moves pictures that a new city doesn't need to a page that loads after the first view. */
function deferred(subjects: readonly Subject[]): Subject[] {
  return subjects.map((subject) => ({
    ...subject,
    views: subject.views.map((view) => ('isBack' in PAGES[view.page] ? view : { ...view, page: 'later' })),
  }));
}

/** Creates subjects from their codes. `room` is the folder of their models. */
function on(page: Page, room: string, plots: number, sides: readonly Side[]) {
  const pageOf = (ending: string) => (ending.endsWith('@b') ? (BACK_PAGES[page] ?? 'back') : page);
  return ([codes = '']: readonly string[]) =>
    codes
      .trim()
      .split(/\s+/)
      .map(
        (code): Subject => ({
          recipe: `${room}/${code.replaceAll('_', '-')}`,
          plots,
          views: sides.map(({ ending, turn, part }) => ({
            code: code + ending,
            page: pageOf(ending),
            turn,
            part,
          })),
        }),
      );
}

/** Furniture in the directions that the hotel uses. Pieces made for the hotel (`ho_`) have only one. */
function furnitureOfHotel(): Subject[] {
  const pieces = Object.values(ROOMS).flatMap(({ f }): readonly Piece[] => f);
  const codes = new Set(pieces.map(({ code }) => code).filter((code) => code !== 'ho_pool'));
  return [...codes].toSorted().flatMap((code) => {
    const turns = new Set(
      pieces.flatMap((piece) => (piece.code === code ? FRONTS.indexOf(piece.front) : [])),
    );
    const sides = code.startsWith('ho_')
      ? [{ ending: '', turn: 3, part: '' }]
      : rooms.filter(({ turn }) => turns.has(turn));
    return on('roomsHd', 'furniture', 0, closeUps(sides))([code]);
  });
}

/** The remaining directions, for homes. They have pages of their own, so that hotel guests don't load them. */
function furnitureOfHomes(): Subject[] {
  const hotelCodes = new Set(furnitureOfHotel().flatMap(({ views }) => views.map(({ code }) => code)));
  return on(
    'homesHd',
    'furniture',
    0,
    closeUps(rooms),
  )([FURNITURE]).map((subject) => ({
    ...subject,
    views: subject.views.filter(({ code }) => !hotelCodes.has(code)),
  }));
}

/** Available to all players. */
const FURNITURE = `
  fu_aquarium fu_armchair fu_bar fu_bed fu_bookshelf fu_bullgold fu_chair fu_coffeetbl fu_desk fu_dining
  fu_fridge fu_gamingpc fu_jacuzzi fu_kitchen fu_lamp fu_piano fu_plant fu_rug fu_sofa fu_tv fu_wardrobe`;
/** Limited editions. */
const VAULT = `
  fu_vx_bull fu_vx_cactus fu_vx_diamond fu_vx_duck fu_vx_fire fu_vx_fountain fu_vx_guitar fu_vx_mushroom
  fu_vx_pumpkin fu_vx_robot fu_vx_rocket fu_vx_snowman fu_vx_teddy fu_vx_throne fu_vx_tree`;

export const CATALOGUE: readonly Subject[] = [
  ...on('hall', 'landmarks', 3, frontAndBack)`cityhall`,
  ...on('front', 'landmarks', 3, frontAndBack)`
    citybank nasdaqtower stadium tradecenter
    buildercentre launchhq realtor tradefloorhq zirozida`,
  ...deferred(on('front', 'landmarks', 3, frontAndBack)`techcampus`),
  ...deferred(on('front', 'landmarks', 2, frontAndBack)`bullpalace`),
  ...on('front', 'landmarks', 1, frontAndBack)`casino exchange hotel nyse palace skyscraper`,
  ...deferred(on('front', 'landmarks', 1, frontAndBack)`
    dd_diamond dd_mansion dd_oceanvilla dd_spire dd_vault diamondspire korltower lighthouse
    lt_bullhq lt_pyramid lt_rocket lt_whaletower`),

  ...deferred(on('places', 'landmarks', 3, frontAndBack)`concourse terminal`),
  ...on('places', 'landmarks', 3, closed)`zirozida`,
  ...deferred(on('places', 'landmarks', 2, frontAndBack)`hangar`),
  ...on('places', 'landmarks', 1, frontAndBack)`bullparks korlhotel`,
  ...on('places', 'squares', 1, frontAndBack)`
    sq_arts sq_barbecue sq_clock sq_gate sq_green sq_lanterns sq_market sq_mast`,
  ...on('places', 'landmarks', 0, front)`ruro_sign`,
  ...on('places', 'landmarks', 0, lighting)`korlhotel_neon`,
  ...on('places', 'landmarks', 0, wheeling.slice(0, 1))`ruro_wheel`,
  ...deferred(on('places', 'landmarks', 0, wheeling.slice(1))`ruro_wheel`),
  ...on('places', 'props', 1, front)`hill_rocks hill_vines quay_goods`,
  ...deferred(on('places', 'props', 0, heading('nx', 'px'))`quay_crane`),
  ...deferred(on('places', 'vehicles', 0, heading('nx', 'px'))`airliner airliner_blue seaplane`),

  ...on('front', 'buildings', 2, frontAndBack)`parcelhub`,
  ...deferred(on('front', 'buildings', 2, frontAndBack)`mall powerplant taxico`),
  ...on('front', 'buildings', 1, frontAndBack)`
    avaxshop bakery bank carshop cinema coffee factory firestation gasstation gym hq1 hq2 hq3
    lemonade marina metro nftstudio office pawn police restaurant supermarket tradehouse`,
  ...deferred(on('front', 'buildings', 1, frontAndBack)`hospital resort school tikibar`),

  ...on('front', 'houses', 1, frontAndBack)`
    cabin flats_low flats_mid house mansion penthouse rowhouses tent villa`,
  ...deferred(on('front', 'houses', 1, frontAndBack)`beachhut beachvilla whalevilla`),
  ...on('homes', 'houses', 1, frontAndBack)`
    ck_bighouse ck_cottage ck_family ck_glass ck_modern ck_offbig ck_offmid ck_offsmall
    ck_shop ck_sky ck_spire ck_tower ck_townhouse ck_twostory`,

  ...on('industry', 'industry', 1, frontAndBack)`
    in_chem in_containers in_solar in_steel in_warehouse in_watertower in_wind`,

  ...on('front', 'village', 1, frontAndBack)`v_church v_manor`,
  ...on('village', 'village', 1, frontAndBack)`
    v_barn v_cottage v_farmhouse v_stall v_well v_windmill
    k_bakery k_coop k_flowershop k_shed k_silo k_stable k_thatched k_windpump`,
  ...on('village', 'village', 1, front)`
    k_arbor k_barrow k_birdhouse k_bridge k_can k_feed k_fence k_fork k_gate
    k_hay k_haystack k_hives k_laundry k_logbench k_mailbox k_milk k_scarecrow k_sign k_trough k_vegbed k_wfence`,
  ...on('green', 'village', 1, front)`k_bench k_fountain k_lantern`,
  ...on('village', 'village', 0, grazing)`an_cow an_dog an_hen an_horse an_pig an_sheep`,
  ...on('village', 'village', 0, heading('nx', 'px'))`an_duck`,
  ...on('village', 'village', 0, circling)`v_hatch v_pickup v_tractor v_wagon`,
  ...on('village', 'village', 1, growth)`
    k_carrot k_corn k_lettuce k_melon k_pumpkin k_strawberry k_tomato k_wheat`,

  ...on('front', 'props', 1, frontAndBack)`
    d_bench d_foodcart d_gazebo d_playground driveway park pool statue`,
  ...deferred(on('front', 'props', 1, frontAndBack)`d_busstop goldbull v_dock`),
  ...on('front', 'props', 1, front)`
    d_hedge d_planter d_sculpture fountain lamp palm t_bush t_palm t_pine t_round tree`,
  ...deferred(on('front', 'props', 1, front)`
    helipad trophy_bronze trophy_fire trophy_gold trophy_silver trophy_zezo`),
  ...on('fronts', 'props', 1, front)`flowers flowers_path flowers_tree`,
  ...on('fronts', 'props', 1, heading('nz', 'pz'))`front_fence front_hedge`,
  ...on('park', 'props', 1, gates)`pk_gate`,
  ...on('park', 'props', 1, front)`
    pk_burger pk_drinks pk_icecream pk_info pk_p_bench pk_p_flowers pk_p_tree pk_souvenir pk_toilets pk_trash`,
  ...on('park', 'park', 1, front)`
    pk_arcade pk_atm pk_balloons pk_bubbletea pk_candy pk_coffee pk_cotton pk_donut pk_firstaid pk_fries pk_hats
    pk_hotdog pk_lemonade pk_photobooth pk_pizza pk_popcorn pk_taco pk_toyshop pk_waffle
    pk_p_balloonarch pk_p_hedge pk_p_jumpfountain pk_p_picnic pk_p_rock pk_p_topiary`,
  ...on('park', 'park', 2, front)`pk_p_flowerclock pk_p_pond`,
  ...on('park', 'park', 1, moving)`pk_p_flags`,

  ...on('rides', 'rides', 3, moving)`bullcarousel bumper ferris korlwheel`,
  ...on('rides', 'rides', 3, swinging)`frisbee pirateship`,
  ...on('rides', 'rides', 2, moving)`
    carousel chairswing droptower korltower obstower octopus rocketspin spacerings teacups twister viplounge`,
  ...on('rides', 'rides', 2, swinging)`topspin`,
  ...on('rides', 'rides', 6, front)`goldcoaster invcoaster minitrain woodcoaster`,
  ...on('rides', 'rides', 5, front)`coaster`,
  ...on('rides', 'rides', 4, front)`gokarts logflume rapids`,
  ...on('rides', 'rides', 3, front)`circus maze minigolf swanboats`,
  ...on('rides', 'rides', 2, front)`bouncy climbwall haunted`,
  ...on('rides', 'rides', 1, front)`motionsim spiralslide`,
  ...on('rides', 'rides', 0, moving)`droptower_cabin korltower_cabin obstower_cabin viplounge_cabin`,
  ...on('rides', 'rides', 0, circling)`
    gokarts_blue gokarts_green gokarts_red gokarts_yellow logflume_log minitrain_engine minitrain_wagon
    rapids_raft swanboats_swan`,
  ...on('rides', 'rides', 0, racing)`coaster_car goldcoaster_car invcoaster_car woodcoaster_car`,

  ...on('snow', 'snow', 4, front)`chalet lodge mhotel`,
  ...on('snow', 'snow', 1, front)`lift_summit lift_valley`,
  ...on('snow', 'snow', 0, front)`lift_pylon`,
  ...on('snow', 'snow', 0, hanging)`lift_chair`,
  ...on('snow', 'snow', 0, driving)`heli snowmobile`,
  ...on('snow', 'snow', 0, skiing)`skier`,
  ...on('snow', 'snow', 0, animationFrames(4))`snow_pine`,
  ...on('snow', 'snow', 0, animationFrames(3))`snow_peak`,
  ...on('snow', 'snow', 0, animationFrames(2))`ski_gate`,
  ...on('snow', 'snow', 0, front)`snow_lamp snow_rock snowman`,
  ...on('snow', 'snow', 1, front)`snow_hut`,
  ...on('snow', 'snow', 3, front)`snow_pad`,
  ...on('neon', 'neon', 5, front)`arena`,
  ...on('neon', 'neon', 4, front)`
    club loft ntower_diamondspire ntower_penthouse ntower_skyscraper ntower_whaletower`,
  ...on('neon', 'neon', 6, front)`nmarina`,
  ...on('neon', 'neon', 0, animationFrames(8))`neon_block`,
  ...on('neon', 'neon', 0, animationFrames(3))`neon_stand`,
  ...on('neon', 'neon', 0, animationFrames(2))`neon_lamp`,
  ...on('neon', 'neon', 0, front)`neon_fountain`,
  ...on('market', 'market', 1, stalls)`
    mk_baker mk_chef mk_empty mk_farmer mk_fisher mk_florist mk_grocer mk_trader`,
  ...on('market', 'market', 0, front)`
    mk_goods_bread mk_goods_fish mk_goods_flowers mk_goods_fruit mk_goods_meal mk_goods_veg mk_goods_wheat`,

  ...on('gardens', 'garden', 0, front)`
    fk_d_gazebo fk_d_planter fk_d_sculpture fk_flowers fk_fountain fk_g_bbq fk_g_tramp fk_lamp
    fk_t_bush fk_t_palm fk_t_pine fk_t_round fk_tree`,
  ...on('gardens', 'garden', 0, rooms)`
    fk_d_bench fk_d_hedge fk_d_playground fk_g_fence fk_g_sunbed fk_pool fk_stairs
    fk_car_hatch fk_car_pickup fk_car_sedan fk_car_sports fk_car_super fk_car_suv`,

  ...on('furniture', 'furniture', 0, rooms)([FURNITURE]),
  ...on('furniture', 'furniture', 0, rooms)`
    fk_armchair fk_bathtub fk_bed fk_bookshelf fk_chair fk_desk fk_dining fk_dresser fk_fireplace fk_island
    fk_lamp_in fk_nightstand fk_plant fk_pouf fk_sofa fk_wardrobe`,
  ...on('vault', 'furniture', 0, rooms)([VAULT]),
  ...on('vaultShop', 'furniture', 0, near)([VAULT]),

  ...on('people', 'people', 0, walking)`kp0 kp1 kp2 kp3 kp4 kp5 kp6 kp7`,
  ...on('faces', 'people', 0, faces)`kp0 kp1 kp2 kp3 kp4 kp5 kp6 kp7`,
  ...on('stages', 'people', 0, onStage)`kp0 kp1 kp2 kp3 kp4 kp5 kp6 kp7`,
  ...on('players', 'people', 0, bodies(walking))`look_body`,
  ...on('players', 'people', 0, heads(HAIR, driving))`look_head`,
  ...on('players', 'people', 0, heads(HAIR_UNDER_HATS, driving))`hat_cap hat_cowboy hat_crown hat_top`,
  ...on('players', 'people', 0, driving)`look_bag look_chain`,
  ...on('portraits', 'people', 0, bodies(near))`look_body`,
  ...on('portraits', 'people', 0, heads(HAIR, near))`look_head`,
  ...on('portraits', 'people', 0, heads(HAIR_UNDER_HATS, near))`hat_cap hat_cowboy hat_crown hat_top`,
  ...on('portraits', 'people', 0, near)`look_bag look_chain`,
  ...on('playersFaces', 'people', 0, bodies(faces))`look_body`,
  ...on('playersFaces', 'people', 0, heads(HAIR, faces))`look_head`,
  ...on('playersFaces', 'people', 0, heads(HAIR_UNDER_HATS, faces))`hat_cap hat_cowboy hat_crown hat_top`,
  ...on('playersFaces', 'people', 0, faces)`look_chain`,
  ...on('peopleHd', 'people', 0, closeUps([...walking, ...resting]))`kp0 kp1 kp2 kp3 kp4 kp5 kp6 kp7`,
  ...on('playersHd', 'people', 0, closeUps(bodies([...walking, ...resting])))`look_body`,
  ...on('playersHd', 'people', 0, closeUps(heads(HAIR, driving)))`look_head`,
  ...on('playersHd', 'people', 0, closeUps(heads(HAIR_UNDER_HATS, driving)))`
    hat_cap hat_cowboy hat_crown hat_top`,
  ...on('playersHd', 'people', 0, closeUps(driving))`look_bag look_chain`,
  ...furnitureOfHotel(),
  ...furnitureOfHomes(),
  ...on('vaultHd', 'furniture', 0, closeUps(rooms))([VAULT]),
  ...on('races', 'vehicles', 0, closeUps(heading('px')))`
    car_hatch car_lux car_pickup car_sedan car_sports car_super car_suv car_taxi car_van`,
  ...on('cars', 'vehicles', 0, driving)`
    car_ambulance car_bus car_delivery car_firetruck car_flatbed car_garbage car_hatch car_lux
    car_pickup car_police car_sedan car_sports car_super car_suv car_taxi car_van`,
  ...deferred(on('front', 'vehicles', 0, heading('nx', 'px'))`jet plane`),
  ...on('railway', 'vehicles', 0, rolling)`rg_a rg_b rg_c`,
  ...deferred(on('front', 'ships', 0, heading('nz', 'pz'))`
    boat_jetski boat_kayak boat_megayacht boat_sail boat_speedboat boat_yacht`),
  ...on('ships', 'ships', 0, heading('nz', 'pz'))`
    boat_catamaran boat_classic
    kb_cargoa kb_cargob kb_fishing kb_liner kb_saila kb_sailb kb_shiplarge kb_tow kb_tug`,

  ...on('roads', 'roads', 1, streets)`rd`,
  ...on('railway', 'roads', 0, arms)`kl`,
  ...on('railway', 'roads', 1, front)`cs_back cs_front rg_track`,
  ...deferred(on('railway', 'roads', 2, front)`cs_back2 cs_front2`),
  ...deferred(on('railway', 'roads', 3, front)`cs_back3 cs_front3`),
  ...on('railway', 'roads', 1, heading('nx', 'px'))`tunnel`,
];

/** Factors by which the game stretches a picture, horizontally and vertically. It is drawn smaller to match. */
const STRETCHES: Readonly<Record<string, readonly [number, number]>> = {
  palm: [1.1, 1.45],
  pool: [1.35, 1.35],
  t_palm: [1.1, 1.45],
  t_pine: [1.1, 1.5],
  tree: [1.12, 1.45],
};

export function stretchOf(code: string): readonly [number, number] {
  return STRETCHES[code] ?? [1, 1];
}
