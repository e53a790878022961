/** Everything that the generator can build, with the words for it. If two entries share a word, the first one wins. */

import { airport } from './buildings/airport.ts';
import { barn } from './buildings/barn.ts';
import { bridge } from './buildings/bridge.ts';
import { cafe } from './buildings/cafe.ts';
import { castle } from './buildings/castle.ts';
import { church } from './buildings/church.ts';
import {
  cinema,
  fireStation,
  gym,
  hospital,
  library,
  policeStation,
  school,
  trainStation,
} from './buildings/civic.ts';
import { dome } from './buildings/dome.ts';
import { factory } from './buildings/factory.ts';
import { gasStation } from './buildings/gas-station.ts';
import { greenhouse } from './buildings/greenhouse.ts';
import { hotel } from './buildings/hotel.ts';
import { house } from './buildings/house.ts';
import { igloo } from './buildings/igloo.ts';
import { lighthouse } from './buildings/lighthouse.ts';
import { office } from './buildings/office.ts';
import { pyramid } from './buildings/pyramid.ts';
import { shop } from './buildings/shop.ts';
import { stadium } from './buildings/stadium.ts';
import { temple } from './buildings/temple.ts';
import { tower } from './buildings/tower.ts';
import { windmill } from './buildings/windmill.ts';
import type { Builder, Entry } from './entry.ts';
import { alien } from './things/alien.ts';
import {
  camel,
  cow,
  deer,
  elephant,
  fox,
  giraffe,
  goat,
  horse,
  lion,
  monkey,
  mouse,
  pig,
  rabbit,
  sheep,
  squirrel,
  tiger,
  unicorn,
  wolf,
  zebra,
} from './things/animals/beasts.ts';
import { bee, ladybird } from './things/animals/beetle.ts';
import { chicken, eagle, flamingo, owl, parrot, penguin, songbird, swan } from './things/animals/bird.ts';
import { bull } from './things/animals/bull.ts';
import { butterfly } from './things/animals/butterfly.ts';
import { cat } from './things/animals/cat.ts';
import { crab } from './things/animals/crab.ts';
import { crocodile } from './things/animals/crocodile.ts';
import { dog } from './things/animals/dog.ts';
import { dinosaur, dragon } from './things/animals/dragon.ts';
import { duck } from './things/animals/duck.ts';
import { octopus } from './things/animals/octopus.ts';
import { snail } from './things/animals/snail.ts';
import { snake } from './things/animals/snake.ts';
import { spider } from './things/animals/spider.ts';
import { dolphin, shark, whale } from './things/animals/swimmer.ts';
import { frog, turtle } from './things/animals/turtle.ts';
import { bag } from './things/bag.ts';
import { ball } from './things/ball.ts';
import { book } from './things/book.ts';
import { drum } from './things/drum.ts';
import { banana } from './things/food/banana.ts';
import { bottle } from './things/food/bottle.ts';
import { bread } from './things/food/bread.ts';
import { burger } from './things/food/burger.ts';
import { cake } from './things/food/cake.ts';
import { carrot } from './things/food/carrot.ts';
import { cheese } from './things/food/cheese.ts';
import { cookie } from './things/food/cookie.ts';
import { donut } from './things/food/donut.ts';
import { egg } from './things/food/egg.ts';
import { apple, orange, pear, strawberry } from './things/food/fruit.ts';
import { glass } from './things/food/glass.ts';
import { hotDog } from './things/food/hot-dog.ts';
import { iceCream } from './things/food/ice-cream.ts';
import { mug } from './things/food/mug.ts';
import { pizza } from './things/food/pizza.ts';
import { watermelon } from './things/food/watermelon.ts';
import { aquarium } from './things/furniture/aquarium.ts';
import { bath } from './things/furniture/bath.ts';
import { bed } from './things/furniture/bed.ts';
import { bookshelf } from './things/furniture/bookshelf.ts';
import { candle } from './things/furniture/candle.ts';
import { chair } from './things/furniture/chair.ts';
import { clock } from './things/furniture/clock.ts';
import { fridge, wardrobe } from './things/furniture/cupboard.ts';
import { desk } from './things/furniture/desk.ts';
import { fireplace } from './things/furniture/fireplace.ts';
import { lamp } from './things/furniture/lamp.ts';
import { phone } from './things/furniture/phone.ts';
import { piano } from './things/furniture/piano.ts';
import { sofa } from './things/furniture/sofa.ts';
import { table } from './things/furniture/table.ts';
import { television } from './things/furniture/television.ts';
import { washingMachine } from './things/furniture/washing-machine.ts';
import { camera } from './things/gadgets/camera.ts';
import { chessPiece } from './things/gadgets/chess-piece.ts';
import { controller } from './things/gadgets/controller.ts';
import { dice } from './things/gadgets/dice.ts';
import { microphone } from './things/gadgets/microphone.ts';
import { watch } from './things/gadgets/watch.ts';
import { ghost } from './things/ghost.ts';
import { guitar } from './things/guitar.ts';
import { hat } from './things/hat.ts';
import { bench } from './things/outdoors/bench.ts';
import { cactus } from './things/outdoors/cactus.ts';
import { christmasTree } from './things/outdoors/christmas-tree.ts';
import { flag } from './things/outdoors/flag.ts';
import { fountain } from './things/outdoors/fountain.ts';
import { hoop } from './things/outdoors/hoop.ts';
import { ladder } from './things/outdoors/ladder.ts';
import { mountain, volcano } from './things/outdoors/landscape.ts';
import { lantern } from './things/outdoors/lantern.ts';
import { mushroom } from './things/outdoors/mushroom.ts';
import { palm } from './things/outdoors/palm.ts';
import { plant } from './things/outdoors/plant.ts';
import { pool } from './things/outdoors/pool.ts';
import { pumpkin } from './things/outdoors/pumpkin.ts';
import { snowman } from './things/outdoors/snowman.ts';
import { tent } from './things/outdoors/tent.ts';
import { tree } from './things/outdoors/tree.ts';
import { treehouse } from './things/outdoors/treehouse.ts';
import { wreath } from './things/outdoors/wreath.ts';
import {
  angel,
  astronaut,
  cook,
  cowboy,
  king,
  knight,
  man,
  mermaid,
  ninja,
  officer,
  pirate,
  queen,
  santa,
  witch,
  wizard,
  woman,
} from './things/person.ts';
import { carousel } from './things/playground/carousel.ts';
import { ferrisWheel } from './things/playground/ferris-wheel.ts';
import { skateboard } from './things/playground/skateboard.ts';
import { slide } from './things/playground/slide.ts';
import { swing } from './things/playground/swing.ts';
import { trampoline } from './things/playground/trampoline.ts';
import { robot } from './things/robot.ts';
import { shoe } from './things/shoe.ts';
import { balloon } from './things/sky/balloon.ts';
import { cloud } from './things/sky/cloud.ts';
import { kite } from './things/sky/kite.ts';
import { moon } from './things/sky/moon.ts';
import { planet } from './things/sky/planet.ts';
import { rainbow } from './things/sky/rainbow.ts';
import { sun } from './things/sky/sun.ts';
import { ufo } from './things/sky/ufo.ts';
import { teddyBear } from './things/teddy-bear.ts';
import { axe, hammer, saw, screwdriver, spanner } from './things/tool.ts';
import { bell } from './things/treasures/bell.ts';
import { chest } from './things/treasures/chest.ts';
import { coin } from './things/treasures/coin.ts';
import { crown } from './things/treasures/crown.ts';
import { diamond } from './things/treasures/diamond.ts';
import { gift } from './things/treasures/gift.ts';
import { heart } from './things/treasures/heart.ts';
import { key } from './things/treasures/key.ts';
import { lock } from './things/treasures/lock.ts';
import { star } from './things/treasures/star.ts';
import { statue } from './things/treasures/statue.ts';
import { sword } from './things/treasures/sword.ts';
import { trophy } from './things/treasures/trophy.ts';
import { trumpet } from './things/trumpet.ts';
import { umbrella } from './things/umbrella.ts';
import { airplane } from './things/vehicles/airplane.ts';
import { bicycle } from './things/vehicles/bicycle.ts';
import { boat } from './things/vehicles/boat.ts';
import { car } from './things/vehicles/car.ts';
import { crane } from './things/vehicles/crane.ts';
import { digger } from './things/vehicles/digger.ts';
import { helicopter } from './things/vehicles/helicopter.ts';
import { motorbike } from './things/vehicles/motorbike.ts';
import { rocket } from './things/vehicles/rocket.ts';
import { sleigh } from './things/vehicles/sleigh.ts';
import { submarine } from './things/vehicles/submarine.ts';
import { tank } from './things/vehicles/tank.ts';
import { tractor } from './things/vehicles/tractor.ts';
import { train } from './things/vehicles/train.ts';
import { tram } from './things/vehicles/tram.ts';
import { ambulance, bus, fireEngine, lorry } from './things/vehicles/truck.ts';
import type { ModelPart } from './words.ts';

/**
 * Makes an entry of kind 'o', the only kind that may stand on another: `stackedIn` wants it above
 * and below, unless a living rider sits on a living mount. Put the main name first, because other
 * code compares that one alone. `isLarge` looks for it in its list of large objects, and
 * `insideOf` in the list of open things. With 'swimming pool, pool, zwembad' both lookups succeed.
 * With 'pool' in front both would fail: the pool would no longer count as large, and "a duck in a
 * pool" would not be stacked.
 */
function thing(names: string, build: Builder, parts: readonly ModelPart[] = []): Entry {
  // The order of the four values is a contract, since readers take them by position: `isLarge`
  // reads the first and second, and `isAlive` the fourth. The builder is only stored here, not
  // called. Names are split at a comma with one space and are not trimmed, so 'axe, bijl' gives
  // two names, but 'axe,bijl' would stay a single one, and a second space would end up in the
  // name. Spaces within a name are kept, as in 'hot air balloon'. A comma and a space at the end
  // of the list would add an empty name.
  return ['o', names.split(', '), build, parts];
}

/**
 * Makes an entry of kind 'b', which is enough for `isLarge` to return true without a look at the
 * names. The first name therefore matters less here than it does for things: a new order of names
 * in a building changes neither its size class nor the stacking. The kind also keeps buildings out
 * of piles. A thing on a building fails the test for standing, which wants 'o' on both sides, and
 * it fails the test for riding too, as the buildings below have neither 'eyes' nor 'tail' among
 * their parts.
 */
function building(names: string, build: Builder, parts: readonly ModelPart[] = []): Entry {
  // Without a third argument the parts are an empty array rather than undefined, so that `isAlive`
  // and the check for a tail can call `includes` on them directly. The same default applies to
  // things: the fountain, the ball and the burger have no parts, so they do not count as alive. A
  // ball can still stand on a table, as both are of kind 'o', but "a ball in a bath" gives no
  // pile, because `insideOf` only accepts something with 'eyes' as the upper thing.
  return ['b', names.split(', '), build, parts];
}

/**
 * These six lists have to stand above the two tables, which read them while the module loads. `as
 * const` keeps the exact words as types and makes the lists readonly, and `thing` and `building`
 * accept them because their last parameter is a readonly array. This list is also spread directly
 * into entries such as the cat, the dog, the snake and the alien. It has no 'eyes', so on its own
 * it does not make something alive. Entries that take only some of these parts spell them out: the
 * giraffe has 'scarf' and 'bow', and the frog 'hat' and 'crown'.
 */
const WORN = ['hat', 'scarf', 'bow', 'crown'] as const;
/**
 * Having both 'eyes' and 'tail' makes these animals riders as well as mounts. For "a knight on a
 * horse", the knight has 'eyes' and the horse has both, so `stackedIn` sets `isRider`, and the
 * knight is sunk into the saddle with the legs on both sides. Without 'tail' the knight would
 * stand on top of the horse instead. Without 'eyes' the same would happen, and "a monkey in a
 * tree" would no longer be stacked. A change here reaches all entries that use the list, while the
 * cat, the dog and the giraffe list their own parts.
 */
const BEAST = ['eyes', 'legs', 'ears', 'tail', ...WORN] as const;
/**
 * There is no 'tail' here, so a bird can ride but cannot be ridden. In "a parrot on a dog" both
 * have 'eyes' and the dog has a 'tail', so the parrot sits astride. In "a dog on a parrot" the
 * lower one has no 'tail', and the dog is put on the highest well supported place, like an object
 * on a table. Adding 'tail' would switch all entries with this list from the second way to the
 * first. The duck does not use the list: it has the same parts except 'legs', and is stacked in
 * the same way.
 */
const BIRD = ['wings', 'beak', 'eyes', 'legs', ...WORN] as const;
/**
 * The 'eyes' in this list are what makes people count as alive, also those who get it through
 * `PERSON`. If they were removed, "a man in a bath" would give no pile, and "a witch on a horse"
 * would stand on the horse's back instead of sitting astride. The list is used as it is for the
 * woman, the wizard and the witch, who have no 'trousers' or 'shoes'. The mermaid adds 'tail',
 * which together with these 'eyes' makes her a mount for anything alive that is placed on her.
 */
const DRESSED = ['hat', 'hair', 'clothes', 'cape', 'eyes', 'scarf'] as const;
/**
 * Holds eight parts: the six above and two more. People have no 'tail', so nothing rides on them:
 * in "a cat on a man" the cat stands on top, on a spot chosen by how much of it is supported and
 * how near it is to the middle. The king puts 'crown' in front of these parts, because the list
 * has a 'hat' but no 'crown', and the queen does the same with the shorter list. A part that is
 * added to the shorter list arrives here as well, so add it here only if it does not suit dresses
 * and robes.
 */
const PERSON = [...DRESSED, 'trousers', 'shoes'] as const;
/**
 * Shared by the eight builders that come from civic.ts, from the school to the gym. The list is
 * passed on without a copy, so these entries all hold the same array, as the pig, the sheep and
 * the tiger do with theirs. Nothing may be added to it or taken out for the sake of one entry,
 * since the others would change too. A building that differs gets a list of its own: the gas
 * station has the same parts without 'flag', and the castle the same without 'sign'.
 */
const TOWN = ['roof', 'windows', 'door', 'sign', 'flag'] as const;

/**
 * This table has to be complete before the next one is made, because that one spreads it while the
 * module loads. If it were declared further down, the module would fail with a ReferenceError.
 * Combined names belong to the building that they describe, not to the one that shares a word with
 * them: 'castle tower' is listed with the castle, 'church tower' with the church, and 'bank
 * building' with the temple, although 'tower' and 'bank' have entries of their own. Keep that in
 * mind when adding a name that contains another one.
 */
export const VXB: Entry[] = [
  building('lighthouse, vuurtoren', lighthouse, ['stripes', 'roof', 'windows', 'door', 'lights']),
  building('castle, kasteel, burcht, fort, castle tower, kasteeltoren', castle, [
    'roof',
    'flag',
    'door',
    'windows',
  ]),
  building('pyramid, piramide', pyramid, ['door']),
  building('windmill, molen, windmolen', windmill, ['roof', 'sails', 'door', 'windows']),
  building(
    'church, kerk, church tower, kerktoren, bell tower, cathedral, kathedraal, chapel, kapel',
    church,
    ['roof', 'windows', 'door'],
  ),
  building('stadium, stadion, arena', stadium, ['seat', 'lights']),
  building('temple, tempel, bank building, museum, courthouse, paleis, palace', temple, [
    'roof',
    'door',
    'columns',
  ]),
  building(
    'factory, fabriek, warehouse, loods, magazijn, power plant, power station, energiecentrale, kerncentrale',
    factory,
    ['roof', 'windows', 'door', 'chimney'],
  ),
  building('dome, koepel, mosque, moskee, observatory, sterrenwacht, planetarium', dome, [
    'roof',
    'windows',
    'door',
  ]),
  building(
    'cafe, café, restaurant, bar, coffee, koffie, coffee shop, steak house, ice cream parlor, ice cream parlour, bakery, bakkerij, pizzeria, diner, pub, kroeg, ijssalon, snackbar',
    cafe,
    ['awning', 'sign', 'door', 'windows', 'roof'],
  ),
  building(
    'candy store, candy shop, snoepwinkel, snoep, sweet shop, shop, winkel, store, boutique, supermarket, supermarkt, mall, winkelcentrum',
    shop,
    ['awning', 'sign', 'door', 'windows', 'roof'],
  ),
  building(
    'house, huis, villa, home, woning, cottage, huisje, mansion, landhuis, bungalow, cabin, hut, chalet, blokhut, farmhouse',
    house,
    ['roof', 'windows', 'door', 'chimney'],
  ),
  building(
    'hotel, apartment, apartments, appartement, appartementen, flat, flats, condo, residence, apartment building, flatgebouw',
    hotel,
    ['awning', 'windows', 'sign', 'door', 'balcony'],
  ),
  building('office, kantoor, headquarters, hoofdkantoor, hq, bank, office tower, kantoortoren', office, [
    'windows',
    'door',
    'sign',
  ]),
  building('barn, schuur, farm, boerderij, stable, stal', barn, ['roof', 'windows', 'door']),
  building('igloo, iglo', igloo, ['door']),
  building('school, kindergarten, university, universiteit', school, TOWN),
  building('hospital, ziekenhuis, hospitaal, clinic, kliniek', hospital, TOWN),
  building('library, bibliotheek', library, TOWN),
  building('police station, politiebureau', policeStation, TOWN),
  building('fire station, fire house, brandweerkazerne', fireStation, TOWN),
  building('train station, station, treinstation', trainStation, TOWN),
  building('cinema, bioscoop, movie theater, theater, theatre, opera house', cinema, TOWN),
  building('gym, sportschool', gym, TOWN),
  building('gas station, petrol station, filling station, tankstation, benzinestation', gasStation, [
    'roof',
    'windows',
    'door',
    'sign',
  ]),
  building('bridge, brug', bridge, ['lights']),
  building('airport, luchthaven, vliegveld', airport, ['roof', 'windows']),
  building('greenhouse, glasshouse, broeikas, kas', greenhouse, ['windows', 'door', 'flowers']),
  building('tower, toren, skyscraper, wolkenkrabber, highrise, hoogbouw, glass tower, glazen toren', tower, [
    'windows',
    'lights',
    'door',
    'roof',
  ]),
];

/**
 * Things come before buildings, which settles the words that both have. 'bank' is a name of the
 * sofa and of the office, and 'coffee' of the mug and of the cafe: here the sofa and the mug come
 * first, while in the table of buildings alone only the office and the cafe are found. Moving the
 * spread to the top would turn this around. The spread copies the list but not the entries, so
 * both tables share the same entry objects, and a building that is pushed to the other table later
 * would not appear here.
 */
export const VXT: Entry[] = [
  thing('christmas tree, kerstboom, xmas tree, christmas, kerst, kerstmis, xmas', christmasTree, [
    'lights',
    'star',
    'pot',
  ]),
  thing(
    'teddy, teddy bear, teddybeer, knuffelbeer, knuffel, plush, stuffed, cuddly toy, knuffeldier, bear, beer, beren, panda, polar bear, ijsbeer',
    teddyBear,
    ['ears', 'eyes', 'nose', 'heart', ...WORN],
  ),
  thing('snowman, sneeuwpop, sneeuwman', snowman, ['hat', 'scarf', 'nose', 'eyes']),
  thing('chair, stoel, armchair, fauteuil, throne, troon, bar stool, stool, barkruk, kruk', chair, [
    'pillows',
    'seat',
    'legs',
  ]),
  thing('table, tafel, eettafel, dining table', table, ['legs', 'vase', 'flowers']),
  thing('sofa, couch, bank, zitbank, slaapbank, loveseat', sofa, ['pillows', 'legs', 'cover']),
  thing('bed, bedden', bed, ['cover', 'pillows']),
  thing('lamp, floor lamp, staande lamp, lampje, light', lamp, ['shade', 'base']),
  thing(
    'plant, potplant, kamerplant, plantje, bonsai, flower pot, plant pot, bloempot, flowers, flower, bloemen, bloem, vase, vaas, monstera, bouquet, boeket, rose, roos, tulip, tulp, daisy, madeliefje, sunflower, zonnebloem, lily, lelie',
    plant,
    ['pot', 'vase', 'leaves', 'flowers'],
  ),
  thing('palm, palmboom, palm tree', palm, ['leaves', 'trunk']),
  thing('tree, boom, oak, eik', tree, ['leaves', 'trunk']),
  thing('cactus', cactus, ['pot', 'flowers', 'hat']),
  thing('mushroom, paddenstoel, paddestoel, mushroom house, paddenstoelenhuis', mushroom, [
    'spots',
    'stem',
    'door',
  ]),
  thing('heart, hart, hartje, love, liefde', heart, ['base']),
  thing('star, ster, sterretje', star, ['base']),
  thing('gift, present, cadeau, cadeautje, pakje, christmas present, kerstcadeau', gift, ['bow']),
  thing('cake, taart, birthday, verjaardag, cupcake', cake, ['frosting', 'candles']),
  thing('trophy, trofee, beker, world cup, trophy cup, prize, prijs', trophy, ['base', 'star']),
  thing('crown, kroon', crown, ['pillows', 'jewels']),
  thing('diamond, diamant, gem, gemstone, edelsteen, crystal, kristal', diamond, ['base', 'pillows']),
  thing('pumpkin, pompoen, halloween, pumpkin lantern, jack-o-lantern', pumpkin, ['stem', 'eyes', 'hat']),
  thing('robot, android, mech', robot, ['eyes', 'antenna', 'arms', 'legs', 'hat', 'crown']),
  thing(
    'car, auto, sports car, sportauto, raceauto, race car, police car, politieauto, taxi, cab, jeep, limousine, vehicle, voertuig',
    car,
    ['wheels', 'roof', 'windows', 'lights', 'seat'],
  ),
  thing('rocket, raket, rocket ship, spaceship, starship, ruimteschip, to the moon', rocket, [
    'nose',
    'windows',
    'wings',
    'lights',
  ]),
  thing('bull, stier, bull statue, golden bull', bull, ['base', 'horns', 'eyes']),
  thing('statue, standbeeld, beeld, sculpture, sculptuur, monument', statue, ['base']),
  thing('fountain, fontein', fountain),
  thing('tv, television, televisie, screen, scherm, monitor', television, ['screen', 'base']),
  thing('bookshelf, bookcase, boekenkast, kast, shelf', bookshelf, ['book']),
  thing('desk, bureau, computer, pc, gaming, gaming setup', desk, ['screen', 'lights', 'seat', 'legs']),
  thing('duck, eend, rubber duck, badeend', duck, ['wings', 'beak', 'eyes', ...WORN]),
  thing('coin, munt, token, crypto coin', coin, ['base']),
  thing(
    'lantern, lantaarn, lantaarnpaal, street light, street lamp, lamp post, straatlamp, traffic light, stoplicht, verkeerslicht',
    lantern,
    ['lights', 'flowers'],
  ),
  thing('aquarium, fish tank, vissenkom, fish, vis, vissen', aquarium, ['base']),
  thing('fireplace, openhaard, haard, kachel', fireplace, ['chimney']),
  thing('cat, kat, kitten, poes', cat, ['eyes', 'ears', 'nose', 'tail', 'collar', ...WORN]),
  thing('dog, hond, puppy, hondje', dog, ['eyes', 'ears', 'nose', 'tail', 'collar', ...WORN]),
  thing('horse, paard, pony, foal, veulen, stallion, hengst', horse, ['mane', 'seat', ...BEAST]),
  thing('unicorn, eenhoorn', unicorn, ['mane', 'horns', ...BEAST]),
  thing('zebra', zebra, ['mane', ...BEAST]),
  thing('cow, koe, koeien, calf, kalf', cow, ['horns', ...BEAST]),
  thing('pig, varken, piglet, biggetje, piggy bank, spaarvarken', pig, BEAST),
  thing('sheep, schaap, lamb, lam', sheep, BEAST),
  thing('elephant, olifant', elephant, ['horns', ...BEAST]),
  thing('lion, leeuw', lion, ['mane', ...BEAST]),
  thing('tiger, tijger', tiger, BEAST),
  thing('giraffe, giraf', giraffe, ['horns', 'eyes', 'legs', 'ears', 'tail', 'scarf', 'bow']),
  thing('deer, hert, reindeer, rendier', deer, ['horns', ...BEAST]),
  thing('fox, vos', fox, BEAST),
  thing('wolf', wolf, BEAST),
  thing('rabbit, konijn, bunny, hare, haas', rabbit, BEAST),
  thing('mouse, mice, muis, rat, hamster', mouse, BEAST),
  thing('bird, vogel, vogeltje, pigeon, duif', songbird, BIRD),
  thing('chicken, kip, hen, rooster, haan', chicken, BIRD),
  thing('penguin, pinguin, pinguïn', penguin, BIRD),
  thing('owl, uil', owl, BIRD),
  thing('parrot, papegaai', parrot, BIRD),
  thing('boat, boot, ship, schip, sailboat, zeilboot, yacht', boat, ['sails', 'flag', 'chimney']),
  thing('airplane, plane, aeroplane, vliegtuig', airplane, ['wings', 'tail', 'windows', 'nose']),
  thing('bicycle, bike, fiets', bicycle, ['wheels', 'seat']),
  thing('bus, school bus, schoolbus, van, camper, minibus', bus, ['wheels', 'windows', 'roof', 'lights']),
  thing('truck, lorry, vrachtwagen, vrachtauto', lorry, ['wheels', 'windows', 'roof', 'lights']),
  thing('fire engine, fire truck, firetruck, brandweerauto, brandweerwagen', fireEngine, [
    'wheels',
    'windows',
    'roof',
    'lights',
  ]),
  thing('ambulance, ziekenwagen, ziekenauto', ambulance, ['wheels', 'windows', 'roof', 'lights']),
  thing('dragon, draak', dragon, ['wings', 'horns', 'tail', 'eyes', ...WORN]),
  thing('dinosaur, dino, dinosaurus, t-rex', dinosaur, ['horns', 'tail', 'eyes', ...WORN]),
  thing('shark, haai', shark, ['wings', 'tail', 'eyes']),
  thing('dolphin, dolfijn', dolphin, ['wings', 'tail', 'eyes']),
  thing('whale, walvis', whale, ['wings', 'tail', 'eyes']),
  thing('turtle, tortoise, schildpad', turtle, ['legs', 'tail', 'eyes', 'hat', 'crown']),
  thing('frog, kikker', frog, ['legs', 'eyes', 'hat', 'crown']),
  thing('butterfly, vlinder', butterfly, ['wings']),
  thing('ball, bal, kerstbal, football, soccer ball, voetbal, basketball, basketbal', ball),
  thing('apple, appel', apple, ['stem', 'leaves']),
  thing('mandarin, mandarijn, orange, sinaasappel', orange, ['stem', 'leaves']),
  thing('pear, peer', pear, ['stem', 'leaves']),
  thing('strawberry, aardbei', strawberry, ['stem', 'leaves']),
  thing('ice cream, icecream, ijsje, ijs, strawberry ice cream, chocolate ice cream, aardbeienijs', iceCream),
  thing('burger, hamburger, cheeseburger', burger),
  thing('pizza', pizza),
  thing('mug, mok, cup, coffee, koffie, kop koffie, kop thee, kopje, teapot, theepot', mug),
  thing('clock, klok, alarm clock, wekker', clock),
  thing('fridge, refrigerator, koelkast', fridge, ['door']),
  thing('wardrobe, closet, cupboard, kledingkast, chest of drawers, dresser, ladekast', wardrobe, [
    'door',
    'legs',
  ]),
  thing('umbrella, paraplu, parasol', umbrella),
  thing('treasure chest, chest, schatkist', chest, ['jewels']),
  thing('train, trein, locomotive, locomotief', train, ['wheels', 'windows', 'roof', 'lights', 'chimney']),
  thing('helicopter, helikopter', helicopter, ['wings', 'tail', 'windows']),
  thing('bench, bankje, tuinbank, park bench, parkbank', bench, ['legs']),
  thing('book, boek, diary, dagboek', book, ['cover']),
  thing('hat, hoed, cap, pet', hat, ['bow']),
  thing('motorbike, motorcycle, motorfiets, scooter, brommer, moped', motorbike, [
    'wheels',
    'seat',
    'lights',
  ]),
  thing('phone, telefoon, smartphone, laptop', phone, ['screen']),
  thing('snake, slang', snake, ['eyes', ...WORN]),
  thing('sword, zwaard', sword, ['jewels']),
  thing('man, person, boy, child, children, kid, doll, jongen, persoon, pop, farmer, boer', man, PERSON),
  thing('woman, girl, lady, vrouw, meisje, mother, father', woman, DRESSED),
  thing('king, koning, prince, prins', king, ['crown', ...PERSON]),
  thing('queen, koningin, princess, prinses, fairy', queen, ['crown', ...DRESSED]),
  thing('knight, ridder', knight, PERSON),
  thing('pirate, piraat', pirate, PERSON),
  thing('cowboy, cowgirl', cowboy, PERSON),
  thing('wizard, tovenaar, magician', wizard, DRESSED),
  thing('witch, heks', witch, DRESSED),
  thing('astronaut, spaceman', astronaut, PERSON),
  thing('ninja', ninja, PERSON),
  thing('chef, cook, kok, baker, bakker', cook, PERSON),
  thing('police officer, policeman, politieagent, politieman, agent', officer, PERSON),
  thing('santa, santa claus, father christmas, kerstman, elf', santa, PERSON),
  thing('tractor, trekker', tractor, ['wheels', 'windows', 'roof', 'lights', 'chimney']),
  thing('washing machine, wasmachine, oven, stove, cooker, fornuis', washingMachine, ['door']),
  thing('bath, bathtub, bad, badkuip, toilet, wc', bath),
  thing('backpack, rugzak, bag, tas, handbag, suitcase, koffer, trolley', bag),
  thing('donut, doughnut', donut, ['frosting']),
  thing('cookie, biscuit, koekje', cookie, ['frosting']),
  thing('hot dog, hotdog', hotDog),
  thing('mountain, berg', mountain),
  thing('volcano, vulkaan', volcano),
  thing('ladybird, ladybug, lieveheersbeestje, beetle, kever', ladybird, ['spots', 'eyes']),
  thing('bee, bij, wasp, wesp', bee, ['wings', 'eyes']),
  thing('octopus, inktvis, squid', octopus, ['arms', 'eyes', 'hat', 'crown']),
  thing('swan, zwaan, goose, gans', swan, BIRD),
  thing('flamingo', flamingo, BIRD),
  thing('eagle, adelaar, arend, hawk, havik', eagle, BIRD),
  thing('squirrel, eekhoorn', squirrel, BEAST),
  thing('monkey, aap, gorilla', monkey, BEAST),
  thing('goat, geit', goat, ['horns', ...BEAST]),
  thing('camel, kameel', camel, ['seat', ...BEAST]),
  thing('guitar, gitaar, violin, viool, ukulele', guitar, ['neck']),
  thing('piano, vleugel', piano, ['seat']),
  thing('submarine, onderzeeër, onderzeeer, onderzeeboot, duikboot', submarine, ['windows']),
  thing('basketball hoop, basketball net, hoop, basketbalpaal, basketbalring, basketbalnet', hoop, ['base']),
  thing('tent, tipi, wigwam', tent, ['door']),
  thing('bottle, fles, wine, wijn, champagne', bottle, ['label']),
  thing('shoe, schoen, sneaker, trainers, boots, boot, laars, gymp', shoe, ['laces']),
  thing('hammer, hamer', hammer, ['handle']),
  thing('axe, bijl', axe, ['handle']),
  thing('spanner, wrench, moersleutel, steeksleutel', spanner, ['handle']),
  thing('saw, handsaw, zaag', saw, ['handle']),
  thing('screwdriver, schroevendraaier', screwdriver, ['handle']),
  thing('drum, drum kit, trommel, drumstel', drum),
  thing('trumpet, trompet', trumpet),
  thing('sleigh, sledge, sled, slee, arrenslee', sleigh, ['seat']),
  thing('candle, kaars', candle),
  thing('banana, banaan', banana, ['stem']),
  thing('watermelon, watermeloen, melon, meloen', watermelon),
  thing('carrot, wortel', carrot, ['leaves']),
  thing('bread, brood, loaf, toast', bread),
  thing('cheese, kaas', cheese),
  thing('egg, ei, eieren, easter egg, paasei, paaseieren', egg),
  thing('ghost, spook, geest', ghost, ['eyes', 'hat', 'crown']),
  thing('alien, martian, marsmannetje', alien, ['eyes', 'antenna', ...WORN]),
  thing('spider, spin, tarantula', spider, ['eyes', 'legs', 'hat', 'crown']),
  thing('snail, slak', snail, ['eyes', 'hat', 'crown']),
  thing('crab, krab, lobster, kreeft', crab, ['eyes', 'legs', 'hat', 'crown']),
  thing('crocodile, krokodil, alligator', crocodile, ['eyes', 'legs', 'tail', 'hat', 'crown']),
  thing('angel, engel', angel, [...DRESSED, 'wings']),
  thing('mermaid, zeemeermin', mermaid, [...DRESSED, 'tail']),
  thing('cloud, wolk, thundercloud, onweerswolk', cloud),
  thing('rainbow, regenboog', rainbow),
  thing('moon, maan, crescent', moon),
  thing('sun, zon, zonnetje', sun),
  thing('planet, planeet, saturn, saturnus, earth, aarde, globe, aardbol, wereldbol', planet),
  thing('ufo, alien ship, flying saucer, vliegende schotel', ufo, ['lights', 'windows']),
  thing('swing, schommel', swing, ['seat']),
  thing('slide, glijbaan', slide),
  thing('carousel, carrousel, merry-go-round, draaimolen', carousel),
  thing('ferris wheel, big wheel, reuzenrad', ferrisWheel, ['seat']),
  thing('trampoline', trampoline),
  thing('skateboard', skateboard, ['wheels']),
  thing('kite, vlieger', kite, ['bow']),
  thing('balloon, ballon, hot air balloon, luchtballon, heteluchtballon', balloon),
  thing('treehouse, tree house, boomhut', treehouse, ['roof', 'leaves', 'trunk', 'door', 'windows']),
  thing('swimming pool, pool, zwembad', pool),
  thing('crane, tower crane, kraan, hijskraan, bouwkraan', crane, ['windows']),
  thing('digger, excavator, bulldozer, graafmachine', digger, ['wheels', 'windows', 'roof', 'lights']),
  thing('tram, streetcar', tram, ['wheels', 'windows', 'roof', 'lights', 'door']),
  thing('tank', tank, ['wheels', 'flag']),
  thing('key, sleutel', key, ['base']),
  thing('lock, padlock, hangslot', lock),
  thing('camera, fototoestel, fotocamera', camera),
  thing('game controller, controller, gamepad, joystick', controller),
  thing('microphone, microfoon', microphone, ['base', 'handle']),
  thing('ladder, stepladder, trapladder', ladder),
  thing('watch, wristwatch, smartwatch, horloge', watch),
  thing('flag, vlag, banner', flag),
  thing('dice, dobbelsteen, dobbelstenen', dice),
  thing('chess piece, chess, chess knight, schaakstuk, pawn, pion', chessPiece),
  thing('christmas wreath, wreath, kerstkrans, krans', wreath, ['lights', 'bow']),
  thing('bell, christmas bell, bel, kerstbel', bell, ['bow']),
  thing(
    'wine glass, glass of, beer, wijnglas, glas wijn, glas water, glas melk, glas bier, champagne glass',
    glass,
  ),
  ...VXB,
];
